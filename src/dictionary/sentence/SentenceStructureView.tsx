/*
 * Shows a sentence's meaning above wrapping rows of word blocks, and opens a popup for the word
 * that is tapped. The props and the window's width give the font sizes, the sentence data gives
 * the words, and both go down to `WordBlock`. `useMoreBelow` listens to the scroll view and the
 * word group to decide when the arrow is visible, and `useWordOverlays` holds what is open over
 * the page.
 */
import { type ComponentRef, useLayoutEffect, useMemo, useRef } from 'react';
import { ScrollView, StyleSheet, type TextStyle, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useWindow } from '@/app/screen/useWindow';
import { roundHalfUp } from '@/text/rounding';
import { resolveSentenceViewPalette } from '@/text/colors';
import { useWordOverlays } from '../useWordOverlays';
import { WordOverlays } from '../WordOverlays';
import { MoreBelow, useMoreBelow } from './MoreBelow';
import { notesHeight, WordBlock } from './WordBlock';
import { type SentenceSizes, sentenceSizesFor, type SentenceWord, wordRowsOf } from './wordRows';

type SentenceStructureViewProps = SentenceSizes & {
  englishSentence?: string;
  chineseSentence?: string;
  isDarkMode?: boolean;
  sentenceWordsData?: readonly SentenceWord[];
  wordFontFamilyStyle?: TextStyle;
};

/**
 * Used for the page's padding and for the widest word block: a window of 360 leaves 360 - 2 * 16 =
 * 328.
 */
const SIDE = 16;

/** A sentence with its meaning, and each word with phonetic, meaning and part of speech. */
export default function SentenceStructureView(props: SentenceStructureViewProps) {
  const { englishSentence = '', chineseSentence = '', isDarkMode = true, sentenceWordsData } = props;
  const theme = resolveSentenceViewPalette(isDarkMode);
  const { width } = useWindow();
  const sizes = sentenceSizesFor(width, props);
  const rows = useMemo(() => wordRowsOf(englishSentence, sentenceWordsData), [englishSentence, sentenceWordsData]);
  const hasNotes = rows.some(({ translation, posName }) => translation || posName);
  const words = useWordOverlays();

  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  // Word blocks keep room for meaning and part of speech even if both are missing. If no word has
  // either, that room is blank, and the arrow must not appear just to reveal it. With a meaning
  // size of 20 it is 18 + 32 + 6 + 30 = 86 high. `onWordsLayout` belongs to the word group; the
  // rest goes to the scroll view.
  const { hasMore, nextTop, onWordsLayout, ...watched } = useMoreBelow(hasNotes ? 0 : notesHeight(sizes.meaning));
  // Another sentence or font size changes the height of the text, so the old scroll position would
  // land in an unrelated place; the page goes back to the top without animation.
  useLayoutEffect(() => {
    page.current?.scrollTo({ y: 0, animated: false });
  }, [sizes.word, sizes.meaning, englishSentence, chineseSentence]);

  // This return must stay below the hooks, because React needs the same hooks in the same order at
  // each render.
  if (!rows.length) {
    return (
      <View style={styles.empty}>
        <Label style={[styles.emptyText, { color: theme.phoneticText }]}>暂无句子数据</Label>
      </View>
    );
  }
  // The arrow and the overlays are siblings of the scroll view, so they don't scroll away with the
  // words.
  return (
    <>
      <ScrollView ref={page} {...watched} showsVerticalScrollIndicator={false} contentContainerStyle={styles.page}>
        {chineseSentence ? (
          <View style={styles.sentence}>
            <Label
              role="heading"
              style={[
                styles.chinese,
                {
                  fontSize: sizes.meaning,
                  lineHeight: Math.max(32, roundHalfUp(sizes.meaning * 1.35)),
                  color: theme.sentenceText,
                },
              ]}
            >
              {chineseSentence}
            </Label>
            <View style={[styles.rule, { backgroundColor: theme.cyan }]} />
          </View>
        ) : null}
        <View role="group" aria-label={englishSentence} onLayout={onWordsLayout} style={styles.words}>
          {rows.map((row, index) => (
            <WordBlock
              key={index}
              {...row}
              theme={theme}
              wordFontSize={sizes.word}
              wordFontFamilyStyle={props.wordFontFamilyStyle}
              translationTitleFontSize={sizes.meaning}
              posFontSize={sizes.pos}
              phoneticFontSize={sizes.phonetic}
              maxWidth={width - 2 * SIDE}
              onPress={() => words.openPopup(row)}
            />
          ))}
        </View>
      </ScrollView>
      <MoreBelow
        visible={hasMore}
        color={theme.translation}
        onPress={() => page.current?.scrollTo({ y: nextTop(), animated: true })}
      />
      <WordOverlays words={words} isDark={isDarkMode} />
    </>
  );
}

const styles = StyleSheet.create({
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  emptyText: { fontSize: 14 },
  page: { alignItems: 'center', paddingTop: 32, paddingBottom: 120, paddingHorizontal: SIDE },
  sentence: { alignItems: 'center', gap: 16, width: '100%', maxWidth: 1728, marginBottom: 64 },
  chinese: { fontWeight: '800', textAlign: 'center' },
  rule: { width: 48, height: 1 },
  words: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-start',
    justifyContent: 'center',
    columnGap: 16,
    rowGap: 36,
    width: '100%',
  },
});
