import { revealCountOf } from '@/app/settings/bookSettingRules';
import { StyleSheet, Text, View } from 'react-native';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { useAppTheme } from '@/app/theme/themes';
import { currentItem } from '../../engine/answering';
import { isGradable } from '../../engine/compareAnswers';
import { useLesson } from '../../engine/lessonContext';
import { useLessonHost } from '../../engine/lessonHost';
import { groupWithMarks } from '@/text/tokens';
import { KeyboardNote } from '../../views/KeyboardNote';
import { MistakeNote } from '../../views/MistakeNote';
import type { DictationLayout } from './cardLayout';
import { FixedWord, type WordCellProps } from './FixedWord';
import { WordCell } from './WordCell';
import { meaningsOf, phoneticsOf } from './wordHints';

/** A field for each word that has to be typed; all others stand there already. */
export function DictationInputSection({ layout }: { layout: DictationLayout }) {
  const words = useLesson(({ question }) => question.words);
  const skipped = useLesson(({ question }) => question.skipped);
  const hints = useHints(words);
  return (
    <View style={[styles.section, { marginVertical: layout.margin }]}>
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
            {withOwnMarks(group, words, skipped).map(({ word, expected, last }) => {
              const cell: WordCellProps = {
                word,
                expected,
                layout,
                phonetic: hints.phonetics?.[word],
                meaning: hints.meanings?.[word],
              };
              const isTyped = isGradable(expected) && !skipped[word];
              return isTyped ? <WordCell key={word} {...cell} /> : <FixedWord key={word} {...cell} last={last} />;
            })}
          </View>
        ))}
      </View>
      <View style={[styles.notes, layout.isAtStart && styles.notesAtStart]}>
        <MissHint />
        <MistakeNote />
        <KeyboardNote />
      </View>
    </View>
  );
}

/** A word that stands there has its comma with it: below a phonetic wider than both it would belong to the next word. */
function withOwnMarks(group: readonly number[], words: readonly string[], skipped: readonly boolean[]) {
  const [first, ...marks] = group as [number, ...number[]];
  const text = marks.map((mark) => words[mark]).join('');
  if (skipped[first] && /^[,.;:!?]/.test(text)) {
    return [{ word: first, expected: words[first] + text, last: group.at(-1)! }];
  }
  return group.map((word) => ({ word, expected: words[word]!, last: word }));
}

/** Sentences may have a line above their words and one below; a learner's own books have neither. */
function useHints(words: readonly string[]) {
  const { place } = useLessonHost();
  const item = useLesson(currentItem);
  const { withPhonetic, withExplanation, pronunciation } = useLearnSettings(({ bookSettings }) => bookSettings);
  const isShown = place.courseMode === 'sentenceMode' && !place.isReview;
  const some = (hints: readonly string[]) => (hints.some(Boolean) ? hints : undefined);
  return {
    phonetics: isShown && withPhonetic ? some(phoneticsOf(item, words, pronunciation)) : undefined,
    meanings: isShown && withExplanation ? some(meaningsOf(item, words)) : undefined,
  };
}

/** How many tries are left until the answer is shown. */
function MissHint() {
  const { colors } = useAppTheme();
  const misses = useLesson(({ question }) => question.misses);
  const isOn = useLearnSettings(({ bookSettings }) => bookSettings.autoShowAnswer);
  const limit = useLearnSettings(({ bookSettings }) => revealCountOf(bookSettings));
  if (!isOn || !misses) return null;
  const warning = misses === limit - 1 ? '(再错一次将显示答案)' : '';
  const text = misses >= limit ? `已错 ${misses} 次` : `已错 ${misses}/${limit} 次 ${warning}`;
  return (
    <Text role="status" style={[styles.misses, { color: colors.error }]}>
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  section: { width: '100%', alignItems: 'center' },
  words: { width: '100%', flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', justifyContent: 'center' },
  group: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', justifyContent: 'center', maxWidth: '100%' },
  atStart: { justifyContent: 'flex-start' },
  notes: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 12, marginTop: 8 },
  notesAtStart: { alignSelf: 'flex-start', justifyContent: 'flex-start' },
  misses: { fontSize: 13, lineHeight: 18, textAlign: 'center' },
});
