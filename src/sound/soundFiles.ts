import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { AppState } from 'react-native';
import { env } from '@/app/config/env';
import { SOUND_EDITION } from '@/app/values/soundEdition';
import { type AudioFiles, audioFiles } from '@/platform/audioFiles';

const DOWNLOAD_TIMEOUT_MS = 10_000;
/** Gives busy services time to generate the speech, before the one retry. */
const BUSY_PAUSE_MS = 1000;
const MAX_BYTES = 8_000_000;
/** How many recordings are kept for use without a network: some 10 MB of words. */
const MAX_FILES = 600;

/** A cache of recordings as files on the device, by their address on the media host. */
export type SoundFiles = {
  /** The recording's local address, valid until `release`; null if it can't be loaded. */
  hold(address: string): Promise<string | null>;
  release(address: string): void;
  /** Downloads a recording. Resolves to false only if another attempt could succeed. */
  fetch(address: string): Promise<boolean>;
  /** Deletes a broken file, so that the next `hold` downloads it again. */
  discard(address: string): Promise<void>;
};

type Ports = { store?: AudioFiles; mediaHost?: string; maxFiles?: number };

/** Matches downloaded recordings only, so that the learner's own recordings in the same folder aren't deleted. */
const CACHED_NAME = /^[0-9a-f]{64}\./;

/** Raising `SOUND_EDITION` makes devices download all recordings again. */
const withEdition = (address: string): string => `${address}${address.includes('?') ? '&' : '?'}v=${SOUND_EDITION}`;

export function soundFileName(address: string): string {
  const extension = /\.(mp3|m4a|aac|wav|ogg)$/.exec(address.split('?', 1)[0]!.toLowerCase());
  return bytesToHex(sha256(utf8ToBytes(withEdition(address)))) + (extension?.[0] ?? '.mp3');
}

/** A Wi-Fi with a sign-in page sends that page instead of the recording. */
function isPage(type: string | null, bytes: Uint8Array): boolean {
  return /^(text|application\/(json|xhtml|xml))/i.test(type ?? '') || bytes[0] === '<'.charCodeAt(0);
}

/** The services answered, but don't have the recording: a retry won't help. */
class NoSound extends Error {}

/** HTTP statuses after which a retry can help. */
const BUSY = [502, 503, 504];

async function download(address: string, isAgain = false): Promise<Uint8Array<ArrayBuffer>> {
  const limit = new AbortController();
  const timer = setTimeout(() => limit.abort(new Error('audio preload timed out')), DOWNLOAD_TIMEOUT_MS);
  try {
    const response = await fetch(address, {
      headers: { Accept: 'audio/mpeg,audio/*,*/*' },
      signal: limit.signal,
    });
    // No retry in the background: phones pause timers there, so the wait might never end.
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
  /** Names of cached files, the least recently used first. */
  let order: Promise<Set<string>> | undefined;

  async function noteUse(name: string): Promise<void> {
    order ??= store
      .names((other) => CACHED_NAME.test(other))
      .then(
        (names) => new Set(names),
        (error) => {
          order = undefined; // after a failure the folder is read again next time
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

  async function cacheRemoteAudioUrl(address: string, name: string): Promise<string> {
    const file = (await store.find(name)) ?? (await store.keep(name, await download(withEdition(address))));
    noteUse(name).catch(() => {});
    return file;
  }

  function share(address: string, name: string): Promise<string> {
    const file = loading.get(name) ?? cacheRemoteAudioUrl(address, name).finally(() => loading.delete(name));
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
      if (!address.startsWith(`${mediaHost}/`)) return true; // nothing to download
      return share(address, soundFileName(address)).then(
        () => true,
        (error) => error instanceof NoSound,
      );
    },
    discard: (address) =>
      store.isOwn(address) ? Promise.resolve() : store.remove(soundFileName(address)).catch(() => {}),
  };
}

/** The cache that all players of the app share. */
export const soundFiles: SoundFiles = createSoundFiles();
