/*
 * Runs event lists through the pure step function `stepWalkman` and checks the resulting state and
 * the types of the requested effects, so no player, network or timer is involved. Each test first
 * builds a state with `follow`, then often passes it back in as the starting point for the events
 * under test. Answers from outside, such as fetched tracks or the permission, are played by hand
 * as events, and their `load` number must match the state's current load to count.
 */
import { expect, it } from 'vitest';
import { DEFAULT_WALKMAN_SETTINGS } from '@/app/settings/learnSettings';
import type { WalkmanTrack } from './queue';
import { startWalkman, stepWalkman, type WalkmanEffect, type WalkmanEvent, type WalkmanState } from './walkmanState';

const inOrder = { ...DEFAULT_WALKMAN_SETTINGS, shuffle: false };
const items = ['one', 'two', 'three'].map((english) => ({ english }));
const lesson = {
  items,
  settings: inOrder,
  accent: 'american',
  volume: 100,
  rate: 1,
  title: '',
  isNextOnItsWay: false,
};
const tracks: WalkmanTrack[] = [
  { url: 'one.mp3', title: 'one', walkmanMeta: { type: 'sentence', sourceIndex: 0, repeatIndex: 0 } },
];

/**
 * Each call collects effects in a new list, so the effects of a setup call don't show up in the
 * result of the next one. Time stands at 0 and `random` gives 0, which keeps results repeatable.
 */
function follow(events: readonly WalkmanEvent[], from = startWalkman()): { state: WalkmanState; effects: string[] } {
  const effects: WalkmanEffect[] = [];
  const state = events.reduce(
    (before, event) => stepWalkman(before, event, { now: 0, random: () => 0, effects }),
    from,
  );
  return { state, effects: effects.map(({ type }) => type) };
}

const asked: WalkmanEvent[] = [{ type: 'updated', lesson }, { type: 'started' }];
/**
 * Starting only asks for permission; the answer creates load 1, still without tracks.
 */
const begun: WalkmanEvent[] = [...asked, { type: 'permissionAnswered' }];

it.each<WalkmanEvent>([
  { type: 'fetched', load: 1, items: [0], tracks },
  { type: 'loaded', load: 1, tracks },
  { type: 'loadFailed', load: 1 },
  { type: 'gapFilled', load: 1 },
  { type: 'playing', isPlaying: false },
  { type: 'ended' },
  { type: 'failed', index: 0 },
])('what comes late, about tracks that are no more, changes nothing: %o', (late) => {
  // The jump finds no track for the third item, so it replaces load 1 with load 2. Events numbered
  // 1 are then dropped by their number, and the playlist's own events because load 2 has no tracks
  // yet.
  const { state } = follow([...begun, { type: 'jumped', orderIndex: 2 }]);
  expect(state).toMatchObject({ status: 'playing', load: { queueGeneration: 2 } });
  expect(follow([late], state)).toEqual({ state, effects: [] });
});

it('begins anew after its end, or at the word that was chosen since', () => {
  const settings = { ...inOrder, completionBehavior: 'pause' as const };
  // The track must belong to item 2, because beginning a track sets the current index from its
  // `sourceIndex`.
  const last = tracks.map((track) => ({ ...track, walkmanMeta: { ...track.walkmanMeta, sourceIndex: 2 } }));
  const { state: ended } = follow([
    { type: 'updated', lesson: { ...lesson, settings } },
    { type: 'jumped', orderIndex: 2 },
    { type: 'started' },
    { type: 'permissionAnswered' },
    { type: 'fetched', load: 1, items: [2], tracks: last },
    { type: 'loaded', load: 1, tracks: last },
    { type: 'ended' },
  ]);
  expect(ended).toMatchObject({ status: 'paused', currentIndex: 2, load: null });
  const again: WalkmanEvent[] = [{ type: 'resumed' }, { type: 'permissionAnswered' }];
  expect(follow(again, ended).state).toMatchObject({ currentIndex: 0, load: { awaited: [0, 1, 2] } });
  // Moving from index 2 to 1 clears `isOver`, so playback begins there and awaits items 1 and 2
  // instead of all three.
  expect(follow([{ type: 'moved', step: -1 }, ...again], ended).state).toMatchObject({ load: { awaited: [1, 2] } });
});

it('stays silent when the learner leaves before answering what it asks', () => {
  const { state } = follow([...asked, { type: 'left' }]);
  // Leaving clears `isAsking`, so the late answer no longer begins playback.
  const answered = follow([{ type: 'permissionAnswered' }], state);
  expect(answered).toMatchObject({ state: { status: 'stopped', load: null }, effects: [] });
});

it('begins a word anew once, not twice, when another one is chosen right after a setting', () => {
  const settings = { ...inOrder, playCount: inOrder.playCount + 1 };
  const changed = follow([...begun, { type: 'updated', lesson: { ...lesson, settings } }]).state;
  expect(changed.due?.event).toEqual({ type: 'outdated' });
  // The jump prepares a new queue at once, which clears the pending rebuild.
  expect(follow([{ type: 'jumped', orderIndex: 2 }], changed).state.due).toBeNull();
});

it('tells when the next word begins by itself, but not when the learner asks for it', () => {
  const next: WalkmanTrack = { ...tracks[0]!, walkmanMeta: { type: 'sentence', sourceIndex: 1, repeatIndex: 0 } };
  const both = [...tracks, next];
  const { state } = follow([...begun, { type: 'fetched', load: 1, items: [0, 1], tracks: both }]);
  const { state: playing } = follow([{ type: 'loaded', load: 1, tracks: both }], state);
  const goesOn: WalkmanEvent = { type: 'track', index: 1 };
  expect(follow([goesOn], playing).effects).toContain('cameByItself');
  // The move has already set the current index to 1, so the track event finds no change.
  expect(follow([{ type: 'moved', step: 1 }, goesOn], playing).effects).not.toContain('cameByItself');
});
