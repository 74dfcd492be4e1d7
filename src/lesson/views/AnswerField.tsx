import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { type FieldKey, RuledField, type RuledFieldHandle, type RuledFieldProps } from '@/platform/ruledField';
import { useLesson, useLessonMachine } from '@/lesson/machine/lessonContext';
import { useLessonPanels } from '@/lesson/machine/lessonPanels';
import { showPressedKey, typeText } from './keyFeedback';

/** Some on-screen keyboards report a Backspace only if it deletes something, such as this invisible character. */
const INVISIBLE = '\u200B';

const bare = (text: string): string => text.replaceAll(INVISIBLE, '');

export function fieldText(held: string, answer: string, reportsBackspace: boolean): string {
  if (!answer) return reportsBackspace ? INVISIBLE : '';
  return bare(held) === answer ? held : answer;
}

/** The focus is set again after this time, because fields that aren't visible yet lose it. */
const FOCUS_DELAY_MS = 50;
/** A dialog takes the focus back until it has faded out. */
const FOCUS_AFTER_DIALOG_MS = 400;

type AnswerFieldProps = {
  /** Index of the word in the answer; 0 if the whole text is typed in one field. */
  word: number;
  label: string;
  /** Backspace in the empty field moves to the previous word. */
  leadsBack?: boolean;
  /** Returns true if the key was handled and must not type anything. */
  onKey: (key: FieldKey) => boolean;
  style?: StyleProp<TextStyle>;
} & Pick<RuledFieldProps, 'returnKeyType' | 'selectionColor' | 'keepsFocus'>;

export function AnswerField({ word, label, leadsBack = false, keepsFocus, onKey, style, ...props }: AnswerFieldProps) {
  const field = useRef<RuledFieldHandle>(null);
  const [isFocused, setIsFocused] = useState(false);
  const machine = useLessonMachine();
  const wasLocked = useRef(false);
  const isCovered = useLessonPanels(({ open }) => open !== null);
  const isLocked = !useIsFocused() || isCovered; // or Android would open the keyboard over the page in front
  // Increases each time this field should take the focus; negative while another word is active.
  const focusAsked = useLesson(({ question, isPaused }) =>
    question.activeWordIndex === word && !isPaused ? question.number * 1000 + question.focusAsked : -1,
  );

  const focus = useEffectEvent(() => {
    if (!isFocused) field.current?.focus();
  });
  useEffect(() => {
    if (isLocked) {
      wasLocked.current = true;
      return field.current?.blur();
    }
    const delay = wasLocked.current ? FOCUS_AFTER_DIALOG_MS : FOCUS_DELAY_MS;
    wasLocked.current = false;
    if (focusAsked < 0) return undefined;
    focus();
    const timer = setTimeout(() => focus(), delay);
    return () => clearTimeout(timer);
  }, [focusAsked, isLocked]);

  const textNow = () => machine.getState().question.wordInputs[word] ?? '';

  function press(key: FieldKey): boolean {
    showPressedKey(key.key);
    return onKey(key);
  }

  function follow(hasFocus: boolean): void {
    setIsFocused(hasFocus);
    const { question } = machine.getState();
    if (hasFocus && question.activeWordIndex !== word) machine.send({ type: 'wordChosen', word });
  }

  return (
    <RuledField
      {...props}
      ref={field}
      aria-label={label}
      textFor={(held) => fieldText(held, textNow(), leadsBack && isFocused)}
      subscribe={machine.subscribe}
      onText={(text) => typeText(machine, { type: 'typed', word, text: bare(text) })}
      onKey={press}
      onChinese={() => useLessonPanels.setState({ textsInChinese: machine.getState().question.wordInputs })}
      keepsFocus={keepsFocus && !isLocked && focusAsked >= 0}
      onFocus={() => follow(true)}
      onBlur={() => follow(false)}
      editable={!isLocked}
      style={[styles.field, style]}
    />
  );
}

const styles = StyleSheet.create({
  field: { padding: 0, outlineStyle: 'solid', outlineWidth: 0, textAlign: 'center' },
});
