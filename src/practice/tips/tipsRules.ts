// Sizes and labels of the buttons below a lesson's card.

export type TipsSizes = {
  button: number;
  icon: number;
  gap: number;
  textPadding: number;
  buttonMargin: number;
  separatorMargin: number;
  pillPadding: number;
};

/**
 * Must stay sorted by the first number, because the first row that fits is taken. `Infinity` in
 * the last row catches the widths above the other limits.
 */
const SIZE_CLASSES: readonly (readonly [below: number, sizes: TipsSizes])[] = [
  [420, { button: 32, icon: 17, gap: 1, textPadding: 6, buttonMargin: 0, separatorMargin: 0, pillPadding: 3 }],
  [580, { button: 34, icon: 18, gap: 2, textPadding: 8, buttonMargin: 0, separatorMargin: 1, pillPadding: 4 }],
  [760, { button: 38, icon: 18, gap: 3, textPadding: 10, buttonMargin: 0, separatorMargin: 2, pillPadding: 5 }],
  [Infinity, { button: 40, icon: 18, gap: 6, textPadding: 16, buttonMargin: 2, separatorMargin: 5, pillPadding: 6 }],
];

/**
 * The limits are exclusive: 419 gets buttons of 32, while 420 falls through to the next row and
 * gets 34.
 */
export const tipsSizes = (width: number): TipsSizes => SIZE_CLASSES.find(([below]) => width < below)![1];

/** In narrow windows, the buttons between "previous" and "next" are in two rows. */
export const isCompactTips = (width: number, isFromMemory: boolean): boolean => width < (isFromMemory ? 640 : 520);

export const TIPS_NO_WRAP_WIDTH = 420;

export type SubmitState = {
  isSentenceMode?: boolean;
  showSyntaxView?: boolean;
  sentenceLearningMode?: string;
  segmentNumerator?: number;
  segmentDenominator?: number;
};

export function submitLabel(state: SubmitState): { label: string; isHighlighted: boolean } {
  const { isSentenceMode, showSyntaxView, sentenceLearningMode } = state;
  if (!isSentenceMode) return { label: '提交答案', isHighlighted: false };
  // The syntax view takes precedence, even in progressive mode. A missing learning mode also ends
  // up here.
  if (showSyntaxView || sentenceLearningMode !== 'progressive') return { label: '整句', isHighlighted: true };
  const { segmentNumerator, segmentDenominator } = state;
  // Both numbers have to be present and not 0, or the place is left out. For 2 and 3 it is " 2/3",
  // with the space that separates it from the label.
  const place = segmentNumerator && segmentDenominator ? ` ${segmentNumerator}/${segmentDenominator}` : '';
  return { label: `分段练习${place}`, isHighlighted: true };
}

/** While a word is played, the icon changes between these. */
export const SOUND_FRAMES = ['volume-low', 'volume-medium', 'volume-high'] as const;
export const SOUND_FRAME_MS = 250;
/**
 * An index, not a count: 2 for the three frames.
 */
export const LAST_SOUND_FRAME = SOUND_FRAMES.length - 1;
