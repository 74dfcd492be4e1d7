import { StyleSheet } from 'react-native';
import { Label } from '@/app/components/Label';
import { useWindow } from '@/app/screen/useWindow';
import { clamp } from '@/app/values/values';
import { usePalette } from '../colors';

const LARGEST = 38;
const SMALLEST = 14;
/** Average width of a bold letter, as a share of the font size. */
const LETTER_WIDTH = 0.62;
/** Padding and margins beside the word, in points. */
const EDGES = 116;
const WIDEST_STEP = 640;

/** The font size at which a word with this many letters fits in one row. */
export function wordSize(letters: number, windowWidth: number, dotsWidth = 0): number {
  const room = Math.min(windowWidth, WIDEST_STEP) - EDGES - dotsWidth;
  return clamp(Math.floor(room / (letters * LETTER_WIDTH)), SMALLEST, LARGEST);
}

/** The word being taught; phrases wrap between their words. */
export function WordTitle({ text }: { text: string }) {
  const { width } = useWindow();
  const longest = Math.max(...text.split(/\s+/).map((word) => word.length));
  return <Label style={[wordStyle, { color: usePalette().text, fontSize: wordSize(longest, width) }]}>{text}</Label>;
}

export const { word: wordStyle } = StyleSheet.create({
  word: { fontSize: LARGEST, lineHeight: 48, fontWeight: '800', textAlign: 'center' },
});
