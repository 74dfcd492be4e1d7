import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useAppTheme } from '@/app/theme/themes';
import { isGradable } from '../../engine/compareAnswers';
import { useLesson } from '../../machine/lessonContext';
import { blankWidth } from '@/text/wordWidth';
import { useWordStyle } from '../../views/lessonSizes';
import { useReveal } from '../../views/ScrolledCard';
import { HINT_GAP, hintLineHeight } from './cardHeight';
import type { DictationLayout } from './cardLayout';

export type WordCellProps = {
  word: number;
  expected: string;
  layout: DictationLayout;
  /** An empty text keeps the line above the word free; undefined leaves the line out. */
  phonetic: string | undefined;
  meaning: string | undefined;
};

type WordStackProps = WordCellProps & {
  repeatsFieldLabel?: boolean;
  children: ReactNode;
};

/** A word with its phonetic above it; below it, its meaning and what was typed wrong. */
export function WordStack({ layout, word, phonetic, meaning, repeatsFieldLabel = false, children }: WordStackProps) {
  const { colors } = useAppTheme();
  const ink = { color: colors.onSurfaceVariant };
  // After a mistake, the active word is scrolled into view again, since a line was added below each word.
  const turn = useLesson(({ question }) =>
    question.activeWordIndex === word ? `${question.number}:${question.focusAsked}:${question.errorCount}` : '',
  );
  const box = useReveal(turn !== '', turn);
  return (
    <View ref={box} collapsable={false} style={styles.stack}>
      {phonetic !== undefined && <HintLine text={phonetic} size={layout.phoneticSize} style={[styles.above, ink]} />}
      {children}
      <View aria-hidden={repeatsFieldLabel} style={styles.stack}>
        {meaning !== undefined && <HintLine text={meaning} size={layout.meaningSize} style={[styles.below, ink]} />}
        <WrongText word={word} />
      </View>
    </View>
  );
}

const HintLine = ({ text, size, style }: { text: string; size: number; style: object }) => (
  <Text numberOfLines={1} style={[{ fontSize: size, lineHeight: hintLineHeight(size) }, style]}>
    {text || '\u00A0'}
  </Text>
);

/** What was typed wrong. Right words keep this line free, so that all words stay aligned. */
function WrongText({ word }: { word: number }) {
  const { colors, custom } = useAppTheme();
  const hasMissed = useLesson(({ question }) => question.errorCount > 0);
  const text = useLesson(({ question }) => {
    const wrong = question.wrongWords.find((one) => one.word === word);
    return wrong && (wrong.text || '空');
  });
  if (!hasMissed) return null;
  return (
    <View style={styles.wrongRow}>
      {text !== undefined && (
        <View aria-label={`刚才输入：${text}`} style={[styles.wrong, { backgroundColor: custom.roles.wrongAnswer }]}>
          <Text numberOfLines={1} style={[styles.wrongText, { color: colors.onError }]}>
            {text}
          </Text>
        </View>
      )}
    </View>
  );
}

type FixedWordProps = WordCellProps & { /** Index of the last word or punctuation mark in `expected`. */ last: number };

/** Punctuation, or a word that the learner needn't type. */
export function FixedWord({ last, ...props }: FixedWordProps) {
  const { field, columnGap } = props.layout;
  const font = useWordStyle();
  const isBeforeWord = useLesson(({ question }) => isGradable(question.words[last + 1]));
  const paddingRight = isBeforeWord ? Math.max(0, blankWidth(field.size) - columnGap) : 0;
  return (
    <WordStack {...props}>
      <Text
        maxFontSizeMultiplier={1} // as large as what is typed beside it
        style={[font, styles.fixed, { fontSize: field.size, lineHeight: field.height, paddingRight }]}
      >
        {props.expected}
      </Text>
    </WordStack>
  );
}

const styles = StyleSheet.create({
  stack: { alignItems: 'center', maxWidth: '100%' },
  above: { marginBottom: HINT_GAP },
  below: { marginTop: HINT_GAP },
  wrongRow: { minHeight: 32, maxWidth: '100%', paddingTop: 4, alignItems: 'center' },
  wrong: { height: 28, maxWidth: '100%', borderRadius: 6, paddingHorizontal: 8, justifyContent: 'center' },
  wrongText: { fontSize: 16, lineHeight: 19, fontWeight: '600' },
  fixed: { textAlign: 'center' },
});
