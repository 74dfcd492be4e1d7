/*
 * Draws each specimen sentence twice, as a dictation with its words typed and as the answer with
 * its grammar, under a set of controls for width, size, font, colour and input style. `Specimen`
 * holds the chosen look and width, and `cardFor` turns them into one `Card` that all sentences
 * share. The dictation is drawn at full size, while the answer is fitted to the card's width and
 * height. Both memoise their measurements on the card and the sentence, so a change in the
 * controls measures them again.
 */
import { useMemo, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { SafeAreaScrollView } from '@/app/components/safeArea';
import type { WindowSize } from '@/app/screen/screen';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { estimateDictationStableInputWidth, resolveDictationAdaptiveFitMetrics } from './dictationFit';
import {
  ADAPTIVE_FIT_MIN_TRANSLATION_TITLE_FONT_SIZE,
  ADAPTIVE_FIT_MIN_WORD_FONT_SIZE,
  DICTATION_MULTI_WORD_ROW_GAP,
  estimateTokenColumnWidth,
  isPunctuationToken,
  POS_BADGE_PADDING_HORIZONTAL,
  POS_BADGE_PADDING_VERTICAL,
  resolveSingleLineTranslationTitleMetrics,
  type TranslationTitleMetrics,
} from '../fontFit';
import {
  type AdaptiveFontSizeField,
  adaptiveSizesFor,
  clampWordFontSizeLevel,
  SMALL_PHONE_MAX_WIDTH,
  type WordFontLevel,
} from '../fontLevels';
import {
  getWordFontFamilyStyle,
  resolveWordTextColor,
  WORD_FONT_FAMILY_OPTIONS,
  type WordColor,
  type WordFontFamily,
} from '../fonts';
import { WordFontSizeControlAdaptiveSliderStyles, WordFontSizeControlStyleOnly } from '../fontSliders';
import { getHandwritingTextLineBoxStyle } from '../handwriting';
import { getWordInputGlassFill, getWordInputStyleFrameStyle, type WordInputStyleType } from '../inputStyles';
import { normalizePOSLabel, normalizeRoleLabel, resolvePOSPalette, resolveRolePalette } from '../labels';
import { OptionChips } from '../OptionChips';
import { roundHalfUp } from '../rounding';
import { cardFrameOf } from '../spacingPresets';
import { SPECIMEN_SENTENCES } from './specimenSentences';
import { resolveTwoRowSyntaxLayoutMetrics, type SyntaxChunk, type SyntaxLayoutMetrics } from '../syntaxFit';
import { isPunctuationOnlyWordToken, splitLearnSentenceToWordTokens } from '../tokens';
import WordColorControl from '../WordColorControl';
import { WordInputStylePreviewLine } from '../WordInputStylePreviewLine';
import WordInputStyleSelector from '../WordInputStyleSelector';

// A test page for developers: lesson cards with real sentences in every font, size and width.

type Sentence = (typeof SPECIMEN_SENTENCES)[number];

/**
 * The settings that the controls change. The width is kept apart, because it replaces the window's
 * width and isn't part of the text's look.
 */
type Look = { font: WordFontFamily; color: WordColor; input: WordInputStyleType; level: WordFontLevel };

function cardFor({ width, height }: WindowSize, look: Look, isDarkMode: boolean) {
  const { level } = look;
  // The sizes for a field depend on the width first and the level second, so the same level can
  // give other sizes when another width is chosen.
  const sizeOf = (field: AdaptiveFontSizeField) => adaptiveSizesFor(field, width)[level];
  // Only the level is passed, without a word size. The title gap and the anchor that `cardFrameOf`
  // also returns aren't used: the cards here stand in a list with a fixed gap.
  const { spacing, titleWidth, titleTextWidth } = cardFrameOf(width, { wordFontSizeLevel: level });
  return {
    width,
    height,
    isDarkMode,
    input: look.input,
    font: { ...getWordFontFamilyStyle(look.font), color: resolveWordTextColor(look.color, { isDarkMode }) },
    wordSize: sizeOf('adaptiveEnglishFontSize'),
    titleSize: sizeOf('adaptiveTranslationTitleFontSize'),
    posSize: sizeOf('adaptivePosFontSize'),
    roleSize: sizeOf('adaptiveGrammarFontSize'),
    spacing,
    titleWidth,
    titleTextWidth,
  };
}

/**
 * Taken from `cardFor`, so a field added there reaches all the components below without a second
 * declaration.
 */
type Card = ReturnType<typeof cardFor>;

/**
 * Later entries win: the font may override the size and line height, and the handwriting style may
 * override both. A size of 36 starts with a line height of 48, from 47.52.
 */
const wordStyle = ({ font }: Card, fontSize: number) => [
  { fontSize, lineHeight: roundHalfUp(fontSize * 1.32), textAlign: 'center' as const },
  font,
  getHandwritingTextLineBoxStyle(font, fontSize),
];

/**
 * The caller measures the title, because the two cards do it differently. `titleWidth` limits the
 * box with its padding, which is why the text itself is measured against the narrower
 * `titleTextWidth`.
 */
function Title({ card, text, metrics }: { card: Card; text: string; metrics: TranslationTitleMetrics }) {
  const { colors } = useAppTheme();
  const { translationTitlePaddingHorizontal, translationTitlePaddingVertical } = card.spacing;
  return (
    <View
      style={[
        styles.title,
        {
          maxWidth: card.titleWidth,
          paddingHorizontal: translationTitlePaddingHorizontal,
          paddingVertical: translationTitlePaddingVertical,
          backgroundColor: colors.surfaceVariant,
        },
      ]}
    >
      <Text
        style={{
          fontSize: metrics.translationTitleFontSize,
          lineHeight: metrics.translationTitleLineHeight,
          color: colors.onSurface,
          textAlign: 'center',
        }}
      >
        {text}
      </Text>
    </View>
  );
}

/**
 * The box, its underline and the row all take their width from here, so they agree. The word size
 * and padding must be those that the input is drawn with.
 */
const inputWidth = ({ wordSize, spacing }: Card, word: string): number =>
  estimateDictationStableInputWidth(word, wordSize, spacing.wordInputPaddingHorizontal);

function WordInput({ card, word, isActive }: { card: Card; word: string; isActive: boolean }) {
  const { wordSize, input: type, isDarkMode } = card;
  // Punctuation isn't typed into a box, so it has no frame, and `isActive` has no effect on it.
  if (isPunctuationOnlyWordToken(word)) return <Text style={wordStyle(card, wordSize)}>{word}</Text>;
  const state = { type, isActive, isDarkMode };
  // The glass style has a fill and the bracket style just its frame; the other styles get a line
  // along the bottom.
  const isUnderlined = type !== 'glass' && type !== 'bracket';
  // A minimum width, not a fixed one: a font that runs wider than the estimate stretches the box
  // and isn't cut off.
  return (
    <View
      style={[
        getWordInputStyleFrameStyle({
          ...state,
          minWidth: inputWidth(card, word),
          height: null,
        }),
        type === 'glass' && getWordInputGlassFill(state),
      ]}
    >
      <Text style={wordStyle(card, wordSize)}>{word}</Text>
      {isUnderlined ? (
        <WordInputStylePreviewLine {...state} inputWidth={inputWidth(card, word)} style={styles.underline} />
      ) : null}
    </View>
  );
}

/** A dictated sentence with all words typed, and the caret in the second one. */
function Dictation({ card, sentence }: { card: Card; sentence: Sentence }) {
  const words = splitLearnSentenceToWordTokens(sentence.english);
  // The 64 is the row's margin of 32 on both sides, so a card of 320 px leaves 256 for the words.
  // A single word wider than that widens the row, and the horizontal scroll view then lets it be
  // reached.
  const rowWidth = Math.max(card.width - 64, ...words.map((word) => inputWidth(card, word)));
  // Just the title's size and line height are used from this result. The words aren't passed in,
  // so its input rows and heights say nothing about this sentence. With the fit switched off the
  // scale stays 1.
  const { fitMetrics } = useMemo(
    () =>
      resolveDictationAdaptiveFitMetrics({
        enableAdaptiveFontFit: false,
        currentWord: sentence,
        inputFontSize: card.wordSize,
        dictationSpacingPreset: card.spacing,
        translationTextMaxWidthBase: card.titleWidth,
      }),
    [card, sentence],
  );
  // Index keys are needed because a word can occur twice in a sentence. The active input is the
  // second token, whatever it is.
  return (
    <View style={styles.card}>
      <Title card={card} text={sentence.chinese} metrics={fitMetrics} />
      <ScrollView horizontal style={{ width: card.width }}>
        <View style={[styles.row, styles.inputs, { width: rowWidth, columnGap: card.spacing.wordGap }]}>
          {words.map((word, index) => (
            <WordInput key={index} card={card} word={word} isActive={index === 1} />
          ))}
        </View>
      </ScrollView>
    </View>
  );
}

/** A block of words, with their parts of speech above and their role below. */
function Chunk({ card, chunk, metrics }: { card: Card; chunk: SyntaxChunk; metrics: SyntaxLayoutMetrics }) {
  const { wordFontSize, posFontSize, tokenGap, wordHorizontalPadding, wordVerticalPadding } = metrics;
  const { text = '', tokens = [] } = chunk;
  // Used for the badge's line height and for the offset of punctuation below, which must stay
  // equal.
  const badgeLine = roundHalfUp(posFontSize * 1.2);
  const role = normalizeRoleLabel(chunk.role);
  const { bg, text: color } = resolveRolePalette(role, card.isDarkMode);
  // `every` is also true for an empty list, so a chunk without tokens is drawn as its plain text,
  // with no badge or role.
  if (tokens.every(isPunctuationToken)) {
    // Adds up what stands above a word in the neighbouring chunks: the badge with its padding, the
    // gap below it and the word's own top padding. This puts punctuation on the same line as the
    // words. With a `posFontSize` of 10 the badge's line is 12.
    const marginTop = badgeLine + 2 * POS_BADGE_PADDING_VERTICAL + metrics.posToWordGap + wordVerticalPadding;
    return <Text style={[wordStyle(card, wordFontSize), { marginTop }]}>{text}</Text>;
  }
  return (
    <View style={styles.chunk}>
      <View style={[styles.row, { rowGap: tokenGap }]}>
        {tokens.map(({ word = '', pos }, index) => {
          // The same label picks the badge's colours and goes into the width estimate, so the
          // column has room for the text that is really shown.
          const label = normalizePOSLabel(pos);
          const badge = resolvePOSPalette(label, card.isDarkMode);
          // The space between tokens is padding, half on each side, so that the coloured
          // backgrounds of neighbouring words touch and form one block. With a gap of 6, each side
          // gets 3. The outer edges get the block's own padding, and a single token has that on
          // both sides. The badge uses the same sides, which keeps it centred over its word.
          const sides = {
            paddingLeft: index ? tokenGap / 2 : wordHorizontalPadding,
            paddingRight: index < tokens.length - 1 ? tokenGap / 2 : wordHorizontalPadding,
          };
          // The role's colour comes after `wordStyle` and so replaces the chosen word colour. In
          // an answer, the chosen colour shows only on punctuation.
          return (
            <View key={index}>
              <View style={[styles.chunk, sides, { marginBottom: metrics.posToWordGap }]}>
                <Text
                  style={[
                    styles.badge,
                    { fontSize: posFontSize, lineHeight: badgeLine, color: badge.text, backgroundColor: badge.bg },
                  ]}
                >
                  {label}
                </Text>
              </View>
              <View
                style={[
                  styles.word,
                  sides,
                  { paddingVertical: wordVerticalPadding, backgroundColor: bg, borderColor: color },
                ]}
              >
                <Text
                  style={[
                    wordStyle(card, wordFontSize),
                    { minWidth: estimateTokenColumnWidth(word, label, wordFontSize, posFontSize), color },
                  ]}
                >
                  {word}
                </Text>
              </View>
            </View>
          );
        })}
      </View>
      <Text
        style={{
          marginTop: metrics.wordToRoleGap,
          fontSize: metrics.roleFontSize,
          lineHeight: metrics.roleLineHeight,
          color,
        }}
      >
        {role}
      </Text>
    </View>
  );
}

/** Shows a sentence as it looks after the answer, with its grammar. */
function Answer({ card, sentence }: { card: Card; sentence: Sentence }) {
  const { metrics, title } = useMemo(() => {
    // The 56 is the margin of 28 on both sides of the chunks. The height limit grows with the
    // window: 800 px gives 800 * 0.74 - 68 = 524.
    const fitted = resolveTwoRowSyntaxLayoutMetrics({
      chunks: sentence.chunks,
      maxWidth: card.width - 56,
      wordFontSize: card.wordSize,
      posFontSize: card.posSize,
      roleFontSize: card.roleSize,
      translationText: sentence.chinese,
      translationFontSize: card.titleSize,
      translationMaxWidth: card.titleTextWidth,
      maxBundleHeight: card.height * 0.74 - 68,
      minWordFontSize: ADAPTIVE_FIT_MIN_WORD_FONT_SIZE,
    });
    // The title is measured a second time, starting from the size that the layout fit arrived at.
    // The order matters: the fit may already have made it smaller, and this step then fits that
    // size to one line.
    return {
      metrics: fitted,
      title: resolveSingleLineTranslationTitleMetrics({
        text: sentence.chinese,
        fontSize: fitted.translationTitleFontSize,
        maxWidth: card.titleTextWidth,
        minFontSize: ADAPTIVE_FIT_MIN_TRANSLATION_TITLE_FONT_SIZE,
      }),
    };
  }, [card, sentence]);
  return (
    <View style={styles.card}>
      <Title card={card} text={sentence.chinese} metrics={title} />
      <View style={[styles.row, styles.chunks, { columnGap: metrics.chunkColumnGap, rowGap: metrics.chunkRowGap }]}>
        {sentence.chunks.map((chunk, index) => (
          <Chunk key={index} card={card} chunk={chunk} metrics={metrics} />
        ))}
      </View>
    </View>
  );
}

/**
 * Must not be readable as a number: `Number` turns it into NaN, and the card then takes the
 * window's real width.
 */
const OWN_WIDTH = '窗口';
const WIDTHS = [OWN_WIDTH, '320', '390', '768', '1024', '1440'].map((value) => ({ value, label: value }));

export default function Specimen() {
  const { colors, dark: isDarkMode } = useAppTheme();
  const window = useWindow();
  // Lives only as long as the page is mounted; nothing here stores it.
  const [look, setLook] = useState<Look>({ font: 'roboto', color: 'default', input: 'default', level: 0 });
  const [chosenWidth, setChosenWidth] = useState(OWN_WIDTH);
  // Builds on the look of the current render, so parts that have to change together belong in one
  // call.
  const change = (part: Partial<Look>) => setLook({ ...look, ...part });
  // Only the width is simulated; the height stays that of the real window. The memo matters beyond
  // this line, since a new card object makes every sentence measure its texts again.
  const card = useMemo(
    () => cardFor({ ...window, width: Number(chosenWidth) || window.width }, look, isDarkMode),
    [window, chosenWidth, look, isDarkMode],
  );
  // Goes by the real window and not by the chosen width, because the slider itself has to fit on
  // the actual screen.
  const SizeSlider =
    window.width <= SMALL_PHONE_MAX_WIDTH ? WordFontSizeControlStyleOnly : WordFontSizeControlAdaptiveSliderStyles;
  // The cards sit in a horizontal scroll view as wide as the card, so a width of 1440 can be
  // looked at in a narrow window. The sentences are keyed by their English text, which must
  // therefore be unique.
  return (
    <SafeAreaScrollView containerStyle={{ backgroundColor: colors.background }}>
      <View style={styles.settings}>
        <OptionChips
          title="宽度"
          options={WIDTHS}
          selected={chosenWidth}
          onSelect={setChosenWidth}
          isDarkMode={isDarkMode}
        />
        <SizeSlider
          wordFontSizeLevel={look.level}
          setWordFontSizeLevel={(level) => change({ level: clampWordFontSizeLevel(level) })}
          isDarkMode={isDarkMode}
        />
        <OptionChips
          title="主单词字体"
          options={WORD_FONT_FAMILY_OPTIONS}
          selected={look.font}
          onSelect={(font) => change({ font })}
          isDarkMode={isDarkMode}
        />
        <WordColorControl isDarkMode={isDarkMode} wordColor={look.color} setWordColor={(color) => change({ color })} />
        <WordInputStyleSelector
          isDarkMode={isDarkMode}
          selectedStyle={look.input}
          onSelect={(input) => change({ input })}
        />
      </View>
      <ScrollView horizontal contentContainerStyle={{ width: card.width }}>
        <View style={styles.cards}>
          {SPECIMEN_SENTENCES.map((sentence) => (
            <View key={sentence.english} style={[styles.pair, { borderColor: colors.outlineVariant }]}>
              <Dictation card={card} sentence={sentence} />
              <Answer card={card} sentence={sentence} />
            </View>
          ))}
        </View>
      </ScrollView>
    </SafeAreaScrollView>
  );
}

/**
 * The margins of `inputs` and `chunks` are subtracted again as 64 in `Dictation` and 56 in
 * `Answer`, so change them together. The badge's vertical padding is also part of the offset for
 * punctuation in `Chunk`.
 */
const styles = StyleSheet.create({
  settings: { gap: 20, width: '100%', maxWidth: 560, alignSelf: 'center', padding: 20 },
  cards: { flex: 1 },
  pair: { gap: 48, paddingVertical: 40, borderTopWidth: 1 },
  card: { alignItems: 'center', gap: 24 },
  title: { borderRadius: 6 },
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  inputs: { alignItems: 'flex-end', marginHorizontal: 32, marginBottom: 24, rowGap: DICTATION_MULTI_WORD_ROW_GAP },
  underline: { position: 'absolute', bottom: -2 },
  chunks: { marginHorizontal: 28 },
  chunk: { alignItems: 'center', maxWidth: '100%' },
  badge: {
    paddingHorizontal: POS_BADGE_PADDING_HORIZONTAL,
    paddingVertical: POS_BADGE_PADDING_VERTICAL,
    borderRadius: 4,
  },
  word: { borderBottomWidth: 4 },
});
