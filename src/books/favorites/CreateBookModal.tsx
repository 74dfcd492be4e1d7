import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { DialogButton } from '@/app/components/DialogButton';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { writtenText } from '@/app/values/writtenText';
import { MAX_BOOK_NAME_LENGTH } from '@/data/books/favoriteRules';

type Props = { onCancel: () => void; onConfirm: (name: string) => void };

export const CreateBookModal = ({ visible, ...form }: Props & { visible: boolean }) => (
  <DialogWindow visible={visible} title="新建收藏本" onClose={form.onCancel}>
    <Form {...form} />
  </DialogWindow>
);

function Form({ onCancel, onConfirm }: Props) {
  const { colors } = useAppTheme();
  const [name, setName] = useState('');
  const written = writtenText(name);
  const confirm = () => {
    if (written) onConfirm(written);
  };
  return (
    <DialogCard onVeilPress={written ? undefined : onCancel} style={styles.card}>
      <Label role="heading" style={[styles.title, { color: colors.onSurface }]}>
        新建收藏本
      </Label>
      <Label style={[styles.text, { color: colors.onSurfaceVariant }]}>创建一个新的收藏本来整理你的单词</Label>
      <TextInput
        aria-label="收藏本名称"
        placeholder="输入收藏本名称"
        placeholderTextColor={colors.onSurfaceVariant}
        autoFocus
        maxLength={MAX_BOOK_NAME_LENGTH}
        value={name}
        onChangeText={setName}
        blurOnSubmit={false}
        onSubmitEditing={confirm}
        style={[styles.field, { color: colors.onSurface, borderColor: colors.outline }]}
      />
      <View style={styles.answers}>
        <DialogButton label="取消" onPress={onCancel} style={styles.answer} />
        <DialogButton
          label="确认创建"
          color={colors.primary}
          textColor={colors.onPrimary}
          disabled={!written}
          onPress={confirm}
          style={styles.answer}
        />
      </View>
    </DialogCard>
  );
}

const styles = StyleSheet.create({
  card: { maxWidth: 400, padding: 20, gap: 12 },
  title: { fontSize: 18, lineHeight: 26, fontWeight: '700' },
  text: { fontSize: 14, lineHeight: 22 },
  field: { height: 48, borderWidth: 1, borderRadius: 12, paddingHorizontal: 14, fontSize: 16 },
  answers: { flexDirection: 'row', gap: 12, marginTop: 6 },
  answer: { flex: 1 },
});
