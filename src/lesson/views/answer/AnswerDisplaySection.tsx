/*
 * Shows the answer once a question is over, as a grammar structure if the item is a sentence that
 * has one, otherwise as a word. `useAnswer` first builds the chunks from the item and the
 * settings, then computes one layout from them, and the title, the answer and the read-aloud part
 * all take their sizes from it. Tapped words open a popup, drawn outside the scrolled page.
 */
import { useEffect, useMemo } from 'react';
import { Keyboard, ScrollView, StyleSheet, View } from 'react-native';
import { useWindow } from '@/app/screen/useWindow';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { useAppTheme } from '@/app/theme/themes';
import { toText } from '@/app/values/values';
import { currentItem } from '@/lesson/engine/answering';
import type { Item } from '@/study/content/items';
import { useLesson } from '@/lesson/machine/lessonContext';
import { useLessonHost } from '@/lesson/machine/lessonHost';
import { roundHalfUp } from '@/text/rounding';
import { normalizeLearnSentenceDisplayText } from '@/text/tokens';
import { pronunciationAccent } from '@/dictionary/addresses';
import { cleanWordForLookup } from '@/dictionary/cleanWord';
import { useWordOverlays } from '@/dictionary/useWordOverlays';
import { WordOverlays } from '@/dictionary/WordOverlays';
import { useLessonSizes, useWordStyle } from '../lessonSizes';
import { MistakeNote } from '../MistakeNote';
import { AnswerTitle } from './AnswerTitle';
import { layOutAnswer } from './answerLayout';
import { buildSentenceStructureData } from './sentenceStructure';
import { ReadAloud } from './ReadAloud';
import { SyntaxStructure } from './SyntaxStructure';
import { WordAnswer } from './WordAnswer';

type AnswerDisplaySectionProps = {
  /** Height that the answer can fill without scrolling. */
  answerViewportHeight: number;
};

/** The answer with its Chinese meaning: a word with coloured letters, or a sentence with its grammar. */
export function AnswerDisplaySection({ answerViewportHeight }: AnswerDisplaySectionProps) {
  const { dark } = useAppTheme();
  // Takes the colour out, so that `font` passes none on to the parts of the answer.
  const { color: _, ...font } = useWordStyle();
  const { item, chunks, layout } = useAnswer(answerViewportHeight);
  const words = useWordOverlays();
  // Runs once when the answer appears: the keyboard may still be open from typing, and would take
  // the room that the answer needs.
  useEffect(() => Keyboard.dismiss(), []);

  // An empty meaning leaves out the whole title, and with it the analysis, which is only reachable
  // there.
  const chinese = toText(item?.chinese);
  // The card centres its content, so a minimum height of twice the anchor puts the middle of a
  // short answer at the anchor: 150 gives 300. A longer answer grows beyond that and scrolls. A
  // tapped word opens the popup only if something is left after cleaning it. The gap above the
  // read-aloud part grows with the words: size 40 gives 18 under a sentence and 14 under a word.
  return (
    <>
      <ScrollView showsVerticalScrollIndicator={false} style={styles.page}>
        <View style={[styles.card, { minHeight: 2 * layout.anchor }]}>
          {chinese ? (
            <AnswerTitle text={chinese} analysis={analysisOf(item)} wordSize={layout.wordSize} layout={layout.title} />
          ) : null}
          {chunks && layout.blocks ? (
            <SyntaxStructure
              text={normalizeLearnSentenceDisplayText(item?.english)}
              chunks={chunks}
              look={layout.blocks}
              font={font}
              onWordPress={(word) => cleanWordForLookup(word.word) && words.openPopup(word)}
            />
          ) : (
            <WordAnswer item={item} wantedSize={layout.wordSize} font={font} room={layout.width} />
          )}
          <MistakeNote />
          <ReadAloud marginTop={Math.max(14, roundHalfUp(layout.wordSize * (chunks ? 0.46 : 0.36)))} />
        </View>
      </ScrollView>
      <WordOverlays words={words} isDark={dark} />
    </>
  );
}

/** The explanation that is shown with a whole sentence; '' for a part of a sentence. */
const analysisOf = (item: Item | undefined): string =>
  item?.isSentenceListLastItem ? toText(item.parentSentence?.analysis) : '';

/**
 * Chunks come before the layout, because the layout depends on them. Both are memoized, and the
 * chunks must stay the same object between renders, or the layout would be computed anew each
 * time.
 */
function useAnswer(height: number) {
  const item = useLesson(currentItem);
  const { courseMode, isReview } = useLessonHost().place;
  const window = useWindow();
  const sizes = useLessonSizes();
  const { pronunciation, withPhonetic, withExplanation, wordFontSizeLevel } = useLearnSettings(
    ({ bookSettings }) => bookSettings,
  );
  const accent = pronunciationAccent(pronunciation);
  // A review hides phonetics and word meanings, whatever the settings say.
  const showsPhonetic = withPhonetic && !isReview;
  const showsMeaning = withExplanation && !isReview;
  // The course mode alone doesn't decide: an item of type 'sent' is treated as a sentence in other
  // modes too.
  const isSentence = courseMode === 'sentenceMode' || item?.type === 'sent';
  // Null for a single word, which makes the page fall back to `WordAnswer`.
  const chunks = useMemo(
    () =>
      item && isSentence
        ? buildSentenceStructureData(item, {
            pronunciation: accent,
            showPhonetic: showsPhonetic,
            showMeaningText: showsMeaning,
          })
        : null,
    [item, isSentence, accent, showsPhonetic, showsMeaning],
  );
  const chinese = toText(item?.chinese);
  const layout = useMemo(
    () => layOutAnswer({ window, height, sizes, wordFontSizeLevel, chinese, chunks, showsPhonetic, showsMeaning }),
    [window, height, sizes, wordFontSizeLevel, chinese, chunks, showsPhonetic, showsMeaning],
  );
  return { item, chunks, layout };
}

const styles = StyleSheet.create({
  page: { flex: 1, width: '100%' },
  card: { alignItems: 'center', justifyContent: 'center', paddingVertical: 12, paddingHorizontal: 12 },
});
