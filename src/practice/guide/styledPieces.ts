export type StyledPiece = { text: string; style: 'normal' | 'highlight' | 'modifier' };

/** Splits a highlighted phrase into words with an underline each, so that the phrase can wrap. */
export const expandSegments = (pieces: readonly StyledPiece[]): StyledPiece[] =>
  pieces.flatMap((piece) => {
    if (piece.style !== 'highlight' || !piece.text.includes(' ')) return [piece];
    return piece.text
      .split(' ')
      .flatMap((word, place): StyledPiece[] => [
        ...(place ? [{ text: ' ', style: 'normal' } as const] : []),
        ...(word ? [{ text: word, style: 'highlight' } as const] : []),
      ]);
  });
