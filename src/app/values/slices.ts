import { nextTurn } from '@/platform/idle';

// Work on two years of a learner's data takes many frames of a cheap phone: it is done in slices that let them through.

/** Longest time at one go, on this device: a frame on a slow phone has room for it. */
const SLICE_MS = 4;

/** Does work with each entry. Entries that are made when they are asked for are made in slices too. */
export async function forEachInChunks<Entry>(entries: Iterable<Entry>, work: (entry: Entry) => void): Promise<void> {
  let since = performance.now();
  for (const entry of entries) {
    work(entry);
    if (performance.now() - since < SLICE_MS) continue;
    await nextTurn();
    since = performance.now();
  }
}

/** So many samples of sound are worked on between two looks at the clock. */
const PIECE_SAMPLES = 4000;

/** Does work with samples of sound, from one place to another: on a phone, an iterator over them takes several times as long. */
export const forEachPiece = (length: number, work: (from: number, to: number) => void): Promise<void> =>
  forEachInChunks(Array(Math.ceil(length / PIECE_SAMPLES)).keys(), (piece) =>
    work(piece * PIECE_SAMPLES, Math.min(length, (piece + 1) * PIECE_SAMPLES)),
  );

/** So many characters are read at one go. */
const PIECE_CHARACTERS = 32_000;

/** A list, or a record with a few plain members before its first list; and how the list's first entry begins. */
const UP_TO_LIST = /^(\s*(?:\{[^[\]{}\\]*?"(\w+)"\s*:\s*)?\[)(\s*(?:\{\s*"\w+"|["[{]))/;

/** How an entry begins that was made in another way than the first one. */
const ANY_RECORD = ',{"';

/** A copy: the engine remembers the text that was searched last, and of a slice it would keep the whole. */
const beginningOf = (text: string): string => text.slice(0, 1000).split('').join('');

/**
 * Gives and throws what JSON.parse does. A long list is read in slices, on its own or as the `data` of a reply. Script
 * looks at no letter: on a phone that took twice as long as all other work of a start.
 */
export async function parseInSlices(text: string): Promise<unknown> {
  const [, head, member, opening] = (text.length > PIECE_CHARACTERS && UP_TO_LIST.exec(beginningOf(text))) || [];
  const cut = [`,${opening}`, ANY_RECORD].find((sign) => text.includes(sign, PIECE_CHARACTERS));
  if (!head || !cut) return JSON.parse(text);

  const pieces: unknown[][] = [];
  let rest = head.length;
  await forEachInChunks(piecesOfList(text, rest, cut), (piece) => {
    if (!piece) return;
    pieces.push(piece.entries);
    rest = piece.end;
  });
  const around = JSON.parse(head + text.slice(rest));
  if (!member) return [...pieces, around].flat();
  return { ...around, [member]: [...pieces, around[member]].flat() };
}

/** After so many cuts in a row that fell into an entry, the next one is looked for twice as far on. */
const MAX_MISSES = 5;

/** Whole entries, up to the last of these cuts. Null: a cut fell into an entry, whose brackets or quotes are open then. */
function* piecesOfList(text: string, start: number, cut: string) {
  let from = start;
  let length = PIECE_CHARACTERS;
  let misses = 0;
  for (let to = text.indexOf(cut, from + length); to > 0; to = text.indexOf(cut, Math.max(to + 1, from + length))) {
    const entries = parseEntries(text.slice(from, to));
    if (entries) {
      from = to + 1;
      length = PIECE_CHARACTERS;
      misses = 0;
    } else {
      misses += 1;
      if (misses % MAX_MISSES === 0) length *= 2;
    }
    yield entries && { entries, end: from };
  }
}

function parseEntries(text: string): unknown[] | null {
  try {
    return JSON.parse(`[${text}]`);
  } catch {
    return null;
  }
}
