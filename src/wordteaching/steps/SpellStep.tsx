/*
 * Asks the learner to type the word from its meaning, and reports the step as solved when the
 * spelling is right. The spelling machine owns the text: the field sends each change to it as an
 * event and reads the text back through `textFor` and `subscribe`. Effects of the machine return
 * to this component, which plays the error sound or leaves the step. On small or low windows the
 * layout gives up the heading, some margins or the button.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useIsLowRoom } from '@/app/screen/useWindow';
import { ASK_FOR_ENGLISH_KEYBOARD } from '@/platform/answerTyping';
import { announce } from '@/platform/announce';
import { letterScale } from '@/platform/letterScale';
import { type FieldKey, RuledField, type RuledFieldHandle } from '@/platform/ruledField';
import { playSound } from '@/sound/effects';
import { usePalette } from '../colors';
import { isReady, missingLetters, type SpellingEffect, startSpelling, stepSpelling } from '../spelling';
import { useIsTight } from '../useIsTight';
import { useStepMachine } from '../useStepMachine';
import { StepFrame, StepLine, type StepProps, WRONG } from './StepFrame';

const FOCUS_DELAY_MS = 300;
const WRONG_SOUND_GAIN = 0.7;

/** The `key` restarts the step if the dictionary's entry arrives late and spells the word differently. */
export const SpellStep = (props: StepProps) => <Spelling key={props.word.text} {...props} />;

function Spelling({ word, isMoving, send }: StepProps) {
  const palette = usePalette();
  const isTight = useIsTight();
  const isLow = useIsLowRoom();
  const field = useRef<RuledFieldHandle>(null);
  /** The field's text when Chinese was last typed: a note is shown until the text changes. */
  const [textInChinese, setTextInChinese] = useState<string | null>(null);
  // The machine itself is needed besides the state, because the field reads and follows the text
  // through it and not through a value prop.
  const [spelling, sendSpelling, machine] = useStepMachine(
    () => startSpelling(word.text),
    stepSpelling,
    (effect: SpellingEffect) => {
      if (effect === 'wrong') {
        announce(WRONG);
        // Leaves the handler without waiting for the sound; the code below is for the right answer
        // only.
        return void playSound('error', WRONG_SOUND_GAIN);
      }
      // Taking the focus from the field closes the on-screen keyboard before the step is left.
      field.current?.blur();
      send({ type: 'solved' });
    },
  );
  const isWrong = spelling.result === 'wrong';
  // The field gets the focus only while the step stands still and there is no result yet, neither
  // wrong nor right.
  const isOpen = !isMoving && spelling.result === null;
  // Runs each time the step opens, so the field also gets its focus back when a wrong result is
  // cleared.
  useEffect(() => {
    if (!isOpen) return;
    const timer = setTimeout(() => field.current?.focus(), FOCUS_DELAY_MS);
    // If the step starts to move or gets a result within the 300 ms, the field must not take the
    // focus any more.
    return () => clearTimeout(timer);
  }, [isOpen]);

  // Enter confirms the spelling just as the button does. The result tells the field whether the
  // key was handled here, which is true for Enter only.
  function press({ key }: FieldKey): boolean {
    if (key === 'Enter') sendSpelling({ type: 'confirmed' });
    return key === 'Enter';
  }

  // While letters are missing, the line says how many; at 0 it says that the answer is being
  // checked.
  const missing = missingLetters(spelling);
  // The note needs no reset, since it depends on the text alone. If Chinese was typed at "ca", the
  // note goes away at "cat" and returns if the learner deletes the "t". The initial null matches
  // no text.
  const isInChinese = textInChinese === spelling.text;
  // Ten letters or more count as long: "dictionary" gets size 20 and narrow spacing, while
  // "adventure" with nine letters keeps 28. Either size is then divided by `letterScale()`, so a
  // scale of 1.25 would turn 20 into 16.
  const isLong = spelling.target.length > LONG_WORD;
  return (
    <StepFrame
      step="spell"
      isMoving={isMoving}
      button="检查拼写"
      isReady={isReady(spelling)}
      hasHeading={!isTight}
      isBare={isLow}
      onButtonPress={() => sendSpelling({ type: 'confirmed' })}
    >
      <View style={[styles.hint, isTight && styles.tightHint, { backgroundColor: palette.hintCard }]}>
        {isLow ? null : <Label style={[styles.small, { color: palette.muted }]}>提示</Label>}
        {word.meaning ? <Label style={[styles.meaning, { color: palette.text }]}>{word.meaning}</Label> : null}
      </View>
      <StepLine isMissed={spelling.isMissed && !isInChinese} style={[styles.line, isTight && styles.tightLine]}>
        {isInChinese ? ASK_FOR_ENGLISH_KEYBOARD : missing ? `还差 ${missing} 个字母` : '正在检查…'}
      </StepLine>
      <RuledField
        ref={field}
        aria-label="输入单词拼写"
        textFor={() => machine.getState().text}
        subscribe={machine.subscribe}
        onText={(text) => sendSpelling({ type: 'typed', text })}
        onKey={press}
        onChinese={() => {
          // Remembers the text as it is now, so the next change to it hides the note.
          setTextInChinese(spelling.text);
          announce(ASK_FOR_ENGLISH_KEYBOARD);
        }}
        placeholder={Array.from(spelling.target, () => '_').join(' ')}
        placeholderTextColor={palette.muted}
        returnKeyType="done"
        style={[
          styles.field,
          isTight && styles.tightField,
          isLong && styles.longField,
          { fontSize: (isLong ? 20 : 28) / letterScale() },
          { color: palette.text, backgroundColor: palette.soft, borderColor: palette.primary },
          isWrong && { backgroundColor: palette.feedbackWrongSurface, borderColor: palette.feedbackWrongBorder },
        ]}
      />
      <Label style={[styles.small, styles.centred, { color: palette.muted }]}>输入完成后将自动检查</Label>
    </StepFrame>
  );
}

/** Longer words get smaller letters, to fit into the field on a small phone. */
const LONG_WORD = 9;

/**
 * `tightHint` replaces only the vertical padding of `hint`, so 16 stays at the sides. The tight
 * and long styles must come after the basic ones in the lists above, because later styles win.
 */
const styles = StyleSheet.create({
  hint: { marginTop: 20, padding: 16, gap: 4, borderRadius: 16 },
  tightHint: { marginTop: 0, paddingVertical: 8 },
  tightLine: { marginTop: 8, marginBottom: 6 },
  small: { fontSize: 13, lineHeight: 18 },
  centred: { textAlign: 'center' },
  meaning: { fontSize: 19, lineHeight: 28, fontWeight: '700' },
  line: { marginTop: 22, marginBottom: 10, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  field: {
    height: 68,
    marginBottom: 10,
    paddingHorizontal: 8,
    borderRadius: 18,
    borderWidth: 2,
    borderStyle: 'dashed',
    fontWeight: '800',
    letterSpacing: 5,
    outlineStyle: 'solid',
    outlineWidth: 0,
    textAlign: 'center',
  },
  tightField: { height: 52 },
  longField: { letterSpacing: 1.5 },
});
