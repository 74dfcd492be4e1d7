import { nextTurn } from '@/platform/idle';

// Long work is done in slices, so that a slow phone can draw frames in between.

const SLICE_MS = 4;

/** Calls `work` for each entry, with pauses in which the app can draw frames. */
export async function forEachInChunks<Entry>(entries: Iterable<Entry>, work: (entry: Entry) => void): Promise<void> {
  let since = performance.now();
  for (const entry of entries) {
    work(entry);
    if (performance.now() - since < SLICE_MS) continue;
    await nextTurn();
    since = performance.now();
  }
}

const SAMPLES_PER_PIECE = 4000;

/** `work` gets a range, since a call for each sample would take far longer. */
export const forEachPiece = (length: number, work: (from: number, to: number) => void): Promise<void> =>
  forEachInChunks(Array(Math.ceil(length / SAMPLES_PER_PIECE)).keys(), (piece) =>
    work(piece * SAMPLES_PER_PIECE, Math.min(length, (piece + 1) * SAMPLES_PER_PIECE)),
  );

const CHARACTERS_PER_PIECE = 32_000;

const JSON_UP_TO_FIRST_ENTRY = /^(\s*(?:\{[^[\]{}\\]*?"(\w+)"\s*:\s*)?\[)(\s*(?:\{\s*"\w+"|["[{]))/;

/** The usual beginning of an entry in a JSON list of records. */
const ANY_RECORD = ',{"';

/** A real copy: a mere `slice` would keep the whole text in memory. */
const beginningOf = (text: string): string => text.slice(0, 1000).split('').join('');

/** Like `JSON.parse`, but the app can draw frames while a long list is parsed. */
export async function parseInSlices(text: string): Promise<unknown> {
  const [, head, member, opening] =
    (text.length > CHARACTERS_PER_PIECE && JSON_UP_TO_FIRST_ENTRY.exec(beginningOf(text))) || [];
  const cut = [`,${opening}`, ANY_RECORD].find((sign) => text.includes(sign, CHARACTERS_PER_PIECE));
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

const MISSES_BEFORE_LONGER_PIECES = 5;

/** Yields null if a piece ends inside an entry, and so isn't valid JSON. */
function* piecesOfList(text: string, start: number, cut: string) {
  let from = start;
  let length = CHARACTERS_PER_PIECE;
  let misses = 0;
  for (let to = text.indexOf(cut, from + length); to > 0; to = text.indexOf(cut, Math.max(to + 1, from + length))) {
    const entries = parseEntries(text.slice(from, to));
    if (entries) {
      from = to + 1;
      length = CHARACTERS_PER_PIECE;
      misses = 0;
    } else {
      misses += 1;
      if (misses % MISSES_BEFORE_LONGER_PIECES === 0) length *= 2;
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
