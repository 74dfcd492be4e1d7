/*
 * Draws the question's tokens as wrapping groups, with the submit hint below them. Token indices
 * rather than texts are grouped, because the hints, the skip mask and the cells all look things up
 * by the index in question.words. Within a group, withOwnMarks decides which tokens get a cell of
 * their own, and each cell then becomes a field or fixed text.
 */
import { StyleSheet, View } from 'react-native';
import { isGradable } from '../../engine/compareAnswers';
import { useLesson } from '../../machine/lessonContext';
import { groupWithMarks } from '@/text/tokens';
import type { DictationLayout } from './cardLayout';
import { FixedWord, type WordCellProps } from './FixedWord';
import { HandInHint } from './HandInHint';
import { WordCell } from './WordCell';
import type { WordHints } from './wordHints';

export type DictationCardProps = { layout: DictationLayout; hints: WordHints };

/** A field for each word to type; the other words are filled in. */
export function DictationInputSection({ layout, hints }: DictationCardProps) {
  const words = useLesson(({ question }) => question.words);
  const skipWordMask = useLesson(({ question }) => question.skipWordMask);
  return (
    <View style={[styles.section, { marginTop: layout.margin }]}>
      <View
        style={[
          styles.words,
          layout.isAtStart && styles.atStart,
          {
            columnGap: layout.columnGap,
            rowGap: layout.rowGap,
            paddingHorizontal: layout.blockPadding,
            paddingVertical: layout.blockPaddingVertical,
          },
        ]}
      >
        {groupWithMarks([...words.keys()], (word) => !isGradable(words[word])).map((group) => (
          <View key={group[0]} style={[styles.group, { columnGap: layout.columnGap }]}>
            {withOwnMarks(group, words, skipWordMask).map(({ word, expected, last }) => {
              const cell: WordCellProps = {
                word,
                expected,
                layout,
                phonetic: hints.phonetics?.[word],
                meaning: hints.meanings?.[word],
              };
              // Joined text such as "Tom," comes only from a skipped word, so the mask sends it to
              // FixedWord whatever isGradable says about the joined text.
              const isTyped = isGradable(expected) && !skipWordMask[word];
              return isTyped ? <WordCell key={word} {...cell} /> : <FixedWord key={word} {...cell} last={last} />;
            })}
          </View>
        ))}
      </View>
      <HandInHint layout={layout} />
    </View>
  );
}

/** Draws a filled-in word together with its comma, which would otherwise seem to belong to the next word. */
function withOwnMarks(group: readonly number[], words: readonly string[], skipWordMask: readonly boolean[]) {
  // The cast relies on groups never being empty: the first index is taken as the word and the rest
  // as its marks.
  const [first, ...marks] = group as [number, ...number[]];
  const text = marks.map((mark) => words[mark]).join('');
  // Only skipped words are joined with their marks; a word to type keeps them in separate cells,
  // so that they don't become part of the expected answer. A group [2, 3] with "Tom" skipped and
  // "," becomes one cell { word: 2, expected: "Tom,", last: 3 }, and FixedWord then looks at token
  // 4 to choose its right padding. A word without marks gives an empty text, which fails the test.
  if (skipWordMask[first] && /^[,.;:!?]/.test(text)) {
    return [{ word: first, expected: words[first] + text, last: group.at(-1)! }];
  }
  return group.map((word) => ({ word, expected: words[word]!, last: word }));
}

const styles = StyleSheet.create({
  section: { width: '100%', alignItems: 'center' },
  words: { width: '100%', flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', justifyContent: 'center' },
  group: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', justifyContent: 'center', maxWidth: '100%' },
  atStart: { justifyContent: 'flex-start' },
});
