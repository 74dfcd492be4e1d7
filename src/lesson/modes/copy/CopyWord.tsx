import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { type AppTheme, useAppTheme } from '@/app/theme/themes';
import { letterColors } from './colors';
import { type CopyMark, copyMark } from './copyTyping';
import { useLesson } from '../../engine/lessonContext';
import type { WordFontFamilyStyle } from '@/text/fonts';
import { roundHalfUp } from '@/text/rounding';
import { withSentenceViewAlpha } from '@/text/colors';
import { useWordStyle } from '../../views/lessonSizes';
import { useReveal } from '../../views/ScrolledCard';

type CopyWordProps = { start: number; text: string; fontSize: number };

/** One word of the text to copy. It selects how its letters look as one short text: only a word that changes is drawn. */
export const CopyWord = memo(function CopyWord({ start, text, fontSize }: CopyWordProps) {
  const font = useWordStyle();
  const theme = useAppTheme();
  const matchMode = useLearnSettings(({ bookSettings }) => bookSettings.matchMode);
  const marks = useLesson(({ question }) =>
    Array.from(text, (_, place) => copyMark(question, start + place, matchMode)).join(' '),
  );
  const box = useReveal(marks.includes('caret'), marks);
  return (
    <View ref={box} collapsable={false} style={styles.word}>
      {marks.split(' ').map((mark, place) => (
        <Letter
          key={place}
          letter={text[place]!}
          mark={mark as CopyMark}
          fontSize={fontSize}
          font={font}
          theme={theme}
        />
      ))}
    </View>
  );
});

type LetterProps = { letter: string; mark: CopyMark; fontSize: number; font: WordFontFamilyStyle; theme: AppTheme };

const Letter = memo(function Letter({ letter, mark, fontSize, font, theme }: LetterProps) {
  const isBlank = letter === ' ';
  return (
    <Text
      style={[
        font,
        styles.letter,
        { fontSize, lineHeight: Math.max(34, roundHalfUp(fontSize * 1.36)) },
        lookOf(mark, isBlank, theme),
      ]}
    >
      {isBlank ? '\u00A0' : letter}
    </Text>
  );
});

function lookOf(mark: CopyMark, isBlank: boolean, { colors, dark }: AppTheme) {
  const letters = letterColors[dark ? 'dark' : 'light'];
  switch (mark) {
    case 'refused':
      return { color: colors.error, borderBottomColor: colors.error, transform: [{ scale: 1.2 }] };
    case 'wrong':
      return { color: colors.error, ...(isBlank && { borderBottomColor: colors.error }) };
    case 'corrected':
      return { color: letters.corrected };
    case 'right':
      return { color: letters.right };
    case 'caret':
      return { color: colors.onSurfaceVariant, borderBottomColor: letters.caret };
    case 'pending':
      // Not an opacity: each letter would be drawn as a group of its own.
      return { color: withSentenceViewAlpha(colors.onSurfaceVariant, 0.6) };
  }
}

const styles = StyleSheet.create({
  // A word stays whole, unless it is wider than the card.
  word: { flexDirection: 'row', flexWrap: 'wrap', maxWidth: '100%' },
  letter: {
    paddingHorizontal: 1,
    paddingBottom: 4,
    borderBottomWidth: 3,
    borderBottomColor: 'transparent',
    fontWeight: '700',
  },
});
