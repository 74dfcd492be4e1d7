import { createStore, type StoreApi } from 'zustand/vanilla';
import type { WalkmanSettings } from '@/app/settings/learnSettings';
import { shuffleArray } from '@/app/values/lists';
import { clamp } from '@/app/values/values';
import type { OpenPlaylist, Playlist, PlaylistEvent } from '@/platform/audioPlaylist';
import { newOwnerId, prepareDevice, releaseAudioMutex, takeAudioMutex } from '@/sound/audioOwner';
import { playbackRate } from '@/sound/player';
import type { SoundFiles } from '@/sound/soundFiles';
import {
  buildWalkmanQueueForSourceIndexes,
  getClosestSilenceMs,
  getWalkmanTrackVolume,
  markLastPause,
  remainingPositions,
  shouldRepeatWalkmanQueue,
  titleOf,
  type WalkmanItem,
  type WalkmanTrack,
} from './queue';

// The walkman without a screen. It follows the events of a playlist, never a timer: with the screen off only those come.

/** Sound comes with the first item; the others follow while it is heard, this many at a time. */
const BATCH_SIZE = 3;

/** A setting is often changed step by step: the tracks are made anew after the last step. */
const REBUILD_DEBOUNCE_MS = 350;

/** A next lesson has begun to play by then. */
const NEXT_LESSON_MS = 20_000;

export const NO_AUDIO = '音频暂时无法播放，请检查网络后重试';

type WalkmanLesson<Item extends WalkmanItem = WalkmanItem> = {
  items: readonly Item[];
  settings: WalkmanSettings;
  accent: string;
  /** In percent. */
  volume: number;
  rate: number;
  title: string;
  host: WalkmanHost;
};

/** Whoever shows the walkman, and is told how far it is. */
export type WalkmanHost = {
  /** A place in the play order, with every play and every move. */
  onIndexChange?(position: number): void;
  /** A place in the lesson, once in each round. */
  onSentenceComplete?(sourceIndex: number): void;
  onComplete?(end: { completionBehavior: WalkmanSettings['completionBehavior'] }): void;
  /** There is nothing to play: a sentence for the learner. */
  onFailure?(text: string): void;
};

type WalkmanState = {
  isPlaying: boolean;
  isPaused: boolean;
  /** A place in the play order; the item is `playOrder[currentIndex]`. */
  currentIndex: number;
  currentRepeatIndex: number;
  playOrder: readonly number[];
  completedCount: number;
  isLoaded: boolean;
  /** What should sound is still on its way. */
  isWaiting: boolean;
};

export type WalkmanPorts<Item extends WalkmanItem> = {
  openPlaylist: OpenPlaylist;
  files: SoundFiles;
  /** Where the recordings of an item are: its own, and that of its meaning. Never rejects. */
  findAudio(item: Item, accent: string): Promise<{ sentence: string | null; translation: string | null }>;
  findSilence(ms: number): Promise<string | null>;
  /** Whether the learner lets it play in the background. */
  mayStart(): Promise<boolean>;
  random(): number;
};

export type Walkman<Item extends WalkmanItem> = {
  state: StoreApi<WalkmanState>;
  /** With each change of the lesson or its settings. */
  update(lesson: WalkmanLesson<Item>): void;
  start(): Promise<void>;
  stop(): void;
  pause(): void;
  resume(): Promise<void>;
  move(step: 1 | -1): Promise<void>;
  seekTo(position: number): Promise<void>;
  toggleShuffle(): Promise<void>;
  release(): void;
};

/** What the tracks of the same items differ by. Showing the text, volume and rate need no new ones. */
const tracksKey = ({ settings, accent }: WalkmanLesson): string => {
  const { playCount, repeatIntervalMs, sentenceIntervalMs, shuffle, completionBehavior } = settings;
  return [playCount, repeatIntervalMs, sentenceIntervalMs, shuffle, completionBehavior, accent].join('|');
};
/** The host replaces its list with every item that was heard: it is the same lesson all the same. */
const itemsKey = (items: readonly WalkmanItem[]): string => items.map(titleOf).join('\n');

/** Which recording a track plays. */
const recordingOf = ({ title, walkmanMeta }: WalkmanTrack): string => `${walkmanMeta.type} ${title}`;

export function createWalkman<Item extends WalkmanItem>(ports: WalkmanPorts<Item>): Walkman<Item> {
  const ownerId = newOwnerId('walkman');
  const state = createStore<WalkmanState>(() => ({
    isPlaying: false,
    isPaused: false,
    currentIndex: 0,
    currentRepeatIndex: 0,
    playOrder: [],
    completedCount: 0,
    isLoaded: false,
    isWaiting: false,
  }));
  const { getState: now, setState: show } = state;

  let lesson: WalkmanLesson<Item> | null = null;
  let playlist: Playlist | null = null;
  /** What the playlist has; empty while the first files are on their way. */
  let tracks: WalkmanTrack[] = [];
  /** The newest load, until it is over; an older one stops at its next step. */
  let run: { isWhole: boolean; isStarved: boolean } | null = null;
  /** Files by their address on the media host. */
  let held = new Map<string, Promise<string | null>>();
  /** Those that couldn't be played, and haven't been since: a full phone may just have cleared them, so they are fetched anew. */
  const suspect = new Set<string>();
  const broken = new Set<string>();
  const heard = new Set<number>();
  let shownTitle = '';
  let leadsOn = false;
  let isAsking = false;
  let rebuilding: ReturnType<typeof setTimeout> | undefined;

  const volume = () => clamp(Number.isFinite(lesson?.volume) ? lesson!.volume / 100 : 1, 0.5, 1);

  function forgetHeard(): void {
    heard.clear();
    show({ completedCount: 0 });
  }

  function unload(): void {
    run = null;
    tracks = [];
    for (const address of held.keys()) ports.files.release(address);
    held = new Map();
    show({ isLoaded: false, isWaiting: false });
  }

  function hold(address: string | null): Promise<string | null> | null {
    if (!address || broken.has(address)) return null;
    const file = held.get(address) ?? ports.files.hold(address);
    held.set(address, file);
    return file;
  }

  /** Tracks for some places of the play order; those without a recording give none. */
  async function buildTracks(positions: readonly number[]): Promise<WalkmanTrack[]> {
    const { items, settings, accent } = lesson!;
    const sourceIndexes = positions.map((position) => now().playOrder[position]!);
    const sentenceUrls: (string | null)[] = [];
    const translationUrls: (string | null)[] = [];
    const silences = new Map<number, string | null>();
    await Promise.all([
      ...sourceIndexes.map(async (index) => {
        const { sentence, translation } = await ports.findAudio(items[index]!, accent);
        const files = await Promise.all([hold(sentence), hold(translation)]);
        [sentenceUrls[index], translationUrls[index]] = [files[0], files[1]];
      }),
      ...[settings.repeatIntervalMs, settings.sentenceIntervalMs].map(async (wanted) => {
        const ms = getClosestSilenceMs(wanted);
        silences.set(ms, await ports.findSilence(ms));
      }),
    ]);
    const getSilenceUrl = (ms: number) => silences.get(ms);
    const recordings = { sentenceUrls, translationUrls, getSilenceUrl };
    return buildWalkmanQueueForSourceIndexes({ sentences: items, settings, sourceIndexes, ...recordings });
  }

  function goOnWith(index: number): void {
    run!.isStarved = false;
    show({ isWaiting: false });
    playlist?.skipTo(index);
    if (now().isPlaying) playlist?.play();
  }

  /** The rest of the lesson, while the app is still in front: later there may be no network. */
  async function loadRest(mine: NonNullable<typeof run>, positions: readonly number[]): Promise<void> {
    const { settings } = lesson!;
    for (let from = 0; from < positions.length; from += BATCH_SIZE) {
      const more = await buildTracks(positions.slice(from, from + BATCH_SIZE));
      if (run !== mine) return;
      const next = tracks.length;
      tracks.push(...more);
      playlist?.add(more.map(({ url }) => url));
      if (mine.isStarved && more.length) goOnWith(next);
    }
    mine.isWhole = true;
    markLastPause(tracks, now().playOrder, settings);
    playlist?.setLoop(shouldRepeatWalkmanQueue(settings));
    if (mine.isStarved) follow({ type: 'ended' });
  }

  function giveUp(): void {
    playlist?.close();
    playlist = null;
    unload();
    show({ isPlaying: false, isPaused: false });
    lesson!.host.onFailure?.(NO_AUDIO);
  }

  /** New tracks from this place on. They sound as soon as the first ones are there, unless the learner pauses meanwhile. */
  async function playFrom(position: number): Promise<void> {
    const mine = { isWhole: false, isStarved: false };
    const before = held;
    held = new Map();
    run = mine;
    tracks = [];
    playlist?.pause();
    show({ isLoaded: true, isWaiting: true });
    const positions = remainingPositions(position, now().playOrder.length, shouldRepeatWalkmanQueue(lesson!.settings));
    let first: WalkmanTrack[] = [];
    let next = 0;
    // Passes over what has no recording: without a network that may be most of the lesson.
    for (; next < positions.length && !first.length; next += 1) {
      first = await buildTracks([positions[next]!]);
      if (run !== mine) break;
    }
    for (const address of before.keys()) ports.files.release(address);
    if (run !== mine) return;
    if (!first.length) return giveUp();
    playlist ??= ports.openPlaylist(follow);
    try {
      await playlist.load(first.map(({ url }) => url));
    } catch (error) {
      console.warn('[WalkmanAudio] 播放启动失败', String(error)); // the next start tries it anew
      return run === mine ? giveUp() : undefined;
    }
    if (run !== mine) return;
    tracks = first;
    show({ isWaiting: false });
    playlist.setLoop(false);
    playlist.setRate(playbackRate(lesson!.rate));
    shownTitle = '';
    followTrack(first[0]!);
    if (now().isPlaying) sound();
    void loadRest(mine, positions.slice(next));
  }

  /** Whatever else sounds falls silent, and the device plays on with the screen off. */
  function takeDevice(): void {
    takeAudioMutex(ownerId, pause);
    prepareDevice('long');
  }

  function sound(): void {
    takeDevice();
    show({ isPlaying: true, isPaused: false });
    playlist?.play();
  }

  function pause(): void {
    show({ isPlaying: false, isPaused: true });
    playlist?.pause();
  }

  function markHeard(sourceIndex: number): void {
    if (heard.has(sourceIndex)) return;
    heard.add(sourceIndex);
    show({ completedCount: heard.size });
    lesson!.host.onSentenceComplete?.(sourceIndex);
  }

  function complete(): void {
    const { completionBehavior } = lesson!.settings;
    leadsOn = completionBehavior === 'nextLesson';
    // On the way to the next lesson the last silence sounds on: an app that is silent in the background may not begin again.
    if (!leadsOn) playlist?.pause();
    unload();
    show({ isPlaying: false, isPaused: true });
    lesson!.host.onComplete?.({ completionBehavior });
  }

  function showTitle(title: string): void {
    if (title === shownTitle) return;
    shownTitle = title;
    playlist?.show({ title, artist: 'Lexivo随身听', album: lesson!.title || '当前课程' });
  }

  function followTrack(track: WalkmanTrack): void {
    const { type, sourceIndex, repeatIndex, reason } = track.walkmanMeta;
    playlist?.setVolume(getWalkmanTrackVolume(track, volume()));
    if (type === 'sentence') {
      const position = now().playOrder.indexOf(sourceIndex);
      show({ currentIndex: position, currentRepeatIndex: repeatIndex });
      lesson!.host.onIndexChange?.(position);
      showTitle(track.title);
      if (!repeatIndex) void fillGaps(); // it may begin anew: early in an item, and once
    }
    if (!reason || reason === 'repeat') return;
    markHeard(sourceIndex);
    if (reason === 'completion') complete();
    if (reason === 'cycle') forgetHeard();
  }

  /** Nothing follows the last track. */
  function followEnd(): void {
    if (!run!.isWhole) {
      run!.isStarved = true; // the next words are still on their way
      show({ isPlaying: true, isPaused: false, isWaiting: true });
      return;
    }
    const last = tracks.at(-1)!.walkmanMeta.sourceIndex;
    markHeard(last);
    if (!shouldRepeatWalkmanQueue(lesson!.settings)) return complete();
    forgetHeard();
    goOnWith(0);
  }

  async function followFailure(track: WalkmanTrack | undefined): Promise<void> {
    for (const [address, file] of held) {
      if ((await file) !== track?.url) continue;
      if (suspect.has(recordingOf(track!))) broken.add(address);
      suspect.add(recordingOf(track!));
      await ports.files.discard(address);
    }
    await rebuild();
  }

  function follow(event: PlaylistEvent): void {
    if (!run || !tracks.length) return; // about tracks that are no more
    switch (event.type) {
      case 'track': {
        const [before, track] = [tracks[event.index - 1], tracks[event.index]];
        if (before) suspect.delete(recordingOf(before));
        return track && followTrack(track);
      }
      case 'skipped':
        return void move(event.step);
      case 'playing':
        if (run.isStarved) return;
        if (event.isPlaying && !now().isPlaying) takeDevice(); // begun with a headset or on the lock screen
        return show({ isPlaying: event.isPlaying, isPaused: !event.isPlaying });
      case 'ended':
        return followEnd();
      case 'failed':
        return void followFailure(tracks[event.index]);
    }
  }

  const firstTrackOf = (position: number): number =>
    tracks.findIndex(({ walkmanMeta }) => walkmanMeta.sourceIndex === now().playOrder[position]);

  /** Shows another item, and plays it where one was playing. */
  async function seekTo(position: number): Promise<void> {
    const { playOrder } = now();
    if (!playOrder.length) return;
    const currentIndex = clamp(position, 0, playOrder.length - 1);
    show({ currentIndex, currentRepeatIndex: 0 });
    const track = firstTrackOf(currentIndex);
    if (track >= 0) goOnWith(track);
    else if (run) await playFrom(currentIndex);
  }

  async function move(step: 1 | -1): Promise<void> {
    const moved = seekTo(now().currentIndex + step);
    if (now().playOrder.length) lesson!.host.onIndexChange?.(now().currentIndex);
    await moved;
  }

  /** New tracks from the present item on; they sound when the old ones did. */
  async function rebuild(): Promise<void> {
    clearTimeout(rebuilding);
    if (run) await playFrom(now().currentIndex);
  }

  /** A lost network leaves gaps in the lesson: with each item one of them is asked for again, until the first one comes. */
  async function fillGaps(): Promise<void> {
    const mine = run;
    if (!mine?.isWhole) return;
    const { currentIndex, playOrder } = now();
    const goesRound = shouldRepeatWalkmanQueue(lesson!.settings);
    const gaps = remainingPositions(currentIndex, playOrder.length, goesRound).filter(
      (place) => firstTrackOf(place) < 0,
    );
    if (!gaps.length) return;
    for (const [address, file] of held) {
      if (await file) continue;
      if (run !== mine) return;
      held.delete(address);
      ports.files.release(address);
    }
    // Any of them: some may have no recording at all.
    const found = await buildTracks([gaps[Math.floor(ports.random() * gaps.length)]!]);
    if (run === mine && found.length) await rebuild();
  }

  async function start(): Promise<void> {
    if (!lesson?.items.length || isAsking) return;
    isAsking = true; // two taps in a row are one question
    const mayStart = await ports.mayStart().finally(() => (isAsking = false));
    if (!mayStart) return;
    forgetHeard();
    leadsOn = false;
    show({ isPlaying: true, isPaused: false });
    await playFrom(now().currentIndex);
  }

  function stop(): void {
    playlist?.close();
    playlist = null;
    unload();
    show({ isPlaying: false, isPaused: false });
  }

  /** The item that was playing keeps its place. */
  function arrange(items: readonly Item[], isShuffled: boolean, former: Item | undefined): void {
    const order = [...items.keys()];
    const playOrder = isShuffled ? shuffleArray(order, ports.random) : order;
    const place = playOrder.findIndex((index) => former && titleOf(items[index], -1) === titleOf(former, -1));
    show({ playOrder, currentIndex: Math.max(0, place) });
  }

  return {
    state,
    update(next) {
      const before = lesson;
      lesson = next;
      const { playOrder, currentIndex } = now();
      const hasOtherItems = before?.items !== next.items && itemsKey(before?.items ?? []) !== itemsKey(next.items);
      if (hasOtherItems || before?.settings.shuffle !== next.settings.shuffle) {
        arrange(next.items, next.settings.shuffle, before?.items[playOrder[currentIndex] ?? -1]);
      }
      if (!before || !run) return;
      if (!next.items.length) return stop();
      if (before.volume !== next.volume) playlist?.setVolume(volume());
      if (before.rate !== next.rate) playlist?.setRate(playbackRate(next.rate));
      if (hasOtherItems) {
        forgetHeard(); // they were told by their places in the old list
        void rebuild();
      } else if (tracksKey(before) !== tracksKey(next)) {
        clearTimeout(rebuilding);
        rebuilding = setTimeout(rebuild, REBUILD_DEBOUNCE_MS);
      }
    },
    start,
    stop,
    pause,
    async resume() {
      if (!run) await start();
      else if (tracks.length) sound();
      else show({ isPlaying: true, isPaused: false });
    },
    move,
    seekTo,
    async toggleShuffle() {
      forgetHeard();
      show({ playOrder: shuffleArray(now().playOrder, ports.random), currentIndex: 0, currentRepeatIndex: 0 });
      if (run) await playFrom(0);
    },
    release() {
      const open = playlist;
      playlist = null;
      clearTimeout(rebuilding);
      unload();
      releaseAudioMutex(ownerId);
      // The next lesson takes the playlist over as it stands. When none does, it goes as well.
      if (leadsOn) setTimeout(() => open?.close(), NEXT_LESSON_MS);
      else open?.close();
    },
  };
}
