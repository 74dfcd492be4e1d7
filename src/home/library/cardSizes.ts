import { clamp } from '@/app/values/values';

const WIDTH = 507;
const HEIGHT = 240;

const LEAST_TEXT_WIDTH = 24;

const finite = (value: unknown): number | undefined => (Number.isFinite(value) ? (value as number) : undefined);

export function cardSizes(givenWidth: unknown, givenHeight: unknown, textScale?: unknown) {
  const width = finite(givenWidth) ?? WIDTH;
  const height = finite(givenHeight) ?? HEIGHT;
  const scale = clamp(finite(textScale) ?? width / WIDTH, 0.64, 1);
  const scaled = (size: number, least = 0) => Math.max(least, Math.round(size * scale));

  const margin = scaled(12, 8);
  const coverHeight = Math.max(92, Math.round(height - 24));
  const coverWidth = Math.max(68, Math.round(coverHeight * 0.72));
  return {
    width,
    height,
    margin,
    /** Between the cover and the texts. */
    gap: margin,
    cover: { width: coverWidth, height: coverHeight },
    titleTop: scaled(12),
    descriptionTop: scaled(6, 4),
    // The minimum font sizes keep texts readable on a phone's small cards.
    title: { fontSize: scaled(16, 14), lineHeight: scaled(24, 18) },
    small: { fontSize: scaled(14, 12), lineHeight: scaled(20, 16) },
    columnHeight: height - 2 * margin - 2,
    /** A card hardly wider than its cover shows no texts. */
    hasTexts: width - 2 * margin - 2 - coverWidth - margin >= LEAST_TEXT_WIDTH,
  };
}

export type CardSizes = ReturnType<typeof cardSizes>;

/** Whether two lines of description fit between a title of this height and the line with the number of learners. */
export const fitsDescription = (sizes: CardSizes, titleHeight: number): boolean =>
  sizes.titleTop + titleHeight + sizes.descriptionTop + 3 * sizes.small.lineHeight <= sizes.columnHeight;

/** Reads a number of learners, which some catalogues write as "1,234人". */
export function learnerNumber(count: unknown): number | null {
  if (typeof count === 'string') {
    const digits = count.replace(/\D/g, '');
    return digits ? Number(digits) : null;
  }
  return finite(count) ?? null;
}
