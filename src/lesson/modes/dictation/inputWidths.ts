import { clamp } from '@/app/values/values';
import { estimateDictationInputTextWidth } from '@/text/fontFit';
import { roundHalfUp } from '@/text/rounding';
import { wordWidth } from '@/text/wordWidth';

const ENDS_WITH_MARK = /[.,;:!?)]$/;

/** [most letters, width]: few different widths, so that a field doesn't reveal how long its word is. */
const STEPS = [
  [1, 24],
  [2, 30],
  [4, 40],
  [6, 52],
  [8, 64],
  [11, 78],
  [14, 92],
] as const;

function getBucketedInputWidth(length: number, size: number, floor = 56): number {
  const step = STEPS.find(([letters]) => length <= letters)?.[1] ?? 92 + (length - 14) * 7;
  return Math.max(floor, roundHalfUp(size * 1.05), roundHalfUp(step * clamp(size / 26, 1, 1.12)));
}

type Word = {
  expected: string;
  size: number;
  /** Left and right padding added up. */
  padding: number;
  floor?: number;
};

/** Padding, least width and greatest width, each the larger of [points, share of the font size]. */
const ONE_LETTER = {
  narrow: [
    [2, 0.05],
    [16, 0.72],
    [22, 0.9],
  ],
  capital: [
    [4, 0.1],
    [24, 1.1],
    [36, 1.02],
  ],
  plain: [
    [3, 0.07],
    [18, 0.98],
    [28, 1.15],
  ],
} as const;

function kindOfLetter(letter: string): keyof typeof ONE_LETTER {
  if (/^[iIl1!|.,;:'"`]$/.test(letter)) return 'narrow';
  return /^[A-Z]$/.test(letter) ? 'capital' : 'plain';
}

const SHORT_WORDS = [
  [2, 24, 1.25],
  [3, 30, 1.55],
  [4, 34, 1.85],
] as const;

/** Width of a field that holds the whole word, the caret and one more letter. */
function getInputWidth({ expected, size, padding, floor = 56 }: Word): number {
  const atLeast = (least: number, share: number) => Math.max(least, roundHalfUp(size * share));
  const within = (least: number, share: number, most: number) => clamp(roundHalfUp(size * share), least, most);
  const { length } = expected;
  if (length <= 1) {
    const [pad, low, high] = ONE_LETTER[kindOfLetter(expected)].map(([least, share]) => atLeast(least, share));
    const width = estimateDictationInputTextWidth(expected || ' ', size) + pad!;
    return Math.max(floor, Math.min(high!, Math.max(low!, width)) + padding);
  }

  const text = estimateDictationInputTextWidth(expected, size);
  const hasMark = ENDS_WITH_MARK.test(expected);
  const reserve = length >= 7 || /[A-Z]/.test(expected) ? atLeast(8, 0.28) : 0;
  const short = SHORT_WORDS.find(([letters]) => length <= letters);
  if (short) {
    const [, least, share] = short;
    const pad = hasMark ? atLeast(7, 0.22) + atLeast(4, 0.14) : atLeast(4, 0.12) + atLeast(2, 0.08);
    return Math.max(atLeast(least, share), text + pad + reserve) + padding;
  }
  const isLong = length >= 8;
  const pad = hasMark ? within(8, 0.22, 14) : isLong ? within(10, 0.28, 18) : within(3, 0.1, 7);
  const longPad = isLong ? within(6, 0.18, 14) : 0;
  const caretPad = hasMark || isLong ? within(6, 0.22, 14) : within(2, 0.08, 6);
  return Math.max(getBucketedInputWidth(length, size, floor), text + pad + longPad + caretPad + reserve) + padding;
}

type Field = Omit<Word, 'floor'> & { least: number; fontFamily: string };

/** The field has room for the correct word from the start, so that typing doesn't move the other words. */
export function fieldWidthOf({ least, fontFamily, ...word }: Field): (typed: string) => number {
  const { expected, size, padding } = word;
  const caretRoom = Math.max(8, roundHalfUp(size * 0.18));
  const drawn = (text: string) => Math.ceil(wordWidth(text, fontFamily) * size) + padding + caretRoom;
  const right = Math.max(getInputWidth({ ...word, floor: least }), drawn(expected));
  // Cached, because each typed letter asks all fields for their width.
  let known = { typed: '', width: right };
  return (typed) => {
    if (known.typed !== typed) known = { typed, width: Math.max(right, drawn(typed)) };
    return known.width;
  };
}
