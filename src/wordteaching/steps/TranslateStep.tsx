/*
 * Shows the word with several meanings and lets the learner select one and confirm it. Selecting
 * only changes local state; `submit` does the judging and either sends `solved` or marks the
 * option as wrong. A wrong mark goes away by itself after `WRONG_SHOWN_MS`, together with the
 * selection, so the learner has to choose again. All state uses option ids, which `Option`
 * receives as plain flags.
 */
import { useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { ON_MAIN } from '@/app/theme/roles';
import { announce } from '@/platform/announce';
import { playSound } from '@/sound/effects';
import { useWordSound } from '@/dictionary/useWordSound';
import { type MobileWordLibraryPalette, usePalette } from '../colors';
import { WRONG_SHOWN_MS } from '../teaching';
import type { TranslateOption } from '../translateQuestion';
import { StepFrame, StepLine, type StepProps, WRONG } from './StepFrame';
import { useFirstSound } from './useFirstSound';
import { WordTitle } from './WordTitle';

const TRANSLATE_WRONG_ANSWER_VOLUME = 0.8;
/**
 * The letters shown before the options, by position. A seventh option would get no letter, which
 * is why `letter` is optional.
 */
const LETTERS = 'ABCDEF';

export function TranslateStep({ word, question, isMoving, send }: StepProps) {
  const sound = useWordSound();
  useFirstSound(Boolean(word.wholeUrl), () => {
    if (word.wholeUrl) void sound.play('word', { spans: [{ address: word.wholeUrl }] });
  });
  const [selectedOptionId, setSelectedOptionId] = useState<string | null>(null);
  const [wrong, setWrong] = useState<string | null>(null);
  // Kept apart from `wrong`, because it lasts longer: the timer clears the mark on the option,
  // while the message stays until the next selection.
  const [isMissed, setIsMissed] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Without this the timer could still change the state after the step has gone.
  useEffect(() => () => clearTimeout(timer.current), []);

  const select = (id: string) => {
    clearTimeout(timer.current); // the timer would clear the new choice
    setSelectedOptionId(id);
    setWrong(null);
    setIsMissed(false);
  };
  // Judges the selected option. It does nothing if no option has the selected id, as when nothing
  // is selected.
  const submit = () => {
    const option = question.options.find(({ id }) => id === selectedOptionId);
    if (!option) return;
    // The right answer changes nothing here; the teaching flow takes over.
    if (option.isCorrect) return send({ type: 'solved' });
    setWrong(option.id);
    setIsMissed(true);
    announce(WRONG);
    void playSound('error', TRANSLATE_WRONG_ANSWER_VOLUME);
    // The button stays enabled while the mark is shown, so the same wrong answer can be confirmed
    // again. Only the last press may then decide when the mark is cleared.
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      // Clearing the selection also disables the button until the learner selects another option.
      setSelectedOptionId(null);
      setWrong(null);
    }, WRONG_SHOWN_MS);
  };

  return (
    <StepFrame
      step="translate"
      isMoving={isMoving}
      button="确认答案"
      isReady={selectedOptionId !== null}
      onButtonPress={submit}
    >
      <View style={styles.word}>
        <WordTitle text={word.text} />
      </View>
      <StepLine isMissed={isMissed} style={styles.line}>
        {''}
      </StepLine>
      <View role="radiogroup" style={styles.options}>
        {question.options.map((option, place) => (
          <Option
            key={option.id}
            option={option}
            letter={LETTERS[place]}
            isSelected={option.id === selectedOptionId}
            isWrong={option.id === wrong}
            onPress={() => select(option.id)}
          />
        ))}
      </View>
    </StepFrame>
  );
}

type OptionProps = {
  option: TranslateOption;
  letter?: string;
  isSelected: boolean;
  isWrong: boolean;
  onPress: () => void;
};

/**
 * Wrong is checked first, because a wrong option is still selected while its mark is shown. An
 * option that is neither has a border in its own ground colour, so the border can't be seen but
 * keeps its width, and selecting the option doesn't change its size.
 */
function lookOf(palette: MobileWordLibraryPalette, { isSelected, isWrong }: OptionProps) {
  if (isWrong) {
    return { ground: palette.feedbackWrongSurface, line: palette.feedbackWrongBorder, ink: palette.feedbackWrongText };
  }
  const ink = palette.text;
  return isSelected
    ? { ground: palette.optionSelected, line: palette.primary, ink }
    : { ground: palette.option, line: palette.option, ink };
}

/**
 * The round mark takes the colour of the border: the accent with a check for a selection, the
 * wrong colour with a cross for a mistake.
 */
function Option(props: OptionProps) {
  const { option, letter, isSelected, isWrong, onPress } = props;
  const { ground, line, ink } = lookOf(usePalette(), props);
  return (
    <Pressable
      role="radio"
      aria-checked={isSelected}
      aria-label={`释义选项：${option.text}`}
      onPress={onPress}
      style={({ pressed }) => [
        styles.option,
        { backgroundColor: ground, borderColor: line },
        pressed && styles.pressed,
      ]}
    >
      <View style={styles.answer}>
        <Label style={[styles.text, { color: ink }]}>{letter}</Label>
        <Label style={[styles.text, styles.meaning, { color: ink }]}>{option.text}</Label>
      </View>
      {/* Always has its space, so that the options don't move when one is selected. */}
      <View style={[styles.mark, isSelected && { backgroundColor: line }]}>
        {isSelected && <Icon name={isWrong ? 'close' : 'check'} size={16} color={ON_MAIN} />}
      </View>
    </Pressable>
  );
}

/**
 * `line` has a fixed height because its text is empty until a mistake; the options would move down
 * when the message appears. An option is at least 60 high and grows with a longer meaning.
 */
const styles = StyleSheet.create({
  word: { marginTop: 20 },
  line: { height: 24, marginTop: 2, marginBottom: 10, fontSize: 16, lineHeight: 24, textAlign: 'center' },
  options: { gap: 12 },
  option: {
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderRadius: 16,
    borderWidth: 2,
  },
  answer: { flex: 1, flexDirection: 'row', gap: 17 }, // the width of a Chinese space
  text: { fontSize: 17, lineHeight: 24, fontWeight: '600' },
  meaning: { flex: 1 },
  mark: { width: 24, height: 24, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.68, transform: [{ scale: 0.985 }] },
});
