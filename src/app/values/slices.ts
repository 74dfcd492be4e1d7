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

/** So many characters are read at one go. */
const PIECE_CHARACTERS = 32_000;

/** A list, or a record with a few plain members before its first list. */
const UP_TO_LIST = /^\s*(?:\{[^[\]{}\\]*?"(\w+)"\s*:\s*)?\[/;

/** A copy: the engine remembers the text that was searched last, and of a slice it would keep the whole. */
const beginningOf = (text: string): string => text.slice(0, 1000).split('').join('');

/** Gives and throws what JSON.parse does. A long list is read in slices, on its own or as the `data` of a reply. */
export async function parseInSlices(text: string): Promise<unknown> {
  const [head, member] = (text.length > PIECE_CHARACTERS && UP_TO_LIST.exec(beginningOf(text))) || [];
  if (!head) return JSON.parse(text);

  const pieces: unknown[][] = [];
  let rest = '';
  await forEachInChunks(piecesOfList(text, head.length), ([from, to]) => {
    const entries: unknown[] = JSON.parse(`[${text.slice(from, to)}]`);
    if (!entries.length && (pieces.length || text[to] === ',')) throw new SyntaxError(`nothing at position ${from}`);
    pieces.push(entries);
    rest = text.slice(to);
  });
  const around = JSON.parse(head + rest);
  return member ? { ...around, [member]: pieces.flat() } : pieces.flat();
}

/** Whole entries of the list that begins at `start`, from one comma to another; the last piece ends with the list. */
function* piecesOfList(text: string, start: number): Generator<[from: number, to: number]> {
  for (let from = start, to = start; from === start || text[to] === ','; from = to + 1) {
    to = endOfPiece(text, from);
    yield [from, to];
  }
}

function endOfPiece(text: string, from: number): number {
  let depth = 0;
  for (let at = from; at < text.length; at++) {
    const sign = text[at];
    if (sign === '"') at = endOfString(text, at);
    else if (sign === '{' || sign === '[') depth += 1;
    else if (sign === '}' || sign === ']') depth -= 1;
    if (depth < 0 || (sign === ',' && !depth && at - from >= PIECE_CHARACTERS)) return at;
  }
  return text.length;
}

function endOfString(text: string, opening: number): number {
  let at = opening + 1;
  while (at < text.length && text[at] !== '"') at += text[at] === '\\' ? 2 : 1;
  return at;
}
