import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DialogButton } from '@/app/components/DialogButton';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogHeader } from '@/app/components/DialogHeader';
import { DialogWindow, useLast } from '@/app/components/DialogWindow';
import { Label } from '@/app/components/Label';
import { useKeys } from '@/app/keys/keyLayers';
import { type KeyPress, normalizeShortcutValue, shortcutTextOf, showShortcut } from '@/app/keys/keyPress';
import type { ShortcutAction } from '@/app/settings/learnSettings';
import { useAppTheme } from '@/app/theme/themes';

const DESCRIPTIONS: Record<ShortcutAction, string> = {
  sound: '播放发音',
  answer: '显示隐藏/答案预览/再来一次',
  mastered: '标记内容已经掌握',
  pause: '暂停游戏/继续游戏',
  favorite: '将内容加入收藏本',
  previous: '返回上个问题',
  skip: '跳过当前问题',
  sideAnswer: '显示/隐藏侧边答案栏',
};

type Props = { action: ShortcutAction | null; onCancel: () => void; onSave: (text: string) => void };

/** Takes the next key as a shortcut; Enter keeps it, Escape doesn't. */
export function ShortcutEditModal({ action: given, ...answers }: Props) {
  const action = useLast(given);
  return (
    <DialogWindow visible={given !== null} title="编辑快捷键" onClose={answers.onCancel}>
      {action && <Editor action={action} {...answers} />}
    </DialogWindow>
  );
}

function Editor({ action, onCancel, onSave }: Props & { action: ShortcutAction }) {
  const { colors } = useAppTheme();
  const [text, setText] = useState('');
  const [isRefused, setIsRefused] = useState(false);
  const save = () => (text ? onSave(text) : onCancel());

  useKeys(true, (press: KeyPress) => {
    if (press.key === 'Escape') return false; // the layer closes by itself
    if (press.key === 'Enter') {
      if (!press.isRepeat) save();
      return true;
    }
    const captured = shortcutTextOf(press);
    // "+" joins the parts of a shortcut, so it can't be one.
    setIsRefused(press.key === '+');
    if (captured && normalizeShortcutValue(captured)) setText(captured);
    return true;
  });

  return (
    <DialogCard style={styles.card}>
      <DialogHeader title="编辑快捷键" onClose={onCancel} />
      <View style={styles.content}>
        <Label style={[styles.text, { color: colors.onSurfaceVariant }]}>{DESCRIPTIONS[action]}</Label>
        <View role="status" aria-live="polite" style={[styles.box, { borderColor: colors.primary }]}>
          <Label style={[styles.shortcut, { color: text ? colors.onSurface : colors.onSurfaceVariant }]}>
            {showShortcut(text) || '请按下新的快捷键...'}
          </Label>
        </View>
        {isRefused && <Label style={[styles.text, { color: colors.error }]}>这个键不能用作快捷键，请换一个。</Label>}
        <Label style={[styles.hint, { color: colors.onSurfaceVariant }]}>
          支持组合键（如 Ctrl+K）或单键（如 ArrowUp）{'\n'}按 Enter 确认，按 Esc 取消
        </Label>
        <View style={styles.answers}>
          <DialogButton label="取消" onPress={onCancel} style={styles.answer} />
          <DialogButton
            label="保存"
            color={colors.primary}
            textColor={colors.onPrimary}
            disabled={!text}
            onPress={save}
            style={styles.answer}
          />
        </View>
      </View>
    </DialogCard>
  );
}

const styles = StyleSheet.create({
  card: { maxWidth: 400 },
  content: { gap: 12, padding: 20 },
  text: { fontSize: 14, lineHeight: 22 },
  box: { minHeight: 56, alignItems: 'center', justifyContent: 'center', borderWidth: 1.5, borderRadius: 12 },
  shortcut: { fontSize: 16, lineHeight: 24, fontWeight: '600' },
  hint: { fontSize: 12, lineHeight: 20 },
  answers: { flexDirection: 'row', gap: 12 },
  answer: { flex: 1 },
});
