import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { AppState } from 'react-native';
import { env } from '@/app/config/env';
import { SOUND_EDITION } from '@/app/values/soundEdition';
import { type AudioFiles, audioFiles } from '@/platform/audioFiles';

const DOWNLOAD_TIMEOUT_MS = 10_000;
/** Before the one retry, when the services were too busy to speak a word in time. */
const BUSY_PAUSE_MS = 1000;
/** The longest recordings, whole texts, have 2 MB. */
const MAX_BYTES = 8_000_000;
/** Some 10 MB of words: what a learner has heard lately sounds without a network too. */
const MAX_FILES = 600;

/** Recordings by their address on the media host, as files of the device. */
export type SoundFiles = {
  /** A local address, which stays until it is released; null when there is none to be had. Never rejects. */
  hold(address: string): Promise<string | null>;
  release(address: string): void;
  /** Downloads it for later. False when a retry may help; true also for a recording that the services don't have. */
  fetch(address: string): Promise<boolean>;
  /** For a file that turns out to be broken: the next one who asks gets a new one. */
  discard(address: string): Promise<void>;
};

type Ports = { store?: AudioFiles; mediaHost?: string; maxFiles?: number };

/** Files of other kinds lie in the same folder: recordings of the learner. */
const IS_OURS = /^[0-9a-f]{64}\./;

/** Neither the device nor its browser asks again for what they have kept, but for another address. */
const withEdition = (address: string): string => `${address}${address.includes('?') ? '&' : '?'}v=${SOUND_EDITION}`;

export function soundFileName(address: string): string {
  const extension = /\.(mp3|m4a|aac|wav|ogg)$/.exec(address.split('?', 1)[0]!.toLowerCase());
  return bytesToHex(sha256(utf8ToBytes(withEdition(address)))) + (extension?.[0] ?? '.mp3');
}

/** A Wi-Fi that wants a sign-in answers every request with its own page. */
function isPage(type: string | null, bytes: Uint8Array): boolean {
  return /^(text|application\/(json|xhtml|xml))/i.test(type ?? '') || bytes[0] === '<'.charCodeAt(0);
}

/** The services have answered, and there's nothing to be played. */
class NoSound extends Error {}

/** HTTP statuses after which a retry may help. */
const BUSY = [502, 503, 504];

async function download(address: string, isAgain = false): Promise<Uint8Array<ArrayBuffer>> {
  const limit = new AbortController();
  const timer = setTimeout(() => limit.abort(new Error('audio preload timed out')), DOWNLOAD_TIMEOUT_MS);
  try {
    const response = await fetch(address, {
      headers: { Accept: 'audio/mpeg,audio/*,*/*' },
      signal: limit.signal,
    });
    // No retry with the screen off: a phone's timers stand still, and the pause wouldn't end.
    if (response.status === 503 && !isAgain && AppState.currentState !== 'background') {
      await new Promise((resolve) => setTimeout(resolve, BUSY_PAUSE_MS));
      return await download(address, true);
    }
    if (!response.ok) {
      const Failure = BUSY.includes(response.status) ? Error : NoSound;
      throw new Failure(`audio preload failed with HTTP ${response.status}`);
    }
    if (Number(response.headers.get('content-length')) > MAX_BYTES) throw new NoSound('audio file is too large');
    const bytes = new Uint8Array(await response.arrayBuffer());
    if (!bytes.length) throw new NoSound('downloaded audio file is empty');
    if (bytes.length > MAX_BYTES) throw new NoSound('audio file is too large');
    if (isPage(response.headers.get('content-type'), bytes)) throw new Error('a page in place of an audio file');
    return bytes;
  } finally {
    clearTimeout(timer);
  }
}

export function createSoundFiles({
  store = audioFiles,
  mediaHost = env.MEDIA_BASE_URL,
  maxFiles = MAX_FILES,
}: Ports = {}): SoundFiles {
  const loading = new Map<string, Promise<string>>();
  const holds = new Map<string, number>();
  /** Names, the one unused longest first; read once, then kept up to date. */
  let order: Promise<Set<string>> | undefined;

  async function noteUse(name: string): Promise<void> {
    order ??= store
      .names((other) => IS_OURS.test(other))
      .then(
        (names) => new Set(names),
        (error) => {
          order = undefined; // read again next time, or files of earlier days would never be removed
          throw error;
        },
      );
    const names = await order;
    names.delete(name);
    names.add(name);
    for (const oldest of names) {
      if (names.size <= maxFiles) break;
      if (holds.has(oldest) || oldest === name) continue;
      names.delete(oldest);
      await store.remove(oldest).catch(() => {});
    }
  }

  async function load(address: string, name: string): Promise<string> {
    const file = (await store.find(name)) ?? (await store.keep(name, await download(withEdition(address))));
    noteUse(name).catch(() => {});
    return file;
  }

  function share(address: string, name: string): Promise<string> {
    const file = loading.get(name) ?? load(address, name).finally(() => loading.delete(name));
    loading.set(name, file);
    return file;
  }

  return {
    async hold(address) {
      if (store.isOwn(address)) return address;
      if (!address.startsWith(`${mediaHost}/`)) return null;
      const name = soundFileName(address);
      holds.set(name, (holds.get(name) ?? 0) + 1);
      return share(address, name).catch((error) => {
        console.warn('[LessonAudio] 音频准备失败:', String(error));
        return null;
      });
    },
    release(address) {
      const name = soundFileName(address);
      const left = (holds.get(name) ?? 0) - 1;
      if (left > 0) holds.set(name, left);
      else holds.delete(name);
    },
    async fetch(address) {
      if (!address.startsWith(`${mediaHost}/`)) return true; // there is nothing to download
      return share(address, soundFileName(address)).then(
        () => true,
        (error) => error instanceof NoSound,
      );
    },
    discard: (address) =>
      store.isOwn(address) ? Promise.resolve() : store.remove(soundFileName(address)).catch(() => {}),
  };
}

/** One for the whole app: players share their files. */
export const soundFiles: SoundFiles = createSoundFiles();
