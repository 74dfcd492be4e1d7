/*
 * Checks the events that two variants of the playlist send to their listener. The import with
 * `.ts` gets the module built on expo-audio, whose mocked player reports whatever status a test
 * passes to `player.report`. The import without it gets the browser module, which plays through a
 * real `HTMLMediaElement` whose `play` is spied on.
 */
import { expect, it, vi } from 'vitest';
import { openPlaylist, type Playlist, type PlaylistEvent } from './audioPlaylist';
import { openPlaylist as openOnAndroid } from './audioPlaylist.ts';

type Report = (status: object) => void;
/**
 * Holds the status callback that the module registers, so that a test can speak for the player.
 * `vi.hoisted` creates it before the mock factories, which vitest moves above the imports.
 */
const player = vi.hoisted(() => ({ report: (() => {}) as Report }));
vi.mock('expo-asset', () => ({
  Asset: Object.assign(
    class {
      downloadAsync = async () => {};
    },
    { fromModule: () => ({}) },
  ),
}));
vi.mock('expo-audio', () => ({
  createAudioPlaylist: () => ({
    // Only the status listener is kept, so no `track` or `skipped` event can turn up in `heard`.
    addListener: (event: string, listen: Report) => event === 'playlistStatusUpdate' && (player.report = listen),
    clear() {},
    add() {},
    async seekTo() {},
  }),
}));

it('on Android, the end comes last: whoever goes on from there is not taken for paused', async () => {
  const heard: PlaylistEvent[] = [];
  await openOnAndroid((event) => heard.push(event)).load(['a.mp3']);
  player.report({ currentIndex: 0, playing: true });
  // One report carries both the stop and the end, and `onStatus` has to make two events of it, in
  // this order.
  player.report({ currentIndex: 0, playing: false, didJustFinish: true });
  expect(heard).toEqual([
    { type: 'playing', isPlaying: true },
    { type: 'playing', isPlaying: false },
    { type: 'ended' },
  ]);
});

it('in browsers, a track that cannot be played is told as broken, and not as paused', async () => {
  const broken = new DOMException('no supported source', 'NotSupportedError');
  vi.spyOn(HTMLMediaElement.prototype, 'play').mockRejectedValueOnce(broken);
  const heard: PlaylistEvent[] = [];
  const playlist = openPlaylist((event) => heard.push(event));
  await playlist.load(['blob:broken', 'blob:whole']);
  playlist.play();
  await vi.waitFor(() => expect(heard).toHaveLength(2));
  // Leaves a late `isPlaying: false` time to arrive before the exact comparison.
  await Promise.resolve();
  expect(heard).toEqual([
    { type: 'playing', isPlaying: true },
    { type: 'failed', index: 0 },
  ]);
});

it.each<[string, (playlist: Playlist) => void, boolean]>([
  ['plays on after a phone call', () => {}, true],
  ['stays silent if the learner has paused it during the call', ({ pause }) => pause(), false],
  ['stays silent if the learner has left it during the call', ({ close }) => close(), false],
])('in browsers, it %s', async (_, during, isPlaying) => {
  const play = vi.spyOn(HTMLMediaElement.prototype, 'play');
  const heard: PlaylistEvent[] = [];
  const playlist = openPlaylist((event) => heard.push(event));
  await playlist.load(['blob:one', 'blob:two']);
  playlist.play();
  // The module keeps its element to itself, so the test takes it from the `this` of the last
  // `play` call.
  const element = play.mock.contexts.at(-1) as HTMLMediaElement;
  element.pause(); // as the browser does when the phone rings
  during(playlist);
  // `isWanted` decides here: the module's `play` handler pauses the element again if `pause` or
  // `close` has cleared it.
  await element.play(); // as the browser does after the call
  expect(element.paused).toBe(!isPlaying);
  expect(heard.at(-1)).toEqual({ type: 'playing', isPlaying });
});
