/*
 * Draws a parsed sentence as coloured blocks that wrap like text. SyntaxStructure groups the
 * chunks, settles for each group whether its punctuation stands beside the block or joins the
 * block's last word, and hands the same look and font down to Block, Marks and Word. Widths and
 * heights are estimated before drawing, not measured, so the estimating functions must follow the
 * sizes, paddings and gaps used in the styles. Nothing here keeps state; a tap on a word goes out
 * through onWordPress.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, type TextStyle, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { letterScale } from '@/platform/letterScale';
import { estimateInlineRowWidth, estimateTokenColumnWidth, isPunctuationToken } from '@/text/fontFit';
import { getHandwritingTextLineBoxStyle } from '@/text/handwriting';
import { normalizePOSLabel, normalizeRoleLabel, resolvePOSPalette, resolveRolePalette } from '@/text/labels';
import { MONOSPACE, MONOSPACE_WIDTH } from '@/text/lessonStyles/base';
import { withSentenceViewAlpha } from '@/text/colors';
import { groupWithMarks, keepHyphenated } from '@/text/tokens';
import { wordWidth } from '@/text/wordWidth';
import type { TappedWord } from '@/dictionary/popup/popupWord';
import { BLOCK_EDGE, useAnswerColors } from '../colors';
import type { StructToken, SyntaxChunk } from './sentenceStructure';

type Line = { size: number; lineHeight: number; /** Distance from the word. */ gap: number };

/**
 * Sizes are given before letterScale: badgeHeight, columnWidth and Marks multiply by it
 * themselves, so a look that already contained it would count it twice.
 */
export type SyntaxLook = {
  width: number;
  word: { size: number; lineHeight: number };
  /** Font size of the part of speech above each word; 0 if no word has one. */
  badgeSize: number;
  role: Line;
  /** The phonetic above and the meaning below each word; null if they are hidden. */
  phonetic: Line | null;
  meaning: Line | null;
  paddingHorizontal: number;
  paddingVertical: number;
  /**
   * Gap between words inside one block; columnGap is the one between blocks, and between a block
   * and its punctuation.
   */
  wordGap: number;
  /** Gap between the parts of speech and the coloured blocks. */
  badgeGap: number;
  rowGap: number;
  columnGap: number;
  /**
   * Thickness of the line under a block. It is added to the bottom padding, so that the words keep
   * their distance from it.
   */
  border: number;
  radius: number;
};

type SyntaxStructureProps = {
  /** The whole sentence, for screen readers. */
  text: string;
  chunks: readonly SyntaxChunk[];
  look: SyntaxLook;
  font: TextStyle;
  /**
   * Without it, the words are drawn but can't be pressed.
   */
  onWordPress?: (word: TappedWord) => void;
};

/** A sentence with its grammar: coloured blocks of words, with each block's role below. */
export function SyntaxStructure({ text, chunks, look, ...props }: SyntaxStructureProps) {
  const hasBadges = chunks.some(({ tokens }) => tokens.some(({ pos }) => normalizePOSLabel(pos)));
  // If no word has a part of speech, size and gap become 0, and badgeHeight with them, so no empty
  // strip stays above the blocks.
  const drawing = { ...props, look: hasBadges ? look : { ...look, badgeSize: 0, badgeGap: 0 } };
  const { rowGap, columnGap, width } = look;
  return (
    <View role="group" aria-label={text} style={[styles.sentence, { rowGap, columnGap, maxWidth: width }]}>
      {groupWithMarks(chunks, isMarks).map((group) => {
        // Either the block takes the punctuation as text or Marks draws it, decided by this one
        // string; testing anything else below could show a comma twice or not at all.
        const marksInside = marksOfWideBlock(group, drawing);
        return (
          <View key={group[0]!.id} style={[styles.group, { rowGap, columnGap }]}>
            {group.map((chunk) => {
              if (!isMarks(chunk)) return <Block key={chunk.id} chunk={chunk} marks={marksInside} {...drawing} />;
              return marksInside ? null : <Marks key={chunk.id} chunk={chunk} {...drawing} />;
            })}
          </View>
        );
      })}
    </View>
  );
}

/**
 * The length check is needed because every() is true for an empty list: a chunk with text but no
 * tokens has to count as a block, not as punctuation.
 */
const isMarks = ({ tokens }: SyntaxChunk): boolean => tokens.length > 0 && tokens.every(isPunctuationToken);

type Drawing = Omit<SyntaxStructureProps, 'text' | 'chunks'>;
type ChunkProps = Drawing & { chunk: SyntaxChunk };

const textOfMarks = ({ tokens }: SyntaxChunk): string => tokens.map(({ word }) => word).join('');

/**
 * A chunk without tokens is drawn as a single word made of its whole text, with no label, phonetic
 * or meaning.
 */
const wordsOf = ({ tokens, text }: SyntaxChunk): readonly StructToken[] =>
  tokens.length ? tokens : [{ word: text, pos: '', phonetic: '', translation: '' }];

/** Punctuation that has no room beside its block is added to the last word. */
function marksOfWideBlock([block, ...marks]: readonly SyntaxChunk[], { look, font }: Drawing): string {
  // Nothing moves if the group has no punctuation, or starts with it and so has no word to carry
  // it.
  if (!block || !marks.length || isMarks(block)) return '';
  const text = marks.map(textOfMarks).join('');
  const words = wordsOf(block).map((word) => columnWidth(word, look, font));
  // Everything in the row before the punctuation. With words of 270, paddings of 10 and a column
  // gap of 8, that is 298; in a width of 304, a comma 8 wide makes 306 and joins the last word,
  // while one 5 wide makes 303 and stays outside.
  const taken = estimateInlineRowWidth(words, look.wordGap) + 2 * look.paddingHorizontal + look.columnGap;
  return taken + wordWidth(text, font.fontFamily ?? '') * look.word.size > look.width ? text : '';
}

/**
 * Rounded line height of the label plus 6 for Badge's vertical padding (2 + 2) and border (1 + 1).
 * A size of 12 gives 16 + 6 = 22 at a letter scale of 1. Only the line height grows with the
 * scale. A size of 0 gives 0, without the 6.
 */
const badgeHeight = ({ badgeSize }: SyntaxLook): number => badgeSize && Math.round(badgeSize * 1.3) * letterScale() + 6;

/**
 * Shared by Word and Marks, so that punctuation outside a block has the same text box as the words
 * in it. Later entries win: the font can replace the weight, the handwriting style can replace the
 * line height, and the colour comes last.
 */
const wordStyle = ({ word: { size, lineHeight } }: SyntaxLook, font: TextStyle, color: string): TextStyle[] => [
  { fontSize: size, lineHeight, fontWeight: '500', textAlign: 'center' },
  font,
  getHandwritingTextLineBoxStyle(font, size) ?? {},
  { color },
];

/** Punctuation between two blocks, at the same height as their words. */
function Marks({ chunk, look, font }: ChunkProps) {
  const { word } = useAnswerColors();
  const { phonetic, badgeGap, paddingVertical } = look;
  // Room for the phonetic line that the words have and punctuation lacks. The margin below adds up
  // the same parts as a word in a one-row block: badge, gap, padding, phonetic. Blocks that wrap
  // are spaced differently, but they never have Marks beside them: when the words alone overflow,
  // marksOfWideBlock has already taken the punctuation in.
  const aboveWord = phonetic ? phonetic.lineHeight * letterScale() + phonetic.gap : 0;
  return (
    <Label
      style={[
        ...wordStyle(look, font, word),
        { marginTop: badgeHeight(look) + badgeGap + paddingVertical + aboveWord },
      ]}
    >
      {textOfMarks(chunk)}
    </Label>
  );
}

/** Left and right padding of a part-of-speech label, together. */
const BADGE_SIDES = 10;

/** Meanings of up to this many characters get their full width, even if the word above is narrower. */
const SHORT_MEANING = 5;

/**
 * Greatest width of a meaning, before letterScale. With meanings of size 12 it is at least 5 * 12
 * = 60, or more if the word and its label are estimated wider. Used both to estimate the column
 * and to cap the drawn text, which must agree.
 */
const meaningRoom = (word: string, label: string, { word: { size }, badgeSize, meaning }: SyntaxLook): number =>
  Math.max(estimateTokenColumnWidth(word, label, size, badgeSize), SHORT_MEANING * (meaning?.size ?? 0));

/**
 * Width of a word's column: the widest of word, phonetic, meaning and badge. A hidden line counts
 * as 0. Meanings are counted at one font size per character and capped by meaningRoom: 8
 * characters of size 12 would need 96, but count as 60 if that is the room. The phonetic can be
 * counted by characters because it is drawn in the monospaced font.
 */
function columnWidth({ word, pos, phonetic, translation }: StructToken, look: SyntaxLook, font: TextStyle): number {
  const label = normalizePOSLabel(pos);
  const meaning = translation.length * (look.meaning?.size ?? 0);
  const widest = Math.max(
    wordWidth(word, font.fontFamily ?? '') * look.word.size,
    phonetic.length * (look.phonetic?.size ?? 0) * MONOSPACE_WIDTH,
    Math.min(meaning, meaningRoom(word, label, look)),
    label.length * look.badgeSize + BADGE_SIDES,
  );
  return widest * letterScale();
}

type BlockProps = ChunkProps & { /** Punctuation after its last word. */ marks: string };

/**
 * Draws a block in one of two ways. If its words fit in one row, the coloured ground starts below
 * the badges, which stand above it. If they wrap, a ground that skipped only the first row's
 * badges would look broken, so it covers the full height and the badges of each row lie on it.
 */
function Block({ chunk, marks, look, font, onWordPress }: BlockProps) {
  const { dark } = useAppTheme();
  const role = normalizeRoleLabel(chunk.role);
  const colors = resolveRolePalette(role, dark);
  const words = wordsOf(chunk);
  const widths = words.map((word) => columnWidth(word, look, font));
  // Has to use the same widths and word gap as marksOfWideBlock, or the two could disagree about
  // whether the row is full.
  const isWrapping = estimateInlineRowWidth(widths, look.wordGap) > look.width - 2 * look.paddingHorizontal;
  // Where the ground starts in a one-row block: badges 22 high with a gap of 4 put it at 26. The
  // words start paddingVertical further down, through the badgeGap given to Word.
  const top = badgeHeight(look) + look.badgeGap;
  return (
    <View style={styles.chunk}>
      <View
        style={[
          styles.block,
          isWrapping && styles.wrapping,
          {
            columnGap: look.wordGap,
            rowGap: look.paddingVertical,
            paddingHorizontal: look.paddingHorizontal,
            paddingTop: isWrapping ? look.paddingVertical : 0,
            paddingBottom: look.paddingVertical + look.border,
          },
        ]}
      >
        <View
          style={[
            styles.ground,
            { top: isWrapping ? 0 : top, borderRadius: look.radius, borderBottomWidth: look.border },
            { backgroundColor: colors.bg, borderColor: colors.text },
          ]}
        >
          <TopLine color={colors.text} inset={look.paddingHorizontal} />
        </View>
        {words.map((token, position) => (
          <Word
            key={position}
            token={token}
            marks={position === words.length - 1 ? marks : ''}
            look={look}
            font={font}
            color={colors.text}
            badgeGap={isWrapping ? 4 : look.badgeGap + look.paddingVertical}
            onPress={onWordPress}
          />
        ))}
      </View>
      {role ? (
        <Label
          style={[
            styles.label,
            {
              fontSize: look.role.size,
              lineHeight: look.role.lineHeight,
              marginTop: look.role.gap,
              color: colors.text,
            },
          ]}
        >
          {role}
        </Label>
      ) : null}
    </View>
  );
}

/**
 * One stop for each colour in TopLine, so both lists must keep the same length. The line fades in
 * over the first 12 % of its width, is solid up to 90 % and fades out at the end.
 */
const LINE_STOPS = [0, 0.12, 0.52, 0.9, 1] as const;

function TopLine({ color, inset }: { color: string; inset: number }) {
  const { dark } = useAppTheme();
  const ink = dark ? color : BLOCK_EDGE;
  // The same ink with no opacity, so that the ends fade without passing through another colour.
  const clear = withSentenceViewAlpha(ink, 0);
  return (
    <LinearGradient
      colors={[clear, ink, ink, ink, clear]}
      locations={LINE_STOPS}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0 }}
      style={[styles.topLine, { left: inset, right: inset, opacity: dark ? 0.56 : 0.2 }]}
    />
  );
}

type WordProps = {
  token: StructToken;
  marks: string;
  look: SyntaxLook;
  font: TextStyle;
  color: string;
  /**
   * Space below the badge. Block passes a fixed 4 when it wraps; otherwise the space also spans
   * the ground's top padding.
   */
  badgeGap: number;
  onPress?: (word: TappedWord) => void;
};

/**
 * A badge above a pressable column of phonetic, word and meaning. The badge's slot keeps its
 * height when the word has no label, and a missing phonetic leaves a blank line, because both lie
 * above the word and would otherwise shift it against its neighbours. A missing meaning lies below
 * and is simply left out. The badge is hidden from screen readers, since the button's label
 * already names the part of speech.
 */
function Word({ token, marks, look, font, color, badgeGap, onPress }: WordProps) {
  const { word, pos, phonetic, translation } = token;
  const { dark } = useAppTheme();
  const label = normalizePOSLabel(pos);
  // Style of the small lines: the block's own colour, which the callers fade in the dark theme
  // only.
  const hint = ({ size, lineHeight }: Line, alpha: number): TextStyle => ({
    fontSize: size,
    lineHeight,
    color: withSentenceViewAlpha(color, alpha),
  });
  return (
    <View style={styles.word}>
      <View aria-hidden style={[styles.badgeSlot, { height: badgeHeight(look), marginBottom: badgeGap }]}>
        {label ? <Badge label={label} size={look.badgeSize} /> : null}
      </View>
      <Pressable
        role="button"
        aria-label={[word, translation, label].filter(Boolean).join('，')}
        disabled={!onPress}
        hitSlop={4}
        onPress={() => onPress?.({ word, phonetic, translation, posName: label, posAbbr: label })}
        style={({ pressed }) => [styles.word, pressed && styles.pressed]}
      >
        {look.phonetic ? (
          <Label
            numberOfLines={1}
            style={[
              styles.label,
              styles.phonetic,
              hint(look.phonetic, dark ? 0.78 : 1),
              { marginBottom: look.phonetic.gap },
            ]}
          >
            {phonetic || '\u00A0'}
          </Label>
        ) : null}
        <Label style={wordStyle(look, font, color)}>{keepHyphenated(word + marks)}</Label>
        {look.meaning && translation ? (
          <Label
            numberOfLines={1}
            style={[
              styles.label,
              hint(look.meaning, dark ? 0.82 : 1),
              { marginTop: look.meaning.gap, maxWidth: meaningRoom(word, label, look) * letterScale() },
            ]}
          >
            {translation}
          </Label>
        ) : null}
      </Pressable>
    </View>
  );
}

/**
 * The line height must stay the rounded 1.3 that badgeHeight uses, or the label no longer fits its
 * slot.
 */
function Badge({ label, size }: { label: string; size: number }) {
  const { dark } = useAppTheme();
  const { bg, text } = resolvePOSPalette(label, dark);
  return (
    <View style={[styles.badge, { borderColor: bg, backgroundColor: withSentenceViewAlpha(bg, 0.3) }]}>
      <Label style={[styles.label, { fontSize: size, lineHeight: Math.round(size * 1.3), color: text }]}>{label}</Label>
    </View>
  );
}

/**
 * The ground is positioned absolutely and drawn before the words, so it lies behind them without
 * taking part in the row. Its hidden overflow clips the top line at the rounded corners.
 */
const styles = StyleSheet.create({
  sentence: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-start',
    justifyContent: 'center',
    alignSelf: 'center',
  },
  group: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', maxWidth: '100%' },
  chunk: { alignItems: 'center', maxWidth: '100%' },
  block: { flexDirection: 'row', justifyContent: 'center', minWidth: 32, maxWidth: '100%' },
  wrapping: { flexWrap: 'wrap' },
  ground: { position: 'absolute', left: 0, right: 0, bottom: 0, overflow: 'hidden' },
  topLine: { position: 'absolute', top: 0, height: 1 },
  word: { alignItems: 'center' },
  pressed: { opacity: 0.62, transform: [{ scale: 0.965 }] },
  badgeSlot: { justifyContent: 'flex-end' },
  badge: {
    alignItems: 'center',
    minWidth: 28,
    paddingHorizontal: 4,
    paddingVertical: 2,
    borderWidth: 1,
    borderRadius: 4,
  },
  label: { fontWeight: '400', textAlign: 'center' },
  phonetic: { fontFamily: MONOSPACE },
});
