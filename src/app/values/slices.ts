import { nextTurn } from '@/platform/idle';

// Processing two years of a learner's data would freeze a cheap phone, so it is done in short slices, and the app can
// draw between them.

/** Long work is interrupted after this time in ms, so that a slow phone can draw the next frame. */
const SLICE_MS = 4;

/** Calls `work` for each entry, in slices. Entries may come from a generator, whose work is sliced too. */
export async function forEachInChunks<Entry>(entries: Iterable<Entry>, work: (entry: Entry) => void): Promise<void> {
  let since = performance.now();
  for (const entry of entries) {
    work(entry);
    if (performance.now() - since < SLICE_MS) continue;
    await nextTurn();
    since = performance.now();
  }
}

/** How many sound samples are processed before the time is checked. */
const PIECE_SAMPLES = 4000;

/**
 * Processes sound samples in slices. `work` gets the range of each piece, since iterating over single samples takes a
 * phone several times as long.
 */
export const forEachPiece = (length: number, work: (from: number, to: number) => void): Promise<void> =>
  forEachInChunks(Array(Math.ceil(length / PIECE_SAMPLES)).keys(), (piece) =>
    work(piece * PIECE_SAMPLES, Math.min(length, (piece + 1) * PIECE_SAMPLES)),
  );

/** How many characters are parsed at once. */
const PIECE_CHARACTERS = 32_000;

/**
 * Finds the first list in a JSON text. The groups are the text up to the list's "[", the name of the field that has the
 * list, and the beginning of the list's first entry.
 */
const UP_TO_LIST = /^(\s*(?:\{[^[\]{}\\]*?"(\w+)"\s*:\s*)?\[)(\s*(?:\{\s*"\w+"|["[{]))/;

/**
 * A long JSON list is cut where an entry begins with the same field as the first entry. If there is no such place, the
 * list is cut where any object begins.
 */
const ANY_RECORD = ',{"';

/**
 * Copies the text's beginning for a search with a regular expression. After a search in a mere `slice`, the JavaScript
 * engine would keep the whole text in memory.
 */
const beginningOf = (text: string): string => text.slice(0, 1000).split('').join('');

/**
 * Works like `JSON.parse`, but parses a long list in slices, so that the app can respond in between. `indexOf` finds
 * where to cut, since a loop over all characters is far slower on phones.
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

/**
 * If this many pieces of a list in a row ended within an entry, and so weren't valid JSON, the next pieces are twice as
 * long. Otherwise a very long entry would take too many tries.
 */
const MAX_MISSES = 5;

/**
 * Parses the list piece by piece, cutting before occurrences of `cut`. Yields null when a cut fell inside an entry, so
 * that the piece isn't valid JSON.
 */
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
