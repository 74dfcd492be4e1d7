/*
 * Shows a dialog that records a new shortcut for one action and hands the text to its caller,
 * which has to store it and close the dialog. Key presses arrive through useKeys and a phone's
 * typing through the text field, but both end up in the same text state. Saving parses that text,
 * so one check covers both ways of entering it.
 */
import { type ComponentRef, useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { DialogButton } from '@/app/components/DialogButton';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogHeader } from '@/app/components/DialogHeader';
import { DialogWindow, useLast } from '@/app/components/DialogWindow';
import { Label } from '@/app/components/Label';
import { useKeys } from '@/app/keys/keyLayers';
import {
  buildCapturedShortcutValue,
  formatShortcutDisplay,
  isCommand,
  type KeyPress,
  readTypedShortcut,
} from '@/app/keys/keyPress';
import type { ListedShortcut } from '@/app/settings/learnSettings';
import { useAppTheme } from '@/app/theme/themes';

/**
 * The Record type demands a description for every listed shortcut, so a new member of
 * ListedShortcut doesn't compile until it is described here.
 */
const DESCRIPTIONS: Record<ListedShortcut, string> = {
  sound: '播放发音',
  answer: '显示/隐藏答案预览/再来一次',
  mastered: '标记内容已经掌握',
  pause: '暂停/继续学习',
  favorite: '将内容加入收藏本',
  previous: '返回上个问题',
  skip: '跳过当前问题',
};

/** Otherwise the first button has the focus, and Enter closes the dialog without saving. */
const focusContent = (view: ComponentRef<typeof View> | null): void => view?.focus();

/**
 * A null action means that the dialog is closed. The text given to onSave is never empty, since
 * save calls it only with a shortcut that could be read.
 */
type Props = { action: ListedShortcut | null; onCancel: () => void; onSave: (text: string) => void };

/** Captures the next key press; on a phone, the key's name can be typed instead. */
export function ShortcutEditModal({ action: given, ...answers }: Props) {
  // Visibility follows the prop itself, while the content uses the value from useLast, so the
  // editor can still have an action to describe once the prop is null.
  const action = useLast(given);
  return (
    <DialogWindow visible={given !== null} title="编辑快捷键" hearsKeys onClose={answers.onCancel}>
      {action && <Editor action={action} {...answers} />}
    </DialogWindow>
  );
}

/**
 * The text starts empty instead of with the current shortcut, so the save button stays disabled
 * until something is entered.
 */
function Editor({ action, onCancel, onSave }: Props & { action: ListedShortcut }) {
  const { colors } = useAppTheme();
  const [text, setText] = useState('');
  const [isRefused, setIsRefused] = useState(false);

  // New input removes the refusal, which was about the previous key.
  function enter(shortcut: string): void {
    setText(shortcut);
    setIsRefused(false);
  }

  // Text that can be read is saved in the form that readTypedShortcut returns, not as it is
  // displayed. Unreadable text shows the refusal and keeps the dialog open. Blank text cancels, so
  // Enter in an untouched dialog leaves the shortcut as it was.
  function save(): void {
    const shortcut = readTypedShortcut(text);
    if (shortcut) onSave(shortcut);
    else if (text.trim()) setIsRefused(true);
    else onCancel();
  }

  // Returning false leaves the press to others, such as the dialog's Escape handling or the
  // field's deletion; returning true claims it, even if it gave no shortcut.
  useKeys(true, (press: KeyPress) => {
    if (press.key === 'Escape') return false; // closes the dialog, like every other one
    if (press.key === 'Enter') {
      // A held Enter sends repeats. Without this check, the Enter that opened the dialog from its
      // edit button could close it again while still held down. The repeats are claimed all the
      // same.
      if (!press.isRepeat) save();
      return true;
    }
    // Backspace alone can't become a shortcut, since it deletes text in the dialog's field.
    if (press.key === 'Backspace' && !isCommand(press)) return false;
    // The field gets the display form, so save has to be able to read that form back. A press that
    // gives no shortcut leaves the earlier text in place.
    const captured = buildCapturedShortcutValue(press);
    if (captured) enter(formatShortcutDisplay(captured));
    // "+" can't be a shortcut, since it separates the parts of one (Ctrl+K).
    else setIsRefused(press.key === '+');
    return true;
  });

  return (
    <DialogCard style={styles.card}>
      <DialogHeader title="编辑快捷键" onClose={onCancel} />
      <View ref={focusContent} tabIndex={-1} style={styles.content}>
        <Label style={[styles.text, { color: colors.onSurfaceVariant }]}>{DESCRIPTIONS[action]}</Label>
        {/* For phones: a keyboard's keys are heard without this field. */}
        <TextInput
          aria-label="新的快捷键"
          value={text}
          onChangeText={enter}
          onSubmitEditing={save}
          submitBehavior="submit"
          placeholder="请按下新的快捷键..."
          placeholderTextColor={colors.onSurfaceVariant}
          caretHidden
          autoCapitalize="characters"
          autoCorrect={false}
          autoComplete="off"
          spellCheck={false}
          allowFontScaling={false}
          style={[styles.box, { borderColor: colors.primary, color: colors.onSurface }]}
        />
        {isRefused && (
          <Label role="alert" style={[styles.text, { color: colors.error }]}>
            这个键不能用作快捷键，请换一个。
          </Label>
        )}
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

/**
 * The content box takes the focus when the dialog opens, so its outline has no width; otherwise a
 * browser could draw a focus ring around the whole content.
 */
const styles = StyleSheet.create({
  card: { maxWidth: 400 },
  content: { gap: 12, padding: 20, outlineStyle: 'solid', outlineWidth: 0 },
  text: { fontSize: 14, lineHeight: 22 },
  box: {
    minHeight: 56,
    paddingHorizontal: 12,
    borderWidth: 1.5,
    borderRadius: 12,
    fontSize: 16,
    fontWeight: '600',
    textAlign: 'center',
    outlineWidth: 0,
  },
  hint: { fontSize: 12, lineHeight: 20 },
  answers: { flexDirection: 'row', gap: 12 },
  answer: { flex: 1 },
});
