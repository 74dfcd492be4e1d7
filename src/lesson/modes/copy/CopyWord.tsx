/*
 * Draws one word of the text to copy, letter by letter, each in the look that fits how it was
 * typed. A letter reads the lesson's state through `useLook`, and `copyMark` picks its entry from
 * the looks that `copyLooks` builds from the theme. The word itself only gives `useRevealAt` the
 * caret's place.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import type { AppTheme } from '@/app/theme/themes';
import { useLook } from '@/platform/look';
import { ownColors } from '@/platform/ownColors';
import { letterColors } from './colors';
import { type CopyMark, copyMark } from './copyTyping';
import { useLessonMachine } from '../../machine/lessonContext';
import type { WordFontFamilyStyle } from '@/text/fonts';
import { roundHalfUp } from '@/text/rounding';
import { withSentenceViewAlpha } from '@/text/colors';
import { useWordStyle } from '../../views/lessonSizes';
import { useRevealAt } from '../../views/ScrolledCard';

type CopyWordProps = { start: number; text: string; fontSize: number; looks: CopyLooks };

/** Typing doesn't re-render a word: each letter updates its own style. */
export const CopyWord = memo(function CopyWord({ start, text, fontSize, looks }: CopyWordProps) {
  const font = useWordStyle();
  const matchMode = useLearnSettings(({ bookSettings }) => bookSettings.matchMode);
  const machine = useLessonMachine();
  // The key is empty unless the caret is in this word. For a word of 5 letters that starts at 7, 9
  // typed characters put the caret at 2, so question 3 gives "3:2". The number keeps the same
  // place in the next question from giving the same key.
  const box = useRevealAt(machine, () => {
    const { number, wordInputs } = machine.getState().question;
    const caret = (wordInputs[0] ?? '').length - start;
    return caret >= 0 && caret < text.length ? `${number}:${caret}` : '';
  });
  return (
    <View ref={box} collapsable={false} style={styles.word}>
      {Array.from(text, (letter, place) => (
        <Letter
          key={place}
          letter={letter}
          place={start + place}
          fontSize={fontSize}
          font={font}
          looks={looks}
          matchMode={matchMode}
        />
      ))}
    </View>
  );
});

type LetterProps = {
  letter: string;
  /**
   * Index in the whole text, not in the word, because `copyMark` compares it with all that was
   * typed.
   */
  place: number;
  fontSize: number;
  font: WordFontFamilyStyle;
  looks: CopyLooks;
  matchMode: string;
};

/**
 * `memo` compares props by identity, so a parent that builds new `looks` at each render makes the
 * letters render again too.
 */
const Letter = memo(function Letter({ letter, place, fontSize, font, looks, matchMode }: LetterProps) {
  const machine = useLessonMachine();
  const { ref, style } = useLook(machine, () => looks[copyMark(machine.getState().question, place, matchMode)]);
  // Lines are at least 34 high: size 20 gives 27 and is raised to 34, size 30 gives 41. A space
  // becomes a no-break space, so that it keeps its width and can show an underline.
  return (
    <Text
      ref={ref}
      style={[
        font,
        styles.letter,
        ownColors,
        { fontSize, lineHeight: Math.max(34, roundHalfUp(fontSize * 1.36)) },
        style,
      ]}
    >
      {letter === ' ' ? '\u00A0' : letter}
    </Text>
  );
});

type CopyLook = { color: string; borderBottomColor: string; transform: string };
/**
 * A mark added to `CopyMark` doesn't compile until it has a look here.
 */
export type CopyLooks = Readonly<Record<CopyMark, CopyLook>>;

/**
 * Each look sets all three properties, so a letter that goes from `refused` to `wrong` also loses
 * its scale.
 */
const look = (color: string, borderBottomColor = 'transparent', transform = 'none'): CopyLook => ({
  color,
  borderBottomColor,
  transform,
});

export function copyLooks({ colors, custom, dark }: AppTheme): CopyLooks {
  const { wrongAnswer } = custom.roles;
  const letters = letterColors[dark ? 'dark' : 'light'];
  return {
    refused: look(wrongAnswer, wrongAnswer, 'scale(1.2)'),
    // Underlined, for learners who can't tell red from amber.
    wrong: look(wrongAnswer, wrongAnswer),
    corrected: look(letters.corrected),
    right: look(letters.right),
    caret: look(colors.onSurfaceVariant, letters.caret),
    // Not `opacity`: a layer for each letter would slow down drawing.
    pending: look(withSentenceViewAlpha(colors.onSurfaceVariant, 0.75)),
  };
}

const styles = StyleSheet.create({
  // Only a word that is wider than the card breaks.
  word: { flexDirection: 'row', flexWrap: 'wrap', maxWidth: '100%' },
  letter: {
    paddingHorizontal: 1,
    paddingBottom: 4,
    borderBottomWidth: 3,
    fontWeight: '700',
  },
});
