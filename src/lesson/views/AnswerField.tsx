import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { type FieldKey, RuledField, type RuledFieldHandle, type RuledFieldProps } from '@/platform/ruledField';
import { useLesson, useLessonMachine } from '@/lesson/machine/lessonContext';
import { useLessonPanels } from '@/lesson/machine/lessonPanels';
import { showPressedKey, typeText } from './keyFeedback';

/**
 * Stands in an empty field, so that a Backspace changes the text: some keyboards on the screen tell a field of nothing
 * else. No learner sees it, and no answer holds it.
 */
const NOTHING = '\u200B';

const bare = (text: string): string => text.replaceAll(NOTHING, '');

/** What should stand in a field that holds a text, where the answer has another one. */
export function fieldText(held: string, answer: string, isArmed: boolean): string {
  if (bare(held) !== answer) return answer || (isArmed ? NOTHING : '');
  if (answer) return held;
  return isArmed ? NOTHING : '';
}

/** Some fields are seen only a moment later, and a focus in the same moment would be lost again. */
const FOCUS_DELAY_MS = 50;
/** A dialog keeps the focus, or gives it back to the button that opened it, until it has faded out. */
const FOCUS_AFTER_DIALOG_MS = 400;

type AnswerFieldProps = {
  /** The word's place in the answer; a whole text has the first one. */
  word: number;
  label: string;
  /** A Backspace in the empty field means the word before it. */
  leadsBack?: boolean;
  /** True for a key that isn't typing. */
  onKey: (key: FieldKey) => boolean;
  style?: StyleProp<TextStyle>;
} & Pick<RuledFieldProps, 'returnKeyType' | 'selectionColor' | 'keepsFocus'>;

/** Where a learner types: the device draws the letter at once, and the lesson hears of it in the same moment. */
export function AnswerField({ word, label, leadsBack = false, keepsFocus, onKey, style, ...props }: AnswerFieldProps) {
  const field = useRef<RuledFieldHandle>(null);
  const [isFocused, setIsFocused] = useState(false);
  const machine = useLessonMachine();
  const wasLocked = useRef(false);
  const isCovered = useLessonPanels(({ open }) => open !== null);
  const isLocked = !useIsFocused() || isCovered; // Android would open the keyboard over the page in front
  // Counts up when this word should have the focus, and is negative while another one has.
  const focusAsked = useLesson(({ question, isPaused }) =>
    question.activeWord === word && !isPaused ? question.number * 1000 + question.focusAsked : -1,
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

  const textNow = () => machine.getState().question.texts[word] ?? '';

  function press(key: FieldKey): boolean {
    showPressedKey(key.key);
    return onKey(key);
  }

  function follow(hasFocus: boolean): void {
    setIsFocused(hasFocus);
    const { question } = machine.getState();
    if (hasFocus && question.activeWord !== word) machine.send({ type: 'wordChosen', word });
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
      onChinese={() => useLessonPanels.setState({ textsInChinese: machine.getState().question.texts })}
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
