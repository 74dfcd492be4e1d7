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
 * A few letters that change with what is said. They stand in the names of recordings, since a device that has kept one
 * never asks for it again.
 */
export const markOf = (said: string): string => createHash('sha256').update(said).digest('hex').slice(0, 6);

/** The address of a recording without the mark that stands behind its id. */
export const withoutMark = (path: string): string => path.replace(/(?<=\/s?\d+)_[0-9a-f]{6}(?=\.mp3$)/, '');

/** The longest text takes 1 s; the app waits 10 s for a recording. */
const TASK_TIMEOUT_MS = 8000;
/** A worker takes 50 MB. One core stays for everything else. */
const MOST_WORKERS = Math.max(1, Math.min(3, availableParallelism() - 1));

/** A class may be one caller: 60 pupils open a new lesson, and each hears another sentence first. */
const MOST_WAITING = 200;

/** In letters, phonetics included: some 25 words, more than a sentence of a lesson has. */
const LONG_SSML = 1000;
/** Counted for each letter of a word without phonetics: it may be spelt out, and "w" takes as long to say as a whole word. */
const UNKNOWN_LETTER = 15;

const isLong = ({ ssml }: TextWish) =>
  ssml.length + UNKNOWN_LETTER * ssml.replace(/<phoneme[^<]*<\/phoneme>|<[^>]*>/g, '').length > LONG_SSML;

/** Some 50,000 words and sentences. */
const KEPT_BYTES = 500_000_000;

/** "ab/ab12….mp3", or its draft. Whatever else lies in the folder is somebody's own. */
const GIVEN_NAME = /^([\da-f]{2})[\\/]\1[\da-f]{62}\.mp[34](\.\d+)?$/;

export type Recordings = {
  /** The wish as MP3, a film as MP4: made once, then kept on the disk unless it's somebody's own. */
  get(wish: Wish, caller?: Caller, isOwn?: boolean): Promise<Uint8Array>;
  /** Spares the first learner the wait until the voices are loaded. */
  warmUp(): Promise<void>;
  close(): void;
};

/** Without a folder everything is spoken anew after the next start. */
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
  // It takes half a second to load and 100 MB, so one thread speaks all Chinese.
  const chinese = openSpeakers(1);
  const films = openSpeakers(1, './films/worker.ts');
  // Nobody has to sign in for a sound, and a whole school may be one caller: 150 long texts kept it waiting for a word.
  const long = openSpeakers(1);
  const speakersOf = { chinese, film: films, text: english, syllables: english, silence: english };
  const speak = (wish: Wish, caller?: Caller) =>
    (wish.kind === 'text' && isLong(wish) ? long : speakersOf[wish.kind]).run(wish, caller);
  /** Several may wait for the same recording: it's given up when all of them have hung up. */
  const underway = new Map<string, { recording: Promise<Uint8Array>; callers: number; hangUp(): void }>();

  async function make(wish: Wish, file: string | false | undefined, caller: Caller): Promise<Uint8Array> {
    const recording = await speak(wish, caller);
    // A full disk is no reason to stay silent.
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

/** Under another name first: a file is there whole or not at all. */
async function keep(file: string, recording: Uint8Array): Promise<void> {
  await mkdir(dirname(file), { recursive: true });
  const draft = `${file}.${process.pid}`;
  await writeFile(draft, recording);
  await rename(draft, file);
}

/** The oldest recordings over the limit go. Whoever wants one of them again waits for a second. */
export async function makeRoom(folder: string, mostBytes: number): Promise<void> {
  const files: { path: string; size: number; mtimeMs: number }[] = [];
  // One after the other: thousands at once would keep everybody else from the disk.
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
