import { isUtf8 } from 'node:buffer';
import { hash } from 'node:crypto';
import { createGunzip, gunzipSync, gzipSync } from 'node:zlib';
import { Refusal } from './refusal.ts';
import { canBeStored, parseJson } from './values.ts';

// A learner's collections are stored as devices send them: packed with gzip, which takes a tenth of the room.

/** The text of a collection. A hundred questions a day leave up to 6 MB a year. */
export const LARGEST_COLLECTION_BYTES = 128 * 1024 * 1024;
/** Against texts that take far more memory than others. Twenty years of that leave half as many entries and objects. */
export const MOST_IN_LIST = { entries: 150_000, objects: 400_000, values: 4_000_000 };

export const TOO_LARGE = '学习数据太多，云端无法保存；数据仍在设备上，请联系客服';
export const UNREADABLE = '上传的学习数据无法识别，请重新同步';

/** With Node's default chunks of 16 kB, long texts would be slow. */
const CHUNKS = { chunkSize: 1024 * 1024 };

export const isPacked = (body: Uint8Array): boolean => body[0] === 0x1f && body[1] === 0x8b; // no text begins like this

const bufferOf = (body: Uint8Array): Buffer => Buffer.from(body.buffer, body.byteOffset, body.length);

/** In bytes. Gzip writes it at the end; `checkPacked` makes sure that it's true. */
export const textLength = (body: Uint8Array): number =>
  isPacked(body) ? bufferOf(body).readUInt32LE(body.length - 4) : body.length;

export function unpack(body: Uint8Array): Buffer {
  // With room for all, gzip doesn't join many pieces, which would take twice the memory.
  return isPacked(body) ? gunzipSync(body, { chunkSize: textLength(body) + 64 }) : bufferOf(body);
}

/** Against zip bombs: counts the text's bytes, and keeps none of them in memory. */
export async function checkPacked(body: Buffer): Promise<void> {
  const text = createGunzip(CHUNKS);
  text.end(body);
  let length = 0;
  try {
    for await (const piece of text) {
      length += (piece as Buffer).length;
      if (length > LARGEST_COLLECTION_BYTES) break;
    }
  } catch {
    throw new Refusal(UNREADABLE, 400);
  }
  if (length > LARGEST_COLLECTION_BYTES) throw new Refusal(TOO_LARGE, 413);
  if (!isPacked(body) || length !== textLength(body)) throw new Refusal(UNREADABLE, 400);
}

// ---- Lists, each within an object: {"books":[…]}

const END = ']}';
const beginOf = (field: string): string => `{${JSON.stringify(field)}:[`;

const [QUOTE, BACKSLASH, COMMA, LIST, OBJECT, LIST_END, OBJECT_END] = Buffer.from('"\\,[{]}');

/** Splits a list at its commas. If it isn't valid JSON, one of its entries isn't either. */
function* entriesIn(text: Buffer): Generator<Buffer> {
  let [depth, begin] = [0, 0];
  const left = { ...MOST_IN_LIST };
  for (let at = 0; at < text.length; at++) {
    const sign = text[at];
    if (sign === QUOTE) {
      for (at++; at < text.length && text[at] !== QUOTE; at++) if (text[at] === BACKSLASH) at++;
    } else if (sign === LIST_END || sign === OBJECT_END) depth--;
    else if (sign === LIST || sign === OBJECT || sign === COMMA) {
      left.values--;
      if (sign === OBJECT) left.objects--;
      if (sign !== COMMA) depth++;
      else if (!depth) {
        left.entries--;
        yield text.subarray(begin, at);
        begin = at + 1;
      }
      if (Math.min(left.entries, left.objects, left.values) < 0) throw new Refusal(TOO_LARGE, 413);
    }
  }
  if (text.length) yield text.subarray(begin);
}

/** The list alone, as JSON. */
export const listIn = (body: Uint8Array, field: string): Buffer => unpack(body).subarray(beginOf(field).length - 1, -1);

/** Entries that several copies have in common, by a hash of their text: each takes memory once. */
export type KnownEntries = Map<string, unknown>;

/** Reads entry by entry, since parsing the whole text would take far more memory. */
export function* readList(body: Uint8Array, field: string, known?: KnownEntries): Generator<unknown> {
  const text = unpack(body);
  const [begin, end] = [beginOf(field), text.length - END.length];
  if (text.toString('utf8', 0, begin.length) !== begin || text.toString('utf8', end) !== END || !isUtf8(text))
    throw new Refusal(UNREADABLE);
  for (const entry of entriesIn(text.subarray(begin.length, end))) {
    const name = known && hash('sha1', entry);
    let value = name && known.get(name);
    if (value === undefined) {
      value = parseJson(entry.toString());
      if (value === undefined || !canBeStored(value)) throw new Refusal(UNREADABLE);
      if (name) known.set(name, value);
    }
    yield value;
  }
}

const ENTRIES_PER_PIECE = 500;

/** Refuses what `readList` couldn't read: two copies can be small enough, and the list that joins them too large. */
export function packList(list: readonly unknown[], field: string): Buffer {
  const pieces = [Buffer.from(beginOf(field))];
  let length = 0;
  for (let from = 0; from < list.length; from += ENTRIES_PER_PIECE) {
    const piece = Buffer.from(JSON.stringify(list.slice(from, from + ENTRIES_PER_PIECE)));
    length += piece.length;
    if (length > LARGEST_COLLECTION_BYTES) throw new Refusal(TOO_LARGE, 413);
    if (from) piece.write(',');
    pieces.push(piece.subarray(from ? 0 : 1, -1));
  }
  const text = Buffer.concat([...pieces, Buffer.from(END)]);
  for (const _ of entriesIn(text.subarray(pieces[0]!.length, -END.length))); // counts the values
  return gzipSync(text, CHUNKS);
}
