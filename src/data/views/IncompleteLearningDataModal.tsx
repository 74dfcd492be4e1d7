import { useMemo } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { shape } from '@/app/theme/tokens';
import { normalizeLearningContent } from '@/data/content/learningContent';
import { DialogButton } from './parts/DialogButton';
import { DialogLayer } from './parts/DialogLayer';
import { useDialogState } from './parts/dialogState';
import { Label } from './parts/Label';

type IncompleteLearningDataModalProps = {
  visible: boolean;
  count: number;
  items?: readonly unknown[];
  onDismiss: () => void;
  onConfirm: () => void;
  /** The name of the book that the records come from. */
  scopeLabel?: string;
};

const NO_ITEMS: readonly unknown[] = [];

/** Tells that records lack their English or Chinese, shows them, and asks whether to delete them. */
export function IncompleteLearningDataModal({
  visible,
  count,
  items = NO_ITEMS,
  onDismiss,
  onConfirm,
  scopeLabel = '',
}: IncompleteLearningDataModalProps) {
  const { colors } = useAppTheme();
  const [isListShown, showList] = useDialogState(visible ? 'open' : null, false);
  const closeList = () => showList(false);
  return (
    <DialogLayer
      visible={visible}
      label="不完整记录"
      onClose={onDismiss}
      closeAbove={isListShown ? closeList : null}
      veil="rgba(15, 23, 42, 0.45)"
    >
      <View
        style={[
          styles.card,
          isListShown ? styles.listCard : styles.questionCard,
          { backgroundColor: colors.surface, borderColor: colors.outlineVariant },
        ]}
      >
        {isListShown ? (
          <RecordList count={count} items={items} scopeLabel={scopeLabel} onBack={closeList} />
        ) : (
          <Question
            count={count}
            scopeLabel={scopeLabel}
            onShowList={() => showList(true)}
            onDismiss={onDismiss}
            onConfirm={onConfirm}
          />
        )}
      </View>
    </DialogLayer>
  );
}

type QuestionProps = {
  count: number;
  scopeLabel: string;
  onShowList: () => void;
  onDismiss: () => void;
  onConfirm: () => void;
};

function Question({ count, scopeLabel, onShowList, onDismiss, onConfirm }: QuestionProps) {
  const { colors } = useAppTheme();
  return (
    <>
      <Label role="heading" style={[styles.title, { color: colors.onSurface }]}>
        发现不完整记录
      </Label>
      <Label style={[styles.text, { color: colors.onSurfaceVariant }]}>
        {scopeLabel && `${scopeLabel}中`}检测到 {count} 条记录缺少英文或中文释义，是否删除这些记录？{' '}
        <Label role="button" onPress={onShowList} style={[styles.link, { color: colors.primary }]}>
          查看记录
        </Label>
      </Label>
      <View style={styles.buttons}>
        <DialogButton label="暂不删除" onPress={onDismiss} style={styles.half} />
        <DialogButton label="删除记录" onPress={onConfirm} color="#C85B54" style={styles.half} />
      </View>
    </>
  );
}

type RecordListProps = { count: number; items: readonly unknown[]; scopeLabel: string; onBack: () => void };

function RecordList({ count, items, scopeLabel, onBack }: RecordListProps) {
  const { colors } = useAppTheme();
  const { height } = useWindow();
  const insets = useResolvedSafeAreaInsets({ minimumTopInset: 12, minimumBottomInset: 12 });
  const rows = useMemo(() => items.map(describeIncompleteItem), [items]);
  return (
    <>
      <Label role="heading" style={[styles.title, { color: colors.onSurface }]}>
        {scopeLabel && `${scopeLabel}中的`}不完整记录
      </Label>
      <Label style={[styles.text, { color: colors.onSurfaceVariant }]}>共 {count} 条，以下字段不完整：</Label>
      <FlatList
        data={rows}
        keyExtractor={({ english, chinese }, position) => `${english}-${chinese}-${position}`}
        renderItem={({ item, index }) => <Row {...item} isFirst={index === 0} />}
        initialNumToRender={20}
        windowSize={7}
        style={[
          styles.list,
          { borderColor: colors.outlineVariant, maxHeight: Math.max(160, height - insets.top - insets.bottom - 260) },
        ]}
      />
      <DialogButton label="返回" onPress={onBack} />
    </>
  );
}

type IncompleteRecord = ReturnType<typeof describeIncompleteItem>;

export function describeIncompleteItem(item: unknown) {
  const { english, chinese } = normalizeLearningContent(item);
  return {
    english: english || '未填写英文',
    chinese: chinese || '未填写中文释义',
    missing: [english ? '' : '英文', chinese ? '' : '中文释义'].filter(Boolean).join('、'),
  };
}

function Row({ english, chinese, missing, isFirst }: IncompleteRecord & { isFirst: boolean }) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.row, !isFirst && styles.divided, { borderColor: colors.outlineVariant }]}>
      <Label numberOfLines={2} style={[styles.english, { color: colors.onSurface }]}>
        {english}
      </Label>
      <Label numberOfLines={2} style={[styles.chinese, { color: colors.onSurfaceVariant }]}>
        {chinese}
      </Label>
      <Label style={[styles.missing, { color: colors.error }]}>缺少：{missing}</Label>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { width: '100%', flexShrink: 1, padding: 20, gap: 14, borderWidth: 1, borderRadius: shape.modal },
  questionCard: { maxWidth: 360 },
  listCard: { maxWidth: 640 },
  title: { fontSize: 18, lineHeight: 26, fontWeight: '700' },
  text: { fontSize: 15, lineHeight: 24 },
  link: { fontWeight: '700', textDecorationLine: 'underline' },
  buttons: { flexDirection: 'row', gap: 12, marginTop: 6 },
  half: { flex: 1 },
  list: { flexGrow: 0, flexShrink: 1, borderWidth: 1, borderRadius: shape.card },
  row: { paddingHorizontal: 14, paddingVertical: 12, gap: 4 },
  divided: { borderTopWidth: 1 },
  english: { fontSize: 15, lineHeight: 21, fontWeight: '600' },
  chinese: { fontSize: 14, lineHeight: 20 },
  missing: { fontSize: 13, lineHeight: 18 },
});
