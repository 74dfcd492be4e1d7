/*
 * Checks the cache of recordings against a folder kept in memory and a stubbed global `fetch`, so
 * no test needs a disk or a network. By default the stub answers with a small recording that
 * passes the checks of a download; tests queue one-time answers before it or replace it. Tests of
 * waiting use fake timers, which are put back after each test along with the stubs.
 */
import { AppState } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { AudioFiles } from '@/platform/audioFiles';
import { createSoundFiles, soundFileName } from './soundFiles';

const HOST = 'https://media.example.com';
const address = (word: string) => `${HOST}/${word}.mp3`;

/** A fake folder of the device. */
function createFolder(): AudioFiles & { files: Map<string, number> } {
  const files = new Map<string, number>();
  return {
    files,
    // The map holds lengths, so a file of 0 bytes counts as not found.
    find: async (name) => (files.get(name) ? `file:///${name}` : null),
    keep: async (name, bytes) => `file:///${files.set(name, bytes.length) && name}`,
    remove: async (name) => void files.delete(name),
    names: async (isMeant) => [...files.keys()].filter(isMeant),
    isOwn: (place) => place.startsWith('file:///'),
  };
}

/**
 * The body starts with 'I' and not '<', since a leading '<' makes the cache take the answer for a
 * page.
 */
const audio = (type = 'audio/mpeg') => new Response('ID3 sound', { headers: { 'Content-Type': type } });
const fetched = vi.fn<typeof fetch>();

beforeEach(() => {
  // Builds a new response for each call, because a body can be read only once.
  fetched.mockReset().mockImplementation(async () => audio());
  vi.stubGlobal('fetch', fetched);
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

it('downloads a word once for all who want it, and never again', async () => {
  const store = createFolder();
  const files = createSoundFiles({ store, mediaHost: HOST });
  // The second call starts while the first is still loading, so both share one promise. The new
  // cache below has no such promise and must find the file in the folder.
  const both = await Promise.all([files.hold(address('a')), files.hold(address('a'))]);
  expect(both[0]).toBe(both[1]);
  expect(await createSoundFiles({ store, mediaHost: HOST }).hold(address('a'))).toBe(both[0]);
  expect(fetched).toHaveBeenCalledOnce();
});

// `mayStillCome` marks failures that another attempt could cure; for these `fetch` resolves to
// false. The others throw `NoSound`, such as 90,000,000 announced bytes against the limit of
// 8,000,000.
it.each<[string, () => Response | Promise<Response>, mayStillCome?: boolean]>([
  ['a sign-in page of the Wi-Fi', () => audio('text/html; charset=utf-8'), true],
  [
    'a page that claims to be audio',
    () => new Response('<!doctype html>', { headers: { 'Content-Type': 'audio/mpeg' } }),
    true,
  ],
  ['an empty file', () => new Response('')],
  ['a missing file', () => new Response('no', { status: 404 })],
  ['an endless file', () => new Response('x', { headers: { 'Content-Length': '90000000' } })],
  ['no network', () => Promise.reject(new TypeError('failed')), true],
  ['a server that is away', () => new Response('', { status: 502 }), true],
])('keeps nothing of %s, and asks again next time', async (_what, answer, mayStillCome = false) => {
  const store = createFolder();
  const files = createSoundFiles({ store, mediaHost: HOST });
  fetched.mockImplementationOnce(async () => answer());
  expect(await files.hold(address('a'))).toBeNull();
  expect(store.files.size).toBe(0);
  // The bad answer is queued again for `fetch`. The last `hold` finds the queue empty and gets the
  // default recording.
  fetched.mockImplementationOnce(async () => answer());
  expect(await files.fetch(address('a')), 'a later lesson waits for it').toBe(!mayStillCome);
  expect(await files.hold(address('a'))).not.toBeNull();
});

it.each([
  ['that were too busy to speak a word', 1, true],
  ['that stay busy', 2, false],
])('asks services once more %s', async (_what, refusals, isHeard) => {
  vi.useFakeTimers();
  for (let time = 0; time < refusals; time++)
    fetched.mockImplementationOnce(async () => new Response('{}', { status: 503 }));
  const file = createSoundFiles({ store: createFolder(), mediaHost: HOST }).hold(address('a'));
  // 2000 ms covers the pause of 1000 ms before the one retry, and stays below the download
  // timeout.
  await vi.advanceTimersByTimeAsync(2000);
  expect((await file) !== null).toBe(isHeard);
  expect(fetched).toHaveBeenCalledTimes(2);
});

it('waits for no timer with the screen off, where there is none', async () => {
  vi.spyOn(AppState, 'currentState', 'get').mockReturnValue('background');
  // Nothing advances these timers, so a pause before a retry would leave `hold` pending and the
  // test would time out.
  vi.useFakeTimers();
  fetched.mockImplementation(async () => new Response('{}', { status: 503 }));
  expect(await createSoundFiles({ store: createFolder(), mediaHost: HOST }).hold(address('a'))).toBeNull();
});

it('gives up a download that stands still', async () => {
  vi.useFakeTimers();
  // This promise settles only when the signal aborts, as a stalled connection would.
  fetched.mockImplementation(
    (_address, options) =>
      new Promise((_resolve, reject) =>
        options!.signal!.addEventListener('abort', () => reject(options!.signal!.reason)),
      ),
  );
  const file = createSoundFiles({ store: createFolder(), mediaHost: HOST }).hold(address('a'));
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await file).toBeNull();
});

it('lets go of the file unused longest, but never of one in use', async () => {
  const store = createFolder();
  await store.keep('recording-of-the-learner.wav', new Uint8Array(9));
  const files = createSoundFiles({ store, mediaHost: HOST, maxFiles: 2 });
  await files.hold(address('held'));
  for (const word of ['old', 'new']) {
    await files.hold(address(word));
    files.release(address(word));
  }
  // Old files are removed after `hold` has resolved, hence the waiting. With three cached names
  // and a limit of two, 'held' is skipped as in use and 'old' goes. The learner's file isn't
  // counted, as its name doesn't start with 64 hex digits and a dot.
  await vi.waitFor(() => expect(store.files.size).toBe(3));
  expect([...store.files.keys()]).toEqual([
    'recording-of-the-learner.wav',
    soundFileName(address('held')),
    soundFileName(address('new')),
  ]);
});

// The second address begins with the host's name but lacks the slash after it, so it doesn't
// match.
it.each([
  ['https://elsewhere.example.com/a.mp3', null],
  ['https://media.example.com.evil.net/a.mp3', null],
  ['content://contacts/1', null],
  ['file:///recording.wav', 'file:///recording.wav'],
])('plays only what comes from the media host or is its own: %s', async (place, expected) => {
  expect(await createSoundFiles({ store: createFolder(), mediaHost: HOST }).hold(place)).toBe(expected);
  expect(fetched).not.toHaveBeenCalled();
});

it.each([
  ['https://x/a.M4A?size=1', '.m4a'],
  ['https://x/a.flac', '.mp3'],
])('keeps the kind of a recording: %s', (place, extension) => {
  // The backslash in the template escapes the dot that begins `extension`.
  expect(soundFileName(place)).toMatch(new RegExp(`^[0-9a-f]{64}\\${extension}$`));
});
