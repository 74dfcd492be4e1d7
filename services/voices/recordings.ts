import { createHash } from 'node:crypto';
import { glob, mkdir, readFile, rename, rm, stat, writeFile } from 'node:fs/promises';
import { availableParallelism } from 'node:os';
import { dirname, join } from 'node:path';
import { SOUND_EDITION } from '../../src/app/values/soundEdition.ts';
import { giveToFolderOwner } from '../folderOwner.ts';
import { loadOnce } from '../loadOnce.ts';
import { type Caller, openWorkerPool } from '../workerPool.ts';
import { loadFlite } from './flite.ts';
import { textWish, type TextWish, type Wish } from './speech.ts';

/** Gives a recording another address when its text changes, since devices cache recordings for ever. Covers, too. */
export const markOf = (content: string | Uint8Array): string =>
  createHash('sha256').update(content).digest('hex').slice(0, 6);

/** Removes what `markOf` has added to an address: "12_0a1b2c.mp3" becomes "12.mp3". */
export const withoutMark = (path: string): string => path.replace(/(?<=\/s?\d+)_[0-9a-f]{6}(?=\.mp3$)/, '');

/** Less than the app's own timeout of 10 s, so that the app still receives the error. */
const TASK_TIMEOUT_MS = 8000;
/** Each worker takes 50 MB. */
const MOST_WORKERS = Math.max(1, Math.min(3, availableParallelism() - 1));

/** High, since a whole class can share one network address. */
const MOST_WAITING_PER_ADDRESS = 200;

/** Longer texts are synthesised by a worker of their own, so that learners don't wait behind them. */
const LONG_SSML = 1000;
const WEIGHT_OF_UNKNOWN_LETTER = 15;

const isLong = ({ ssml }: TextWish) =>
  ssml.length + WEIGHT_OF_UNKNOWN_LETTER * ssml.replace(/<phoneme[^<]*<\/phoneme>|<[^>]*>/g, '').length > LONG_SSML;

/** Room for 50,000 words and sentences. */
const KEPT_BYTES = 500_000_000;

/** Only files with such names are deleted, so that somebody's own files are safe. */
const RECORDING_NAME = /^([\da-f]{2})[\\/]\1[\da-f]{62}\.mp[34](\.\d+)?$/;

export type Recordings = {
  /** Recordings with a learner's own words are private, and never stored. */
  get(wish: Wish, caller?: Caller, isPrivate?: boolean): Promise<Uint8Array>;
  warmUp(): Promise<void>;
  close(): void;
};

/** Without a `folder`, no recording is stored. */
export function openRecordings(folder?: string, mostBytes = KEPT_BYTES): Recordings {
  let newBytes = 0;
  const deleteOldestHere = () => {
    newBytes = 0;
    if (folder) void deleteOldest(folder, mostBytes).catch(() => {}); // a file that stays does no harm
  };
  deleteOldestHere();
  const prepare = loadOnce(loadFlite);
  const openSpeakers = (mostWorkers: number, file = './voices/worker.ts') =>
    openWorkerPool<Wish, Uint8Array>(file, {
      mostWorkers,
      mostWaiting: MOST_WAITING_PER_ADDRESS,
      timeoutMs: TASK_TIMEOUT_MS,
      prepare,
    });
  const english = openSpeakers(MOST_WORKERS);
  // Only one worker, since the Chinese voice takes 100 MB.
  const chinese = openSpeakers(1);
  const films = openSpeakers(1, './films/worker.ts');
  // Long texts have a worker of their own, so that single words never wait for them.
  const long = openSpeakers(1);
  const speakersOf = { chinese, film: films, text: english, syllables: english, silence: english };
  const speak = (wish: Wish, caller?: Caller) =>
    (wish.kind === 'text' && isLong(wish) ? long : speakersOf[wish.kind]).run(wish, caller);
  /** Recordings in progress. Each is cancelled once all of its callers have disconnected. */
  const underway = new Map<string, { recording: Promise<Uint8Array>; callers: number; hangUp(): void }>();

  async function make(wish: Wish, file: string | false | undefined, caller: Caller): Promise<Uint8Array> {
    const recording = await speak(wish, caller);
    if (file) await keep(file, recording).catch(() => {}); // the disk can be full
    newBytes += recording.length;
    if (newBytes > mostBytes / 10) deleteOldestHere();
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
    async get(wish, { id, signal } = { id: '' }, isPrivate = false) {
      const name = createHash('sha256')
        .update(JSON.stringify([SOUND_EDITION, wish]))
        .digest('hex');
      const file =
        folder && !isPrivate && join(folder, name.slice(0, 2), `${name}.${wish.kind === 'film' ? 'mp4' : 'mp3'}`);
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

/** Renames the file only once it's complete, so that nobody reads half a recording. */
async function keep(file: string, recording: Uint8Array): Promise<void> {
  const created = await mkdir(dirname(file), { recursive: true });
  if (created) for (const folder of [created, dirname(file)]) giveToFolderOwner(folder);
  const draft = `${file}.${process.pid}`;
  await writeFile(draft, recording);
  await rename(draft, file);
}

async function deleteOldest(folder: string, mostBytes: number): Promise<void> {
  const files: { path: string; size: number; mtimeMs: number }[] = [];
  // One file at a time: thousands at once would keep everybody else from the disk.
  for await (const name of glob('*/*', { cwd: folder })) {
    if (!RECORDING_NAME.test(name)) continue;
    const path = join(folder, name);
    const file = await stat(path).catch(() => undefined); // renamed or deleted meanwhile
    if (file) files.push({ path, size: file.size, mtimeMs: file.mtimeMs });
  }
  let kept = 0;
  for (const { path, size } of files.sort((one, other) => other.mtimeMs - one.mtimeMs)) {
    kept += size;
    if (kept > mostBytes) await rm(path, { force: true });
  }
}
