/*
 * Draws one word of the sentence view as a column: phonetic, a button with the word, meaning, part
 * of speech. Font sizes come in as props, and the word and phonetic are shrunk here if they would
 * be wider than `maxWidth`. The heights of the lower slots are shared with `notesHeight`, by which
 * the page knows how much of its end is blank. Pressing the button shrinks it slightly until it is
 * released.
 */
import { useState } from 'react';
import { Animated, Easing, Pressable, type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { readableOn } from '@/app/theme/contrast';
import { useNativeDriver } from '@/platform/animation';
import { letterScale } from '@/platform/letterScale';
import { estimateTextWidth } from '@/text/fontFit';
import { isHandwritingWordFontStyle } from '@/text/handwriting';
import { MONOSPACE, MONOSPACE_WIDTH } from '@/text/lessonStyles/base';
import { roundHalfUp } from '@/text/rounding';
import { type resolveSentenceViewPalette, withSentenceViewAlpha } from '@/text/colors';
import type { WordRow } from './wordRows';

type WordBlockProps = Omit<WordRow, 'posAbbr'> & {
  theme: ReturnType<typeof resolveSentenceViewPalette>;
  wordFontSize: number;
  wordFontFamilyStyle?: TextStyle;
  translationTitleFontSize: number;
  posFontSize: number;
  phoneticFontSize: number;
  maxWidth: number;
  onPress: () => void;
};

/**
 * Taken off the available width on both sides when the word's size is computed, so the style must
 * use the same value.
 */
const WORD_PADDING = 16;
/** Padding and border on each side of the phonetic. */
const PHONETIC_SIDE = 9;
/**
 * This gap and `POS` are used by the styles and by `notesHeight`. If a style stops using them, the
 * page misjudges how much is hidden below.
 */
const MEANING_GAP = 18;
const POS = { gap: 6, height: 30 };

/**
 * The line is 1.3 times the font size but at least 20: size 20 gives 26, while size 14 gives 18
 * and is raised to 20.
 */
const meaningLineOf = (size: number): number => Math.max(20, roundHalfUp(size * 1.3));
const meaningHeight = (size: number): number =>
  Math.max(28, meaningLineOf(size) + Math.max(6, roundHalfUp(size * 0.2)));

/** The height of a word's meaning and part of speech, even if they are missing. */
export const notesHeight = (meaningSize: number): number =>
  MEANING_GAP + meaningHeight(meaningSize) + POS.gap + POS.height;

/** One word of a sentence, with its phonetic above and its meaning below. */
export function WordBlock(props: WordBlockProps) {
  const { word, phonetic, translation, posName, color, theme, wordFontFamilyStyle, maxWidth, onPress } = props;
  const { translationTitleFontSize: meaningSize, posFontSize, phoneticFontSize } = props;
  // The scale goes on the wrapper around the button and the press handlers on the button itself,
  // hence the split.
  const { style: pressedStyle, ...press } = useHoverAnim({ pressScale: 0.97 });
  // Word and part of speech are written in this ink, derived from the word's color and the
  // background; the bar and the border use the color itself.
  const ink = readableOn(theme.wordBg, color);
  // Words and phonetics that are wider than the screen get a smaller font size.
  const roomBeside = (padding: number) => (maxWidth - 2 * padding) / letterScale();
  // The factor is capped at 1, so a short word isn't enlarged. With a `maxWidth` of 328 and a
  // letter scale of 1 there is room for 296: a word estimated at 400 wide in size 40 gets 40 * 296
  // / 400 = 29.6.
  const widest = estimateTextWidth(word, props.wordFontSize);
  const wordSize = props.wordFontSize * Math.min(1, roomBeside(WORD_PADDING) / widest);
  // Lessons may give the phonetic with or without slashes; a leading one is taken to mean that
  // both are there.
  const sound = phonetic.startsWith('/') ? phonetic : `/${phonetic}/`;
  // In a monospace font the width is characters times size times a constant, so dividing the room
  // by the other two gives the largest size that fits. An empty phonetic becomes "//", so the
  // divisor isn't zero.
  const soundSize = Math.min(phoneticFontSize, roomBeside(PHONETIC_SIDE) / (sound.length * MONOSPACE_WIDTH));
  // The slots above and below the button stay when they are empty, so that words in one line of
  // the sentence remain level. Meaning and part of speech are hidden from screen readers because
  // the button's label already contains them.
  return (
    <View style={[styles.block, { maxWidth }]}>
      <View aria-hidden style={styles.phoneticSlot}>
        {phonetic ? (
          <View style={[styles.phonetic, { backgroundColor: theme.phoneticBg, borderColor: theme.phoneticBorder }]}>
            <Label numberOfLines={1} style={{ fontFamily: MONOSPACE, fontSize: soundSize, color: theme.phoneticText }}>
              {sound}
            </Label>
          </View>
        ) : null}
      </View>
      <Animated.View style={pressedStyle}>
        <Pressable
          role="button"
          aria-label={[word, translation, posName].filter(Boolean).join('，')}
          onPress={onPress}
          {...press}
          style={[styles.word, { backgroundColor: theme.wordBg }]}
        >
          <Label
            numberOfLines={1}
            style={[styles.wordText, lineOf(wordFontFamilyStyle, wordSize), wordFontFamilyStyle, { color: ink }]}
          >
            {word}
          </Label>
          <View style={[styles.bar, { backgroundColor: color }]} />
        </Pressable>
      </Animated.View>
      <View aria-hidden style={[styles.meaning, { minHeight: meaningHeight(meaningSize) }]}>
        <Label
          numberOfLines={meaningSize >= 36 ? 3 : 2}
          style={[
            styles.meaningText,
            { fontSize: meaningSize, lineHeight: meaningLineOf(meaningSize), color: theme.translation },
          ]}
        >
          {translation}
        </Label>
      </View>
      <View aria-hidden style={styles.posSlot}>
        {posName ? (
          <View
            style={[
              styles.pos,
              {
                borderColor: withSentenceViewAlpha(color, theme.posBorderA),
                backgroundColor: withSentenceViewAlpha(color, theme.posBgA),
              },
            ]}
          >
            <Label style={[styles.posText, { fontSize: posFontSize, color: ink }]}>{posName}</Label>
          </View>
        ) : null}
      </View>
    </View>
  );
}

/** The handwriting font is much taller than its line: without padding it would be cut off. */
const lineOf = (font: TextStyle | undefined, fontSize: number): StyleProp<TextStyle> =>
  isHandwritingWordFontStyle(font)
    ? {
        fontSize,
        lineHeight: roundHalfUp(fontSize * 1.45),
        paddingTop: Math.max(2, roundHalfUp(fontSize * 0.06)),
        paddingBottom: Math.max(3, roundHalfUp(fontSize * 0.12)),
      }
    : { fontSize, lineHeight: roundHalfUp(fontSize * 1.25) };

/**
 * Starts fast and slows down towards the end.
 */
const CURVE = Easing.bezier(0.23, 1, 0.32, 1);

function useHoverAnim({ pressScale = 1 } = {}) {
  // Created once and kept in state, so that a render during the animation doesn't reset the scale.
  const [scale] = useState(() => new Animated.Value(1));
  // Returns a handler for later. Starting an animation on the same value stops the running one, so
  // a quick release turns back from the scale reached so far.
  const moveTo = (toValue: number) => () =>
    Animated.timing(scale, { toValue, duration: 150, easing: CURVE, useNativeDriver }).start();
  return { style: { transform: [{ scale }] }, onPressIn: moveTo(pressScale), onPressOut: moveTo(1) };
}

const styles = StyleSheet.create({
  block: { alignItems: 'center', minWidth: 80 },
  phoneticSlot: { height: 32, marginBottom: 8, justifyContent: 'flex-end', pointerEvents: 'none' },
  phonetic: { paddingHorizontal: PHONETIC_SIDE - 1, borderWidth: 1, borderRadius: 8 },
  word: {
    minWidth: 108,
    paddingHorizontal: WORD_PADDING,
    paddingTop: 8,
    paddingBottom: 14,
    alignItems: 'center',
    borderRadius: 14,
    overflow: 'hidden',
  },
  wordText: { fontWeight: '800' },
  bar: { position: 'absolute', bottom: 0, left: 0, right: 0, height: 7, opacity: 0.6 },
  meaning: { marginTop: MEANING_GAP, justifyContent: 'center' },
  meaningText: { fontWeight: '700', textAlign: 'center' },
  posSlot: { minHeight: POS.height, marginTop: POS.gap, justifyContent: 'center' },
  pos: { paddingHorizontal: 12, paddingVertical: 2, borderWidth: 1, borderRadius: 999 },
  posText: { fontWeight: '800', letterSpacing: 1.6 },
});
