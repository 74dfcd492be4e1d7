import { createHash } from 'node:crypto';
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { openSpeakers } from './speakers.ts';
import { textWish, type Wish } from './speech.ts';

/** Counts up when the same wish is to sound another way. */
const EDITION = 1;

export type Recordings = {
  /** The wish as MP3, a film as MP4: made once, then kept on the disk. */
  get(wish: Wish): Promise<Uint8Array>;
  /** Spares the first learner the wait until the voices are loaded. */
  warmUp(): Promise<void>;
  close(): Promise<void>;
};

/** Without a folder everything is spoken anew after the next start. */
export function openRecordings(folder?: string): Recordings {
  const english = openSpeakers();
  // It takes half a second to load and 100 MB, so one thread speaks all Chinese.
  const chinese = openSpeakers({ mostWorkers: 1 });
  const films = openSpeakers({ workerFile: new URL('../films/worker.ts', import.meta.url), mostWorkers: 1 });
  const speakersOf = { chinese, film: films, text: english, syllables: english, silence: english };
  const speak = (wish: Wish) => speakersOf[wish.kind].speak(wish);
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
    async close() {
      await Promise.all([english.close(), chinese.close(), films.close()]);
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
