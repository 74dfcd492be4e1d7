/**
 * Works out rounded places for a card's panel, cover and name from the card's width and height
 * alone.
 */
const { max, round } = Math;

const finite = (value: unknown, otherwise: number): number => (Number.isFinite(value) ? (value as number) : otherwise);

/** Where the parts of a word book's card lie. */
export function wordBookSizes(givenWidth?: unknown, givenHeight?: unknown) {
  const width = finite(givenWidth, 200);
  const height = finite(givenHeight, 274);
  const inMiddle = (itsWidth: number) => ({
    left: round((width - itsWidth) / 2),
    top: round(0.3 * height),
    width: itsWidth,
    height: round(0.5 * height),
  });
  // At the default height of 274 this gives 11, with a line height of 14; very low cards stop at
  // 5.
  const fontSize = max(5, round(0.04 * height));
  return {
    width,
    height,
    panel: inMiddle(round(0.8 * width)),
    cover: inMiddle(round(0.75 * round(0.5 * height))),
    name: { bottom: round(0.05 * height), fontSize, lineHeight: round(1.3 * fontSize) },
  };
}
