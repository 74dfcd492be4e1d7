import { type ComponentRef, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { useLessonSizes, useWordStyle } from '../../views/lessonSizes';
import { useToldQuestion } from '../../views/useToldQuestion';
import { ToldAsOne } from '@/platform/toldAsOne';
import { letterScale } from '@/platform/letterScale';
import { PASS_MARK, referenceWords, type SoeEvaluation } from '@/speaking/score';
import { estimateWrappedRowCount, resolveTranslationTitleFontSizeByWordSize } from '@/text/fontFit';
import { roundHalfUp } from '@/text/rounding';
import { blankWidth, unbrokenSize, wordWidth } from '@/text/wordWidth';
import { MoreBelow, useMoreBelow } from '@/dictionary/sentence/MoreBelow';
import { SPOKEN_WORDS } from './colors';

/** Higher than on the result card, to show which words need more practice. */
const GOOD_WORD = 85;
/** Up to this score, a word is grey. */
const MISSED_WORD = 20;

const scoreColor = (score: number): string => {
  if (score <= MISSED_WORD) return SPOKEN_WORDS.missed;
  return SPOKEN_WORDS[score < PASS_MARK ? 'poor' : score < GOOD_WORD ? 'fair' : 'good'];
};

/** Up to this window height, a text with scores begins at the top of the page instead of the middle. */
const HIGH_WINDOW = 860;
/** Below this window height, lines are closer together: a learner can't scroll while reading aloud. */
const LOW_WINDOW = 700;
/** In a low window, a text shrinks to these sizes before its end has to be scrolled to. */
const LEAST_SENTENCE_SIZE = 22;
const LEAST_TITLE_SIZE = 17;
/** Below this window width, a long sentence has a smaller font and closer lines. */
const NARROW_WIDTH = 500;
const MAX_WORDS_WHEN_NARROW = 12;

/** Left and right margin of the text, together. */
const SIDES = 64;
/** Each bold letter is wider than a regular one, by this share of the font size. */
const HEAVY_GAP = 0.05;
const SMALLER_AT_MOST = 0.85;

/** In a low window, the distances between the words. */
const closeLines = (wordSize: number) => ({ columnGap: Math.max(14, blankWidth(wordSize)), rowGap: 10 });
/** In a low window, the height of the margins and of a line below the words, such as "录音太短，请再试一次". */
const BESIDE_TEXT = 88;
/** Up to this many words are larger instead: below them there's only room for their scores. */
const FEW_WORDS = 3;
const BESIDE_FEW_WORDS = 67;

/** Makes the text smaller rather than leave a single character on the last line. */
function fitLine(text: string, size: number, room: number): number {
  const fitting = Math.floor(room / Math.max(1, text.length));
  return fitting < size * SMALLER_AT_MOST ? size : Math.min(size, fitting);
}

const lineOf = (wordSize: number): number => roundHalfUp(wordSize * 1.24);
const titleLineOf = (titleSize: number): number => Math.max(24, roundHalfUp(titleSize * 1.42));

type Text = { words: readonly string[]; chinese: string; fontFamily: string };

/** At font size 1. */
const estimateSpeakWordItemWidth = (word: string, fontFamily: string): number =>
  wordWidth(word, fontFamily) + word.length * HEAVY_GAP;

/** The largest font size up to `wanted` at which the whole text is visible. */
function fitRoom({ words, chinese, fontFamily }: Text, wanted: number, width: number, height: number): number {
  const widths = words.map((word) => estimateSpeakWordItemWidth(word, fontFamily));
  const beside = words.length > FEW_WORDS ? BESIDE_TEXT : BESIDE_FEW_WORDS;
  const fits = (size: number): boolean => {
    const { columnGap, rowGap } = closeLines(size);
    const rows = estimateWrappedRowCount(
      widths.map((word) => word * size),
      width,
      columnGap,
    );
    const titleSize = resolveTranslationTitleFontSizeByWordSize(size);
    const titleRows = Math.ceil((chinese.length * titleSize) / width);
    return rows * (lineOf(size) + rowGap) + titleRows * titleLineOf(titleSize) + beside <= height;
  };
  let size = wanted;
  while (size > LEAST_SENTENCE_SIZE && !fits(size)) size -= 1;
  return size;
}

type SpokenTextProps = {
  english: string;
  chinese: string;
  evaluation: SoeEvaluation | null;
  problem: string;
  hint: string;
  /** Height of this view; 0 until it's measured. */
  height: number;
  onHeight: (height: number) => void;
};

/** The text to read aloud. After the recording, each word shows its score. */
export function SpokenText({ english, chinese, evaluation, problem, hint, height, onHeight }: SpokenTextProps) {
  const { colors } = useAppTheme();
  const window = useWindow();
  const room = window.width - SIDES;
  const sizes = useLessonSizes();
  const { color: _, ...font } = useWordStyle();
  const isTight = evaluation !== null && window.height <= HIGH_WINDOW;
  const words = referenceWords(english);
  const scores = evaluation?.wordScores ?? [];
  const told = words.map((word, index) => (scores[index] === undefined ? word : `${word} ${scores[index]}%`)).join(' ');
  useToldQuestion(chinese, english);
  const isLow = window.height < LOW_WINDOW || (window.width < NARROW_WIDTH && words.length > MAX_WORDS_WHEN_NARROW);
  const { fontFamily } = font;
  const unbroken = unbrokenSize(english, roundHalfUp(sizes.english), fontFamily, room, HEAVY_GAP);
  const scale = letterScale();
  const wordSize = isLow ? fitRoom({ words, chinese, fontFamily }, unbroken, room / scale, height / scale) : unbroken;
  const fittingTitle = isLow ? resolveTranslationTitleFontSizeByWordSize(wordSize, LEAST_TITLE_SIZE) : Infinity;
  const titleSize = fitLine(chinese, roundHalfUp(Math.min(sizes.title, fittingTitle)), room / scale);
  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  const { hasMore, nextTop, onWordsLayout, ...watched } = useMoreBelow(0);
  return (
    <View
      onLayout={({ nativeEvent }) => onHeight(nativeEvent.layout.height)}
      style={[styles.page, !height && styles.unmeasured]}
    >
      <ScrollView
        ref={page}
        {...watched}
        style={styles.page}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, isTight && styles.fromTop]}
      >
        <Label
          role="heading"
          style={[
            styles.title,
            { fontSize: titleSize, lineHeight: titleLineOf(titleSize) },
            { marginBottom: isTight || isLow ? 18 : 32, color: colors.onBackground },
          ]}
        >
          {chinese || '暂无中文翻译'}
        </Label>
        <ToldAsOne text={told} onLayout={onWordsLayout} style={[styles.words, isLow && closeLines(wordSize)]}>
          {words.map((word, index) => {
            const score = scores[index];
            return (
              <View key={index} style={styles.word}>
                <Label
                  style={[
                    font,
                    styles.bold,
                    { fontSize: wordSize, lineHeight: lineOf(wordSize), color: colors.onBackground },
                  ]}
                >
                  {word}
                </Label>
                {score !== undefined && <Label style={[styles.score, { color: scoreColor(score) }]}>{score}%</Label>}
              </View>
            );
          })}
          {!words.length && <Label style={{ color: colors.onSurfaceVariant }}>暂无英文文本</Label>}
        </ToldAsOne>
        {[problem, hint].filter(Boolean).map((text) => (
          <Label key={text} role="alert" style={[styles.problem, { color: colors.error }]}>
            {text}
          </Label>
        ))}
      </ScrollView>
      {hasMore && (
        <MoreBelow
          visible
          color={colors.onBackground}
          onPress={() => page.current?.scrollTo({ y: nextTop(), animated: true })}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignSelf: 'stretch' },
  unmeasured: { opacity: 0 },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 12, paddingVertical: 12 },
  fromTop: { justifyContent: 'flex-start' },
  title: { fontWeight: '800', textAlign: 'center' },
  words: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 22, rowGap: 24 },
  word: { alignItems: 'center', gap: 3 },
  bold: { fontWeight: '800' },
  score: { fontSize: 16, lineHeight: 22, fontWeight: '700' },
  problem: { marginTop: 24, fontSize: 15, lineHeight: 22, textAlign: 'center' },
});
