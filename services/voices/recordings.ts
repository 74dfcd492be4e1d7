import { createHash } from 'node:crypto';
import { glob, mkdir, readFile, rename, rm, stat, writeFile } from 'node:fs/promises';
import { availableParallelism } from 'node:os';
import { dirname, join } from 'node:path';
import { SOUND_EDITION } from '../../src/app/values/soundEdition.ts';
import { loadOnce } from '../loadOnce.ts';
import { type Caller, openWorkerPool } from '../workerPool.ts';
import { loadFlite } from './flite.ts';
import { textWish, type TextWish, type Wish } from './speech.ts';

/**
 * A few letters that change with the spoken text. They are part of a recording's address, because a device never asks
 * again for an address that is in its cache.
 */
export const markOf = (said: string): string => createHash('sha256').update(said).digest('hex').slice(0, 6);

/** Removes the letters that `markOf` has added to a recording's address: "12_0a1b2c.mp3" becomes "12.mp3". */
export const withoutMark = (path: string): string => path.replace(/(?<=\/s?\d+)_[0-9a-f]{6}(?=\.mp3$)/, '');

/** Less than the app's own timeout of 10 s, so that the app still receives the error. The longest text takes 1 s. */
const TASK_TIMEOUT_MS = 8000;
/** Each worker takes 50 MB. One processor core stays free for everything else. */
const MOST_WORKERS = Math.max(1, Math.min(3, availableParallelism() - 1));

/**
 * How many requests from one network address may wait. A class shares one address, and 60 pupils may open a lesson at
 * once.
 */
const MOST_WAITING = 200;

/**
 * Texts with more letters than this, phonetics included, have a worker of their own. The limit is at some 25 words,
 * more than a lesson's sentence has.
 */
const LONG_SSML = 1000;
/**
 * In a word without a phonetic, each letter counts as this many, because the voice may spell the word out: "w" takes as
 * long as a whole word.
 */
const UNKNOWN_LETTER = 15;

const isLong = ({ ssml }: TextWish) =>
  ssml.length + UNKNOWN_LETTER * ssml.replace(/<phoneme[^<]*<\/phoneme>|<[^>]*>/g, '').length > LONG_SSML;

/** Room for 50,000 words and sentences. */
const KEPT_BYTES = 500_000_000;

/**
 * The names of our recordings, such as "ab/ab12….mp3", and of recordings that are still being written. Other files in
 * the folder are never deleted.
 */
const GIVEN_NAME = /^([\da-f]{2})[\\/]\1[\da-f]{62}\.mp[34](\.\d+)?$/;

export type Recordings = {
  /**
   * Returns a recording as MP3, a film as MP4. It's stored on the disk, unless it contains a learner's own words
   * (`isOwn`).
   */
  get(wish: Wish, caller?: Caller, isOwn?: boolean): Promise<Uint8Array>;
  /** Loads the voices, so that the first learner doesn't wait for them. */
  warmUp(): Promise<void>;
  close(): void;
};

/** Makes recordings, and stores them in `folder`. Without one, they are made anew after each start. */
export function openRecordings(folder?: string, mostBytes = KEPT_BYTES): Recordings {
  let newBytes = 0;
  const makeRoomHere = () => {
    newBytes = 0;
    if (folder) void makeRoom(folder, mostBytes).catch(() => {}); // what can't be removed is in nobody's way
  };
  makeRoomHere();
  const prepare = loadOnce(loadFlite);
  const openSpeakers = (mostWorkers: number, file = './voices/worker.ts') =>
    openWorkerPool<Wish, Uint8Array>(file, {
      mostWorkers,
      mostWaiting: MOST_WAITING,
      timeoutMs: TASK_TIMEOUT_MS,
      prepare,
    });
  const english = openSpeakers(MOST_WORKERS);
  // The Chinese voice takes half a second to load and 100 MB, so there is only one worker for it.
  const chinese = openSpeakers(1);
  const films = openSpeakers(1, './films/worker.ts');
  // Long texts have a worker of their own: recordings need no sign-in, and 150 long texts of one caller would keep a
  // whole school waiting for single words.
  const long = openSpeakers(1);
  const speakersOf = { chinese, film: films, text: english, syllables: english, silence: english };
  const speak = (wish: Wish, caller?: Caller) =>
    (wish.kind === 'text' && isLong(wish) ? long : speakersOf[wish.kind]).run(wish, caller);
  /**
   * Recordings in progress, by name. Several callers may wait for the same one, which is cancelled once all have
   * disconnected.
   */
  const underway = new Map<string, { recording: Promise<Uint8Array>; callers: number; hangUp(): void }>();

  async function make(wish: Wish, file: string | false | undefined, caller: Caller): Promise<Uint8Array> {
    const recording = await speak(wish, caller);
    // If the disk is full, the recording is still played.
    if (file) await keep(file, recording).catch(() => {});
    newBytes += recording.length;
    if (newBytes > mostBytes / 10) makeRoomHere();
    return recording;
  }

  function begin(wish: Wish, name: string, file: string | false | undefined, id: string) {
    const end = new AbortController();
    const recording = make(wish, file, { id, signal: end.signal }).finally(() => underway.delete(name));
    const begun = { recording, callers: 0, hangUp: () => end.abort() };
    underway.set(name, begun);
    return begun;
  }

  return {
    async get(wish, { id, signal } = { id: '' }, isOwn = false) {
      const name = createHash('sha256')
        .update(JSON.stringify([SOUND_EDITION, wish]))
        .digest('hex');
      const file =
        folder && !isOwn && join(folder, name.slice(0, 2), `${name}.${wish.kind === 'film' ? 'mp4' : 'mp3'}`);
      const kept = file && (await readFile(file).catch(() => undefined));
      if (kept && kept.length) return kept;
      const found = underway.get(name) ?? begin(wish, name, file, id);
      found.callers += 1;
      const hangUp = () => --found.callers || found.hangUp();
      if (signal?.aborted) hangUp();
      else signal?.addEventListener('abort', hangUp, { once: true });
      return found.recording;
    },
    async warmUp() {
      await Promise.all([
        speak({ kind: 'chinese', text: '好' }),
        speak(textWish('aria', [{ text: 'hi', phonetic: 'haɪ' }])),
      ]);
    },
    close() {
      for (const speakers of [english, long, chinese, films]) speakers.close();
    },
  };
}

/** Writes a recording under another name and then renames it, so that nobody reads a half-written file. */
async function keep(file: string, recording: Uint8Array): Promise<void> {
  await mkdir(dirname(file), { recursive: true });
  const draft = `${file}.${process.pid}`;
  await writeFile(draft, recording);
  await rename(draft, file);
}

/** Deletes the oldest recordings over the limit. If somebody asks for one again, it's made anew. */
export async function makeRoom(folder: string, mostBytes: number): Promise<void> {
  const files: { path: string; size: number; mtimeMs: number }[] = [];
  // One file at a time: thousands at once would keep everybody else from the disk.
  for await (const name of glob('*/*', { cwd: folder })) {
    if (!GIVEN_NAME.test(name)) continue;
    const path = join(folder, name);
    const file = await stat(path).catch(() => undefined); // a draft may have got its final name meanwhile
    if (file) files.push({ path, size: file.size, mtimeMs: file.mtimeMs });
  }
  let kept = 0;
  for (const { path, size } of files.sort((one, other) => other.mtimeMs - one.mtimeMs)) {
    kept += size;
    if (kept > mostBytes) await rm(path, { force: true });
  }
}
