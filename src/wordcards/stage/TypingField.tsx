import { useIsFocused } from '@react-navigation/native';
import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { StyleSheet, type TextStyle } from 'react-native';
import { showToast } from '@/app/components/notify';
import { ASK_FOR_ENGLISH_KEYBOARD } from '@/platform/answerTyping';
import { useKeyboardHeight } from '@/platform/keyboard';
import { RuledField, type RuledFieldHandle } from '@/platform/ruledField';
import { usePractice, usePracticeHost } from '../practiceContext';

/** Sets the focus again after each of these delays, in case the field was hidden or a closing dialog took it. */
const FOCUS_AGAIN_MS = [60, 220, 450, 800];

export type TypingFieldHandle = { openKeyboard(): void };

/** An invisible text field for all cards, so that the on-screen keyboard stays open between them. */
export function TypingField({ ref }: { ref: Ref<TypingFieldHandle> }) {
  const { machine } = usePracticeHost();
  const field = useRef<RuledFieldHandle>(null);
  const isFocused = useRef(false);
  const isCovered = usePractice((practice) => practice.isCovered);
  const isSeen = useIsFocused();
  const isKeyboardShown = useKeyboardHeight() > 0;

  useEffect(() => {
    if (isCovered || !isSeen) return field.current?.blur();
    const focusPracticeInput = () => {
      if (!isFocused.current) field.current?.focus();
    };
    focusPracticeInput();
    const timers = FOCUS_AGAIN_MS.map((delay) => setTimeout(focusPracticeInput, delay));
    return () => timers.forEach(clearTimeout);
  }, [isCovered, isSeen]);

  useImperativeHandle(ref, () => ({
    openKeyboard: () => (isKeyboardShown ? field.current?.focus() : field.current?.openKeyboard()),
  }));

  return (
    <RuledField
      ref={field}
      aria-label="输入单词"
      textFor={() => machine.getState().nativeInputText}
      subscribe={machine.subscribe}
      onText={(text) => machine.send({ type: 'typed', text })}
      onKey={({ key }) => key === 'Enter'}
      onChinese={() => showToast(ASK_FOR_ENGLISH_KEYBOARD, 'info')}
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
    // With a smaller font, some browsers zoom in when the field gets the focus.
    fontSize: 16,
    outlineWidth: 0,
    pointerEvents: 'none',
  } as TextStyle,
});
