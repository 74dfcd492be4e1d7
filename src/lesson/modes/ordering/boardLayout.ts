import type { WordFontFamilyStyle } from '@/text/fonts';
import { roundHalfUp } from '@/text/rounding';
import { wordWidth } from '@/text/wordWidth';
import type { Rect } from './dropHint';
import type { WordChipItem } from './wordChips';

// Computes where each word is drawn: in its slot below, or in the sentence above.

const CHIP_GAP = 12;
const MAX_BOARD_WIDTH = 896;
/** The largest margin that the page has beside a card. */
const PAGE_PADDING = 20;
const LEAST_SENTENCE_HEIGHT = 132;
const LEAST_POOL_HEIGHT = 92;

/** If the board is too high, its words shrink to this size before the page scrolls. */
const LEAST_WORD_SIZE = 18;

const BORDER = 2;
/** Extra width for each word, as some devices draw a text a little wider than computed. */
const SPARE = 2;

/** Font size and line height are those that are drawn, in a browser that enlarges letters, too. */
export type ChipSize = { fontSize: number; lineHeight: number; padding: number; height: number; maxTextWidth: number };

type Board = {
  /** The words in the right order. */
  words: readonly WordChipItem[];
  /** The words in random order, as they are offered to the learner. */
  slots: readonly WordChipItem[];
  width: number;
  /** Available height; 0 until it's measured. */
  height: number;
  wordSize: number;
  font: WordFontFamilyStyle;
  /** Ids of the words that the learner has put into the sentence so far. */
  sentence: readonly string[];
};

type Flow = { rects: ReadonlyMap<string, Rect>; height: number };

/** Arranges words in centred rows, as a text wraps. */
function flow(chips: readonly { id: string; width: number }[], width: number, height: number): Flow {
  const rects = new Map<string, Rect>();
  const rows: { id: string; width: number }[][] = [];
  let taken = Infinity;
  for (const chip of chips) {
    taken += CHIP_GAP + chip.width;
    if (taken > width) {
      rows.push([]);
      taken = chip.width;
    }
    rows.at(-1)!.push(chip);
  }
  rows.forEach((row, line) => {
    const rowWidth = row.reduce((sum, chip) => sum + chip.width + CHIP_GAP, -CHIP_GAP);
    let left = roundHalfUp((width - rowWidth) / 2);
    for (const chip of row) {
      rects.set(chip.id, { left, top: line * (height + CHIP_GAP), width: chip.width, height });
      left += chip.width + CHIP_GAP;
    }
  });
  return { rects, height: Math.max(0, rows.length * (height + CHIP_GAP) - CHIP_GAP) };
}

function layOutAt(fontSize: number, { words, slots, width, height, font, sentence }: Board, isBoxShrunk = false) {
  const boardWidth = Math.min(width - 2 * PAGE_PADDING, MAX_BOARD_WIDTH);
  const isNarrow = boardWidth < 480;
  const boxPadding = (isNarrow ? 14 : 24) + BORDER;
  const innerWidth = boardWidth - 2 * boxPadding;
  const padding = Math.min(24, roundHalfUp(fontSize * 0.6));
  const lineHeight = roundHalfUp(fontSize * 1.28);
  const chipHeight = Math.max(44, lineHeight + 2 * Math.min(12, roundHalfUp(fontSize * 0.34)) + 2 * BORDER);
  const around = 2 * (padding + BORDER) + SPARE;
  const widthOf = (text: string) => Math.ceil(wordWidth(text, font.fontFamily) * fontSize) + around;
  const chips = slots.map(({ id, text }) => ({ id, width: Math.min(innerWidth, widthOf(text)) }));
  const widths = new Map(chips.map((chip) => [chip.id, chip.width]));
  const flowInBox = (ids: readonly string[]) =>
    flow(
      ids.map((id) => ({ id, width: widths.get(id)! })),
      innerWidth,
      chipHeight,
    );
  const wholeSentenceHeight = () => flowInBox(words.map(({ id }) => id)).height;
  const least = isBoxShrunk ? chipHeight : Math.max(LEAST_SENTENCE_HEIGHT, wholeSentenceHeight());
  const sentenceHeight = Math.max(least, flowInBox(sentence).height);
  const pool = flow(chips, boardWidth, chipHeight);
  const gap = height && height < 700 ? 20 : 36;
  const poolTop = sentenceHeight + 2 * boxPadding + gap;
  return {
    chip: { fontSize, lineHeight, padding, height: chipHeight, maxTextWidth: innerWidth - around },
    boardWidth,
    box: { left: 0, top: 0, width: boardWidth, height: sentenceHeight + 2 * boxPadding },
    /** A word that is dropped outside this area leaves the sentence. */
    dropZone: { left: boxPadding, top: boxPadding, width: innerWidth, height: sentenceHeight },
    pool: { left: 0, top: poolTop, width: boardWidth, height: Math.max(LEAST_POOL_HEIGHT, pool.height) },
    slots: shifted(pool.rects, 0, poolTop),
    height: poolTop + Math.max(LEAST_POOL_HEIGHT, pool.height),
    hasCutWord: slots.some(({ text }) => widthOf(text) > innerWidth),
    placesOf: (ids: readonly string[]) => shifted(flowInBox(ids).rects, boxPadding, boxPadding),
  };
}

const shifted = (rects: Flow['rects'], x: number, y: number): Flow['rects'] =>
  new Map([...rects].map(([id, rect]) => [id, { ...rect, left: rect.left + x, top: rect.top + y }]));

export type BoardLayout = ReturnType<typeof layOutAt>;

/** Uses the learner's word size, or the largest one with which the board fits without scrolling. */
export function layOutBoard(board: Board): BoardLayout {
  let size = Math.max(LEAST_WORD_SIZE, roundHalfUp(board.wordSize));
  let layout = layOutAt(size, board);
  while (size > LEAST_WORD_SIZE && (layout.hasCutWord || (board.height && layout.height > board.height))) {
    size -= 1;
    layout = layOutAt(size, board);
  }
  // Still too high: the sentence's box shrinks, to show the words to choose from.
  return board.height && layout.height > board.height ? layOutAt(size, board, true) : layout;
}
