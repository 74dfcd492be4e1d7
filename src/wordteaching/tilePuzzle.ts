import type { Due, Turn } from '@/study/machine';

// State machine of a puzzle in which the learner puts the parts of a word in order.

/** How long a wrong row stays before all its tiles return. */
export const WRONG_ROW_MS = 520;

export type PuzzleEvent =
  { type: 'placed'; tile: number } | { type: 'taken'; slot: number } | { type: 'confirmed' } | { type: 'cleared' };

export type PuzzleEffect = 'right' | 'wrong';

export type TilePuzzle = {
  /** The word's parts in the right order: `parts[i]` belongs in slot i. */
  parts: readonly string[];
  tiles: readonly string[];
  /** For each slot the index of its tile; null while it's empty. */
  slots: readonly (number | null)[];
  /** If true, a full row is judged at once; if false, the learner has to confirm it first. */
  judgesFullRow: boolean;
  isWrong: boolean;
  /** The last attempt was wrong, and the learner hasn't placed a tile since. */
  isMissed: boolean;
  isSolved: boolean;
  due: Due<PuzzleEvent> | null;
};

/** Moves the first part to the end, so that the order is never the right one. */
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

/** The first empty slot, which the next tile goes into; -1 if all are full. */
export const openSlot = ({ slots }: TilePuzzle): number => slots.indexOf(null);

/** The slot whose sound is played as a hint, or -1. */
export const promptedSlot = (puzzle: TilePuzzle): number => (puzzle.isWrong || puzzle.isSolved ? -1 : openSlot(puzzle));

const isFull = (puzzle: TilePuzzle) => openSlot(puzzle) < 0;

/** Compares texts, since two equal parts of a word can swap places. */
const isInOrder = ({ slots, parts, tiles }: TilePuzzle) =>
  slots.every((tile, slot) => tile !== null && tiles[tile] === parts[slot]);

function judge(puzzle: TilePuzzle, { now, effects }: Turn<PuzzleEffect>): TilePuzzle {
  if (!isFull(puzzle)) return puzzle;
  if (isInOrder(puzzle)) {
    if (puzzle.isSolved) return puzzle; // a tile was taken out and put back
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
      // A confirmed right answer is final: the word is being played.
      if (puzzle.slots[event.slot] == null || (puzzle.isSolved && !puzzle.judgesFullRow)) return puzzle;
      return putInto(puzzle, event.slot, null);
    case 'confirmed':
      return judge(puzzle, turn);
  }
}

export const getPracticePartWidth = (text: string): number => Math.min(150, Math.max(78, text.length * 17 + 28));
