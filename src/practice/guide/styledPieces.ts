export type StyledPiece = { text: string; style: 'normal' | 'highlight' | 'modifier' };

/** Each highlighted word gets an underline of its own, so that a phrase can wrap between its words. */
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
