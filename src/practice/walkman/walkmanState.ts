import { VOLUME_LIMITS } from '@/app/settings/bookSettingRules';
import { DEFAULT_WALKMAN_SETTINGS, type WalkmanSettings } from '@/app/settings/learnSettings';
import { shuffleArray } from '@/app/values/lists';
import { clamp } from '@/app/values/values';
import type { PlaylistEvent } from '@/platform/audioPlaylist';
import type { Due, Turn } from '@/study/machine';
import {
  getWalkmanTrackVolume,
  markLastPause,
  remainingPositions,
  shouldRepeatWalkmanQueue,
  titleOf,
  type WalkmanTrack,
} from './queue';
import type { HeardItem } from './recordings';

// Playback follows the playlist's events, because phones stop timers while the screen is off.

/** The first item is loaded alone, so that it plays soon, the others in batches. */
const BATCH_SIZE = 3;

/** Debounces changes of settings, each of which rebuilds the tracks. */
const REBUILD_DEBOUNCE_MS = 350;

/** If the next lesson hasn't taken over the playlist after this time, the playlist is closed. */
export const NEXT_LESSON_MS = 20_000;

export const NO_AUDIO = '音频暂时无法播放，请检查网络后重试';

export type WalkmanLesson = {
  items: readonly HeardItem[];
  settings: WalkmanSettings;
  accent: string;
  /** Volume in percent. */
  volume: number;
  rate: number;
  title: string;
  /** True while the next lesson is being loaded; meanwhile, the current lesson is repeated. */
  isNextOnItsWay: boolean;
};

/** The tracks that are being loaded into the playlist. */
type Load = {
  queueGeneration: number;
  /** The tracks in the playlist; empty until the first files are loaded. */
  tracks: readonly WalkmanTrack[];
  /** The items whose files aren't loaded yet, by their index in the lesson. */
  awaited: readonly number[];
  isWhole: boolean;
  shownTitle: string;
};

export type WalkmanState = {
  lesson: WalkmanLesson;
  status: 'stopped' | 'playing' | 'paused';
  /** The learner is being asked for permission to show notifications. */
  isAsking: boolean;
  playOrder: readonly number[];
  /** Index in the play order. */
  currentIndex: number;
  currentRepeatIndex: number;
  /** Items that were played, by their index in the lesson; emptied when the lesson repeats. */
  heard: readonly number[];
  /** The tracks that are loaded or being loaded; null if there are none. */
  load: Load | null;
  loadCount: number;
  /** Recordings that failed to play once; after a second failure, they are skipped. */
  failedOnce: readonly string[];
  /** The lesson was heard to its end, so "play" starts from the beginning. */
  isOver: boolean;
  startsNextLesson: boolean;
  due: Due<WalkmanEvent> | null;
};

/** Events with the `load` number of a replaced playlist are ignored. */
export type WalkmanEvent =
  | { type: 'updated'; lesson: WalkmanLesson }
  | { type: 'started' }
  | { type: 'permissionAnswered' }
  | { type: 'stopped' }
  | { type: 'paused' }
  | { type: 'resumed' }
  | { type: 'moved'; step: 1 | -1 }
  | { type: 'jumped'; orderIndex: number }
  | { type: 'shuffled' }
  /** The page that shows the walkman was closed. */
  | { type: 'left' }
  | { type: 'fetched'; load: number; items: readonly number[]; tracks: readonly WalkmanTrack[] }
  | { type: 'loaded'; load: number; tracks: readonly WalkmanTrack[] }
  | { type: 'loadFailed'; load: number }
  | { type: 'gapFilled'; load: number }
  | { type: 'outdated' }
  | PlaylistEvent;

export type WalkmanEffect =
  | { type: 'askPermission' }
  /** Stops all other sounds, and lets the device play on with the screen off. */
  | { type: 'takeDevice' }
  | { type: 'releaseDevice' }
  | { type: 'fetch'; load: number; items: readonly number[] }
  | { type: 'fetchGap'; load: number; item: number }
  /** A file that couldn't be played; `isBroken` after its second failure. */
  | { type: 'discard'; load: number; file: string; isBroken: boolean }
  | { type: 'releaseFiles'; before: number }
  | { type: 'load'; load: number; tracks: readonly WalkmanTrack[] }
  | { type: 'add'; tracks: readonly WalkmanTrack[] }
  | { type: 'skipTo'; index: number }
  | { type: 'play' }
  | { type: 'pause' }
  | { type: 'setLoop'; isOn: boolean }
  | { type: 'setVolume'; volume: number }
  | { type: 'setRate'; rate: number }
  | { type: 'showTitle'; title: string }
  | { type: 'close' }
  | { type: 'tellIndex'; orderIndex: number }
  /** The next item has begun, and the learner hasn't asked for it. */
  | { type: 'cameByItself' }
  | { type: 'tellHeard'; item: number }
  | { type: 'tellComplete' }
  | { type: 'tellFailure'; text: string };

type WalkmanTurn = Turn<WalkmanEffect>;

export const startWalkman = (): WalkmanState => ({
  lesson: {
    items: [],
    settings: DEFAULT_WALKMAN_SETTINGS,
    accent: '',
    volume: 100,
    rate: 1,
    title: '',
    isNextOnItsWay: false,
  },
  status: 'stopped',
  isAsking: false,
  playOrder: [],
  currentIndex: 0,
  currentRepeatIndex: 0,
  heard: [],
  load: null,
  loadCount: 0,
  failedOnce: [],
  isOver: false,
  startsNextLesson: false,
  due: null,
});

/** The part of the state that a page shows. */
export const playbackOf = ({ status, load, heard, playOrder, currentIndex, currentRepeatIndex }: WalkmanState) => ({
  isPlaying: status === 'playing',
  isPaused: status === 'paused',
  currentIndex,
  currentRepeatIndex,
  playOrder,
  completedCount: heard.length,
  isLoaded: load !== null,
  /** The recording that should be playing is still loading. */
  isWaiting: load !== null && !load.tracks.length,
});

export function stepWalkman(before: WalkmanState, event: WalkmanEvent, turn: WalkmanTurn): WalkmanState {
  const state = before.due?.event === event ? { ...before, due: null } : before;
  const { load, playOrder, currentIndex } = state;
  if ('load' in event && event.load !== load?.queueGeneration) return state;
  switch (event.type) {
    case 'updated':
      return update(state, event.lesson, turn);
    case 'started':
      return start(state, turn);
    case 'permissionAnswered': {
      const answered = { ...state, isAsking: false };
      if (!state.isAsking) return answered;
      return begin({ ...answered, currentIndex: state.isOver ? 0 : currentIndex }, turn);
    }
    case 'stopped':
      return stop(state, turn);
    case 'paused':
      turn.effects.push({ type: 'pause' });
      return { ...state, status: 'paused' };
    case 'resumed':
      if (!load) return start(state, turn);
      if (load.tracks.length) turn.effects.push({ type: 'takeDevice' }, { type: 'play' });
      return { ...state, status: 'playing' };
    case 'moved':
      return skipToAdjacentWalkmanSentence(state, event.step, turn);
    case 'jumped':
      return moveToOrderIndex(state, event.orderIndex, turn);
    case 'shuffled': {
      const order = shuffleArray(playOrder, turn.random);
      const shuffled = { ...state, playOrder: order, currentIndex: 0, currentRepeatIndex: 0, heard: [] };
      return load ? prepareQueue(shuffled, 0, turn) : shuffled;
    }
    case 'left':
      return leave(state, turn);
    case 'fetched':
      return takeTracks(state, load!, event, turn);
    case 'loaded':
      return beginTracks(state, load!, event.tracks, turn);
    case 'loadFailed':
      return giveUp(state, turn);
    case 'gapFilled':
    case 'outdated':
      return load ? reloadActiveQueue(state, turn) : state;
    default:
      return load?.tracks.length ? followPlaylist(state, load, event, turn) : state; // of an unloaded playlist
  }
}

/** The tracks are rebuilt when one of these settings changes. */
const getQueueSettingsKey = ({ settings, accent, rate }: WalkmanLesson): string => {
  const { playCount, repeatIntervalMs, sentenceIntervalMs, shuffle, completionBehavior } = settings;
  return [playCount, repeatIntervalMs, sentenceIntervalMs, shuffle, completionBehavior, accent, rate].join('|');
};
/** Compares texts, because the page passes a new list for the same lesson. */
const itemsKey = (items: readonly HeardItem[]): string => items.map(titleOf).join('\n');

const normalizeVolume = ({ volume }: WalkmanLesson): number =>
  clamp(Number.isFinite(volume) ? volume / 100 : 1, VOLUME_LIMITS.min / 100, 1);

const goesRound = ({ lesson }: WalkmanState): boolean => shouldRepeatWalkmanQueue(lesson.settings);

const recordingOf = ({ title, walkmanMeta }: WalkmanTrack): string => `${walkmanMeta.type} ${title}`;

function update(before: WalkmanState, lesson: WalkmanLesson, turn: WalkmanTurn): WalkmanState {
  const { lesson: former, load } = before;
  const hasOtherItems = former.items !== lesson.items && itemsKey(former.items) !== itemsKey(lesson.items);
  const isReordered = hasOtherItems || former.settings.shuffle !== lesson.settings.shuffle;
  const state = isReordered ? arrange(before, lesson, turn) : { ...before, lesson };
  if (!load) return state;
  if (!lesson.items.length) return stop(state, turn);
  if (former.volume !== lesson.volume) turn.effects.push({ type: 'setVolume', volume: normalizeVolume(lesson) });
  if (former.rate !== lesson.rate) turn.effects.push({ type: 'setRate', rate: lesson.rate });
  // `heard` has indexes of the old list, so it's emptied.
  if (hasOtherItems) return reloadActiveQueue({ ...state, heard: [] }, turn);
  if (getQueueSettingsKey(former) === getQueueSettingsKey(lesson)) return state;
  return { ...state, due: { at: turn.now + REBUILD_DEBOUNCE_MS, event: { type: 'outdated' } } };
}

/** Puts the lesson's items in order, or shuffles them; the item that was playing stays the current one. */
function arrange(state: WalkmanState, lesson: WalkmanLesson, { random }: WalkmanTurn): WalkmanState {
  const former = state.lesson.items[state.playOrder[state.currentIndex] ?? -1];
  const order = [...lesson.items.keys()];
  const playOrder = lesson.settings.shuffle ? shuffleArray(order, random) : order;
  const place = playOrder.findIndex((index) => former && titleOf(lesson.items[index], -1) === titleOf(former, -1));
  return { ...state, lesson, playOrder, currentIndex: Math.max(0, place) };
}

function start(state: WalkmanState, { effects }: WalkmanTurn): WalkmanState {
  if (!state.lesson.items.length || state.isAsking) return state; // a double tap asks only once
  effects.push({ type: 'askPermission' });
  return { ...state, isAsking: true };
}

function begin(state: WalkmanState, turn: WalkmanTurn): WalkmanState {
  const begun: WalkmanState = { ...state, status: 'playing', heard: [], isOver: false, startsNextLesson: false };
  return prepareQueue(begun, begun.currentIndex, turn);
}

function unload(state: WalkmanState, { effects }: WalkmanTurn): WalkmanState {
  effects.push({ type: 'releaseFiles', before: state.loadCount + 1 });
  return { ...state, load: null, due: null };
}

function stop(state: WalkmanState, turn: WalkmanTurn): WalkmanState {
  turn.effects.push({ type: 'close' });
  return { ...unload(state, turn), status: 'stopped' };
}

function giveUp(state: WalkmanState, turn: WalkmanTurn): WalkmanState {
  const stopped = stop(state, turn);
  turn.effects.push({ type: 'tellFailure', text: NO_AUDIO });
  return stopped;
}

function leave(state: WalkmanState, turn: WalkmanTurn): WalkmanState {
  turn.effects.push({ type: 'releaseDevice' });
  const left = { ...state, isAsking: false };
  if (!state.startsNextLesson) return stop(left, turn);
  // The playlist waits for the next lesson, but is closed if that doesn't start in time.
  return { ...unload(left, turn), due: { at: turn.now + NEXT_LESSON_MS, event: { type: 'stopped' } } };
}

/** Loads new tracks, which play as soon as the first one is there. */
function prepareQueue(state: WalkmanState, orderIndex: number, turn: WalkmanTurn): WalkmanState {
  const { playOrder } = state;
  const awaited = remainingPositions(orderIndex, playOrder.length, goesRound(state)).map((place) => playOrder[place]!);
  const queueGeneration = state.loadCount + 1;
  turn.effects.push({ type: 'pause' });
  const load = { queueGeneration, tracks: [], awaited, isWhole: false, shownTitle: '' };
  return fetchNext({ ...state, loadCount: queueGeneration, due: null }, load, turn);
}

const reloadActiveQueue = (state: WalkmanState, turn: WalkmanTurn): WalkmanState =>
  prepareQueue(state, state.currentIndex, turn);

/** Loads the whole lesson bit by bit, since the network can be lost later. */
function fetchNext(state: WalkmanState, load: Load, { effects }: WalkmanTurn): WalkmanState {
  const items = load.awaited.slice(0, load.tracks.length ? BATCH_SIZE : 1);
  effects.push({ type: 'fetch', load: load.queueGeneration, items });
  return { ...state, load };
}

type Fetched = Extract<WalkmanEvent, { type: 'fetched' }>;

function takeTracks(state: WalkmanState, before: Load, { items, tracks }: Fetched, turn: WalkmanTurn): WalkmanState {
  const load = { ...before, awaited: before.awaited.slice(items.length) };
  if (load.tracks.length) return addTracks(state, load, tracks, turn);
  if (tracks.length) {
    turn.effects.push(
      { type: 'releaseFiles', before: load.queueGeneration },
      { type: 'load', load: load.queueGeneration, tracks },
    );
    return { ...state, load };
  }
  // None of the requested items has a recording, so the next items are requested.
  if (load.awaited.length) return fetchNext(state, load, turn);
  // No item from here to the end has a recording, so the walkman tries the earlier items.
  const hasEarlier = state.currentIndex > 0 && !goesRound(state);
  return hasEarlier ? prepareQueue({ ...state, currentIndex: 0 }, 0, turn) : giveUp(state, turn);
}

function beginTracks(
  state: WalkmanState,
  load: Load,
  tracks: readonly WalkmanTrack[],
  turn: WalkmanTurn,
): WalkmanState {
  turn.effects.push({ type: 'setLoop', isOn: false }, { type: 'setRate', rate: state.lesson.rate });
  const begun = handleActiveTrack({ ...state, load: { ...load, tracks } }, tracks[0]!, turn);
  if (begun.status === 'playing') turn.effects.push({ type: 'takeDevice' }, { type: 'play' });
  return goOnLoading(begun, turn);
}

function addTracks(state: WalkmanState, load: Load, more: readonly WalkmanTrack[], turn: WalkmanTurn): WalkmanState {
  turn.effects.push({ type: 'add', tracks: more });
  return goOnLoading({ ...state, load: { ...load, tracks: [...load.tracks, ...more] } }, turn);
}

function goOnLoading(state: WalkmanState, turn: WalkmanTurn): WalkmanState {
  const load = state.load!;
  if (load.awaited.length) return fetchNext(state, load, turn);
  const tracks = markLastPause(load.tracks, state.playOrder, state.lesson.settings);
  turn.effects.push({ type: 'setLoop', isOn: goesRound(state) });
  return { ...state, load: { ...load, tracks, isWhole: true } };
}

function goOnWith(state: WalkmanState, index: number, { effects }: WalkmanTurn): WalkmanState {
  effects.push({ type: 'skipTo', index });
  if (state.status === 'playing') effects.push({ type: 'play' });
  return state;
}

function moveToOrderIndex(state: WalkmanState, orderIndex: number, turn: WalkmanTurn): WalkmanState {
  const { playOrder, load } = state;
  if (!playOrder.length) return state;
  const currentIndex = clamp(orderIndex, 0, playOrder.length - 1);
  const isOver = state.isOver && currentIndex === state.currentIndex;
  const shown = { ...state, currentIndex, currentRepeatIndex: 0, isOver };
  if (!load) return shown;
  const track = load.tracks.findIndex(({ walkmanMeta }) => walkmanMeta.sourceIndex === playOrder[currentIndex]);
  return track < 0 ? prepareQueue(shown, currentIndex, turn) : goOnWith(shown, track, turn);
}

function skipToAdjacentWalkmanSentence(state: WalkmanState, step: 1 | -1, turn: WalkmanTurn): WalkmanState {
  const moved = moveToOrderIndex(state, state.currentIndex + step, turn);
  if (moved.playOrder.length) turn.effects.push({ type: 'tellIndex', orderIndex: moved.currentIndex });
  return moved;
}

function followPlaylist(state: WalkmanState, load: Load, event: PlaylistEvent, turn: WalkmanTurn): WalkmanState {
  switch (event.type) {
    case 'track': {
      const [played, track] = [load.tracks[event.index - 1], load.tracks[event.index]];
      const failedOnce = state.failedOnce.filter((recording) => !played || recording !== recordingOf(played));
      return track ? handleActiveTrack({ ...state, failedOnce }, track, turn) : state;
    }
    case 'skipped':
      return skipToAdjacentWalkmanSentence(state, event.step, turn);
    case 'playing':
      // Stops all other sounds when the learner presses "play" on a headset or on the lock screen.
      if (event.isPlaying && state.status !== 'playing') turn.effects.push({ type: 'takeDevice' });
      return { ...state, status: event.isPlaying ? 'playing' : 'paused' };
    case 'ended':
      return followEnd(state, load, turn);
    case 'failed':
      return followFailure(state, load, load.tracks[event.index], turn);
  }
}

function handleActiveTrack(state: WalkmanState, track: WalkmanTrack, turn: WalkmanTurn): WalkmanState {
  const { type, sourceIndex, repeatIndex, reason } = track.walkmanMeta;
  turn.effects.push({ type: 'setVolume', volume: getWalkmanTrackVolume(track, normalizeVolume(state.lesson)) });
  if (type === 'sentence') {
    const currentIndex = state.playOrder.indexOf(sourceIndex);
    turn.effects.push({ type: 'tellIndex', orderIndex: currentIndex });
    if (currentIndex !== state.currentIndex) turn.effects.push({ type: 'cameByItself' });
    const shown = showTitle({ ...state, currentIndex, currentRepeatIndex: repeatIndex }, track.title, turn);
    if (!repeatIndex) fetchGap(shown, turn); // only in the first play, since it can restart the item
    return shown;
  }
  if (!reason || reason === 'repeat') return state;
  const marked = markSentenceCompleted(state, sourceIndex, turn);
  if (reason === 'completion') return state.lesson.isNextOnItsWay ? marked : complete(marked, turn);
  return reason === 'cycle' ? { ...marked, heard: [] } : marked;
}

function showTitle(state: WalkmanState, title: string, { effects }: WalkmanTurn): WalkmanState {
  if (state.load!.shownTitle === title) return state;
  effects.push({ type: 'showTitle', title });
  return { ...state, load: { ...state.load!, shownTitle: title } };
}

/** Requests one of the recordings that are missing because the network was lost. */
function fetchGap(state: WalkmanState, { effects, random }: WalkmanTurn): void {
  const { playOrder, currentIndex } = state;
  const { queueGeneration, tracks, isWhole } = state.load!;
  if (!isWhole) return;
  const found = new Set(tracks.map(({ walkmanMeta }) => walkmanMeta.sourceIndex));
  const gaps = remainingPositions(currentIndex, playOrder.length, goesRound(state))
    .map((place) => playOrder[place]!)
    .filter((item) => !found.has(item));
  // Picks an item at random: the first one may have no recording at all, and would keep the others waiting.
  if (gaps.length)
    effects.push({ type: 'fetchGap', load: queueGeneration, item: gaps[Math.floor(random() * gaps.length)]! });
}

function markSentenceCompleted(state: WalkmanState, item: number, { effects }: WalkmanTurn): WalkmanState {
  if (state.heard.includes(item)) return state;
  effects.push({ type: 'tellHeard', item });
  return { ...state, heard: [...state.heard, item] };
}

function complete(state: WalkmanState, turn: WalkmanTurn): WalkmanState {
  const startsNextLesson = state.lesson.settings.completionBehavior === 'nextLesson';
  // No pause before the next lesson: phones can forbid apps in the background to start playing.
  if (!startsNextLesson) turn.effects.push({ type: 'pause' });
  const completed: WalkmanState = { ...unload(state, turn), status: 'paused', isOver: true, startsNextLesson };
  turn.effects.push({ type: 'tellComplete' });
  return completed;
}

function followEnd(state: WalkmanState, load: Load, turn: WalkmanTurn): WalkmanState {
  const marked = markSentenceCompleted(state, load.tracks.at(-1)!.walkmanMeta.sourceIndex, turn);
  const playing = { ...marked, status: 'playing' } as const; // at its end, the player reports a pause
  if (!load.isWhole) return goOnWith(playing, 0, turn);
  if (goesRound(state)) return goOnWith({ ...playing, heard: [] }, 0, turn);
  // The next lesson isn't loaded yet, so this lesson is played again from its first item.
  if (state.lesson.isNextOnItsWay) return moveToOrderIndex({ ...playing, heard: [] }, 0, turn);
  return complete(marked, turn);
}

/** If a recording can't be played, loads it once more, since a phone short of space can have deleted the file. */
function followFailure(
  state: WalkmanState,
  load: Load,
  track: WalkmanTrack | undefined,
  turn: WalkmanTurn,
): WalkmanState {
  if (!track) return reloadActiveQueue(state, turn);
  const recording = recordingOf(track);
  const isBroken = state.failedOnce.includes(recording);
  turn.effects.push({ type: 'discard', load: load.queueGeneration, file: track.url, isBroken });
  return isBroken ? state : { ...state, failedOnce: [...state.failedOnce, recording] };
}
