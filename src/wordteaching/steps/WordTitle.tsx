import { StyleSheet } from 'react-native';
import { Label } from '@/app/components/Label';
import { useWindow } from '@/app/screen/useWindow';
import { clamp } from '@/app/values/values';
import { usePalette } from '../colors';

const LARGEST = 38;
const SMALLEST = 14;
/** Of a bold letter, as a part of its size. */
const LETTER_WIDTH = 0.62;
/** The card's own edges, and how wide it gets. */
const EDGES = 116;
const WIDEST_STEP = 640;

/** So large that the letters stand in one row, with `between` points beside them. Browsers shrink no text by themselves. */
export function wordSize(letters: number, windowWidth: number, between = 0): number {
  const room = Math.min(windowWidth, WIDEST_STEP) - EDGES - between;
  return clamp(Math.floor(room / (letters * LETTER_WIDTH)), SMALLEST, LARGEST);
}

/** The word that is taught; a phrase goes on in the next row. */
export function WordTitle({ text }: { text: string }) {
  const { width } = useWindow();
  const longest = Math.max(...text.split(/\s+/).map((word) => word.length));
  return <Label style={[wordStyle, { color: usePalette().text, fontSize: wordSize(longest, width) }]}>{text}</Label>;
}

export const { word: wordStyle } = StyleSheet.create({
  word: { fontSize: LARGEST, lineHeight: 48, fontWeight: '800', textAlign: 'center' },
});
