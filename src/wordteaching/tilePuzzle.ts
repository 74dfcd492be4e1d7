import type { Due, Turn } from '@/study/machine';

// Pieces of a word that a learner puts into their order. Syllables and sounds are one puzzle; only when it's judged
// differs.

/** A wrong row shows for this long, then all pieces are back. */
export const WRONG_ROW_MS = 520;

export type PuzzleEvent =
  { type: 'placed'; tile: number } | { type: 'taken'; slot: number } | { type: 'confirmed' } | { type: 'cleared' };

export type PuzzleEffect = 'right' | 'wrong';

export type TilePuzzle = {
  /** Part i belongs into slot i. */
  parts: readonly string[];
  /** Each tile's text: the parts, but never in their order. */
  tiles: readonly string[];
  /** Which tile lies in each slot. */
  slots: readonly (number | null)[];
  /** Judged as soon as the row is full; else when the learner confirms it. */
  judgesFullRow: boolean;
  isWrong: boolean;
  /** The last row was wrong, and the next one hasn't begun. */
  isMissed: boolean;
  isSolved: boolean;
  due: Due<PuzzleEvent> | null;
};

/** The first part goes to the end. */
const shuffleParts = <Part>(parts: readonly Part[]): Part[] => [...parts.slice(1), ...parts.slice(0, 1)];

export const startPuzzle = (parts: readonly string[], judgesFullRow: boolean): TilePuzzle => ({
  parts,
  tiles: shuffleParts(parts),
  slots: parts.map(() => null),
  judgesFullRow,
  isWrong: false,
  isMissed: false,
  isSolved: false,
  due: null,
});

/** The slot that is filled next; -1 when none is open. */
export const openSlot = ({ slots }: TilePuzzle): number => slots.indexOf(null);

/** The slot whose piece is said by itself; -1 when nobody has to hear one. */
export const promptedSlot = (puzzle: TilePuzzle): number => (puzzle.isWrong || puzzle.isSolved ? -1 : openSlot(puzzle));

const isFull = (puzzle: TilePuzzle) => openSlot(puzzle) < 0;

/** By their texts: tiles that read alike may take each other's place. */
const isInOrder = ({ slots, parts, tiles }: TilePuzzle) =>
  slots.every((tile, slot) => tile !== null && tiles[tile] === parts[slot]);

function judge(puzzle: TilePuzzle, { now, effects }: Turn<PuzzleEffect>): TilePuzzle {
  if (!isFull(puzzle)) return puzzle;
  if (isInOrder(puzzle)) {
    if (puzzle.isSolved) return puzzle; // a piece was taken out and put back
    effects.push('right');
    return { ...puzzle, isSolved: true };
  }
  effects.push('wrong');
  const due = { at: now + WRONG_ROW_MS, event: { type: 'cleared' } } as const;
  return { ...puzzle, isWrong: true, isMissed: true, isSolved: false, due };
}

const putInto = (puzzle: TilePuzzle, slot: number, tile: number | null): TilePuzzle => ({
  ...puzzle,
  slots: puzzle.slots.with(slot, tile),
});

export function stepPuzzle(puzzle: TilePuzzle, event: PuzzleEvent, turn: Turn<PuzzleEffect>): TilePuzzle {
  if (event.type === 'cleared') return { ...startPuzzle(puzzle.parts, puzzle.judgesFullRow), isMissed: true };
  if (puzzle.isWrong) return puzzle;
  switch (event.type) {
    case 'placed': {
      const slot = openSlot(puzzle);
      if (slot < 0 || puzzle.slots.includes(event.tile)) return puzzle;
      const placed = { ...putInto(puzzle, slot, event.tile), isMissed: false };
      return puzzle.judgesFullRow ? judge(placed, turn) : placed;
    }
    case 'taken':
      // A row that was confirmed and found right stays: its word is being said.
      if (puzzle.slots[event.slot] == null || (puzzle.isSolved && !puzzle.judgesFullRow)) return puzzle;
      return putInto(puzzle, event.slot, null);
    case 'confirmed':
      return judge(puzzle, turn);
  }
}

/** Wide enough for the text in large letters. */
export const getPracticePartWidth = (text: string): number => Math.min(150, Math.max(78, text.length * 17 + 28));
