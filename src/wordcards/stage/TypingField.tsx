import { useIsFocused } from '@react-navigation/native';
import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { StyleSheet, type TextStyle } from 'react-native';
import { notify } from '@/app/components/notify';
import { ASK_FOR_ENGLISH_KEYBOARD } from '@/platform/answerTyping';
import { useKeyboardHeight } from '@/platform/keyboard';
import { RuledField, type RuledFieldHandle } from '@/platform/ruledField';
import { usePractice, usePracticeHost } from '../practiceContext';

/** A field may be seen only a moment later, and a dialog that fades out takes the focus back until it is gone. */
const FOCUS_AGAIN_MS = [60, 220, 450, 800];

export type TypingFieldHandle = { openKeyboard(): void };

/**
 * Where the letters arrive, from whatever keyboard. It lies unseen over the letters of the front card and stays when the
 * cards change: so the keyboard on the screen stays too.
 */
export function TypingField({ ref }: { ref: Ref<TypingFieldHandle> }) {
  const { machine } = usePracticeHost();
  const field = useRef<RuledFieldHandle>(null);
  const isFocused = useRef(false);
  const isCovered = usePractice((practice) => practice.isCovered);
  const isSeen = useIsFocused();
  const isKeyboardShown = useKeyboardHeight() > 0;

  useEffect(() => {
    if (isCovered || !isSeen) return field.current?.blur();
    const focus = () => {
      if (!isFocused.current) field.current?.focus();
    };
    focus();
    const timers = FOCUS_AGAIN_MS.map((delay) => setTimeout(focus, delay));
    return () => timers.forEach(clearTimeout);
  }, [isCovered, isSeen]);

  useImperativeHandle(ref, () => ({
    openKeyboard: () => (isKeyboardShown ? field.current?.focus() : field.current?.openKeyboard()),
  }));

  return (
    <RuledField
      ref={field}
      aria-label="输入单词"
      textFor={() => machine.getState().held}
      subscribe={machine.subscribe}
      onText={(text) => machine.send({ type: 'typed', text })}
      onKey={({ key }) => key === 'Enter'}
      onChinese={() => notify(ASK_FOR_ENGLISH_KEYBOARD, 'info')}
      onFocus={() => (isFocused.current = true)}
      onBlur={() => (isFocused.current = false)}
      keepsFocus={!isCovered && isSeen}
      editable={!isCovered}
      returnKeyType="done"
      caretHidden
      contextMenuHidden
      style={styles.field}
    />
  );
}

const styles = StyleSheet.create({
  field: {
    position: 'absolute',
    left: 0,
    right: 0,
    top: 0,
    height: 1,
    padding: 0,
    opacity: 0,
    // A smaller one lets some browsers zoom in.
    fontSize: 16,
    outlineWidth: 0,
    pointerEvents: 'none',
  } as TextStyle,
});
