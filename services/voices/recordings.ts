import { createHash } from 'node:crypto';
import { glob, mkdir, readFile, rename, rm, stat, writeFile } from 'node:fs/promises';
import { availableParallelism } from 'node:os';
import { dirname, join } from 'node:path';
import { openWorkerPool } from '../workerPool.ts';
import { loadFlite } from './flite.ts';
import { textWish, type Wish } from './speech.ts';

/** Counts up when the same wish is to sound another way. */
const EDITION = 1;

/** The longest text takes 1 s; the app waits 10 s for a recording. */
const TASK_TIMEOUT_MS = 8000;
/** Each takes 50 MB. One core stays for everything else. */
const MOST_WORKERS = Math.max(1, Math.min(3, availableParallelism() - 1));

/** Some 50,000 words and sentences. */
const KEPT_BYTES = 500_000_000;

export type Recordings = {
  /** The wish as MP3, a film as MP4: made once, then kept on the disk. */
  get(wish: Wish): Promise<Uint8Array>;
  /** Spares the first learner the wait until the voices are loaded. */
  warmUp(): Promise<void>;
  close(): void;
};

/** Without a folder everything is spoken anew after the next start. */
export function openRecordings(folder?: string): Recordings {
  if (folder) void makeRoom(folder).catch(() => {}); // what can't be removed is in nobody's way
  let program: Promise<WebAssembly.Module> | undefined;
  const openSpeakers = (mostWorkers: number, file = './voices/worker.ts') =>
    openWorkerPool<Wish, Uint8Array>(file, {
      mostWorkers,
      timeoutMs: TASK_TIMEOUT_MS,
      prepare: () => (program ??= loadFlite()),
    });
  const english = openSpeakers(MOST_WORKERS);
  // It takes half a second to load and 100 MB, so one thread speaks all Chinese.
  const chinese = openSpeakers(1);
  const films = openSpeakers(1, './films/worker.ts');
  const speakersOf = { chinese, film: films, text: english, syllables: english, silence: english };
  const speak = (wish: Wish) => speakersOf[wish.kind].run(wish);
  const underway = new Map<string, Promise<Uint8Array>>();

  async function find(wish: Wish, name: string): Promise<Uint8Array> {
    const file = folder && join(folder, name.slice(0, 2), `${name}.${wish.kind === 'film' ? 'mp4' : 'mp3'}`);
    const kept = file && (await readFile(file).catch(() => undefined));
    if (kept && kept.length) return kept;
    const recording = await speak(wish);
    // A full disk is no reason to stay silent.
    if (file) await keep(file, recording).catch(() => {});
    return recording;
  }

  return {
    get(wish) {
      const name = createHash('sha256')
        .update(JSON.stringify([EDITION, wish]))
        .digest('hex');
      const found = underway.get(name) ?? find(wish, name).finally(() => underway.delete(name));
      underway.set(name, found);
      return found;
    },
    async warmUp() {
      await Promise.all([
        speak({ kind: 'chinese', text: '好' }),
        speak(textWish('aria', [{ text: 'hi', phonetic: 'haɪ' }])),
      ]);
    },
    close() {
      for (const speakers of [english, chinese, films]) speakers.close();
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

/** At each start the oldest recordings over the limit go. Whoever wants one of them again waits for a second. */
async function makeRoom(folder: string): Promise<void> {
  const files = await Promise.all(
    (await Array.fromAsync(glob('*/*', { cwd: folder }))).map(async (name) => {
      const path = join(folder, name);
      const { size, mtimeMs } = await stat(path);
      return { path, size, mtimeMs };
    }),
  );
  let kept = 0;
  for (const { path, size } of files.sort((one, other) => other.mtimeMs - one.mtimeMs)) {
    kept += size;
    if (kept > KEPT_BYTES) await rm(path);
  }
}
