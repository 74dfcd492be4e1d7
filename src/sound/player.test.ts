/*
 * Runs the player on a fake device and fake files, and compares a log of what sounded at which
 * millisecond. `createStudio` builds both fakes, and its options choose which recordings fail and
 * how. Each test plays a plan, advances the simulated clock, and reads the log, the answer of
 * `play` or the number of files still held. The timers must be faked before a studio is created,
 * since its log counts from that moment.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { ClipEnd, OpenClip } from '@/platform/audioClip';
import { releaseAudioMutex, takeAudioMutex } from './audioOwner';
import { createPlayer } from './player';

/** A fake device with recordings of 400 ms. */
function createStudio({
  missing = [] as string[],
  broken = [] as string[],
  cleared = [] as string[],
  silent = [] as string[],
  network = 0,
} = {}) {
  // Entries such as `400 a ended`: milliseconds since the studio was created, then the event.
  const log: string[] = [];
  const startedAt = Date.now();
  const note = (text: string) => log.push(`${Date.now() - startedAt} ${text}`);
  // Holds minus releases for each address. A count that stays above 0 is a file that is still
  // kept.
  const held = new Map<string, number>();
  const openClip: OpenClip = (file) => {
    const name = String(file);
    let end: (result: ClipEnd) => void = () => {};
    return {
      play({ from = 0, to = 400, rate }) {
        note(`${name} sounds${from ? ` from ${from}` : ''}`);
        return new Promise((resolve) => {
          // A cleared file fails until it has been discarded, as if it were then downloaded anew.
          // A broken one fails each time.
          const isCleared = cleared.includes(name) && !log.join().includes(`${name} discarded`);
          const result = isCleared || broken.includes(name) ? 'failed' : 'ended';
          // A part from 100 to 300 at double speed takes 200 / 2 = 100 ms.
          const timer = setTimeout(() => end(result), (to - from) / rate);
          // Without its timer, such a clip ends only when it's stopped.
          if (silent.includes(name)) clearTimeout(timer);
          end = (result) => {
            clearTimeout(timer);
            // A clip ends once: a later `stop` or `release` neither logs nor resolves again.
            end = () => {};
            note(`${name} ${result}`);
            resolve(result);
          };
        });
      },
      stop: () => end('stopped'),
      length: () => 400,
      release: () => end('stopped'),
    };
  };
  const files = {
    async hold(address: string) {
      // Counted before the wait for the network, so a plan that is stopped during the download
      // must release its file too.
      held.set(address, (held.get(address) ?? 0) + 1);
      if (network) await new Promise((resolve) => setTimeout(resolve, network));
      // A missing file also counts as held until it's released.
      return missing.includes(address) ? null : address;
    },
    fetch: async () => true,
    release: (address: string) => void held.set(address, held.get(address)! - 1),
    discard: async (address: string) => void note(`${address} discarded`),
  };
  return { log, held, player: createPlayer({ files, openClip }) };
}

const plan = (...addresses: string[]) => ({ spans: addresses.map((address) => ({ address })) });

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it('says a word twice with a pause, and tells which part sounds', async () => {
  const { player, log } = createStudio();
  const spans: unknown[] = [];
  // The first `a` ends at 400, the pause lasts until 1400, and the second ends at 1800. `null`
  // comes after the last part, not in the pause.
  const heard = player.play({ spans: [{ address: 'a', pause: 1000 }, { address: 'a' }] }, (span) => spans.push(span));
  await vi.runAllTimersAsync();
  expect(await heard).toBe(true);
  expect(log).toEqual(['0 a sounds', '400 a ended', '1400 a sounds', '1800 a ended']);
  expect(spans).toEqual([0, 1, null]);
});

// With 50 ms of network, the old word sounds from 50 to 450 and its pause lasts until 1450, so the
// three moments fall into the sound, the pause and the download.
it.each([
  ['while it sounds', 200],
  ['in the pause', 700],
  ['before it has come from the network', 20],
])('a new word silences the old one at once: %s', async (_when, moment) => {
  const { player, log, held } = createStudio({ network: 50 });
  const first = player.play({
    spans: [
      { address: 'old', pause: 1000 },
      { address: 'old', pause: 0 },
    ],
  });
  await vi.advanceTimersByTimeAsync(moment);
  const second = player.play(plan('new'));
  expect(await first).toBe(false);
  // Leaves out what the old word has logged until now, so anything it did later would show up
  // among the entries of the new one.
  const before = log.length;
  await vi.runAllTimersAsync();
  expect(await second).toBe(true);
  expect(log.slice(before)).toEqual([`${moment + 50} new sounds`, `${moment + 450} new ended`]);
  expect([...held.values()]).toEqual([0, 0]);
});

it.each([
  ['is missing', { missing: ['b'] }],
  ['is broken', { broken: ['b'] }],
  ['never reports its end', { silent: ['b'] }],
])('answers when a recording %s, and plays the next plan', async (_what, faults) => {
  const { player, log } = createStudio(faults);
  const heard = player.play(plan('a', 'b', 'c'));
  // Long enough for the player to give up on a recording that never reports its end.
  await vi.advanceTimersByTimeAsync(6000);
  expect(await heard).toBe(false);
  expect(log.join()).not.toContain('c sounds');
  // Only a recording that failed to play is discarded, not one that is missing or silent.
  expect(log.join().includes('b discarded')).toBe('broken' in faults);
  const next = player.play(plan('a'));
  await vi.runAllTimersAsync();
  expect(await next).toBe(true);
});

it('passes over what it can do without', async () => {
  const { player, log } = createStudio({ missing: ['missing'], broken: ['broken'] });
  // What can't be played is passed over without its pause: `broken` is tried twice, fails for good
  // at 800, and `there` sounds at 800, not 1100. The last part isn't optional, so the answer is
  // still false.
  const parts = ['missing', 'broken', 'there'].map((address) => ({ address, pause: 300, isOptional: true }));
  const heard = player.play({ spans: [...parts, { address: 'missing' }] });
  await vi.runAllTimersAsync();
  expect(await heard).toBe(false);
  expect(log).toEqual([
    '0 broken sounds',
    '400 broken failed',
    '400 broken discarded',
    '400 broken sounds',
    '800 broken failed',
    '800 broken discarded',
    '800 there sounds',
    '1200 there ended',
  ]);
});

it('says a word again although a full phone has cleared its file', async () => {
  const { player, log } = createStudio({ cleared: ['a'] });
  const heard = player.play(plan('a'));
  await vi.runAllTimersAsync();
  expect(await heard).toBe(true);
  // The two entries left out are the first attempt, which fails at 400.
  expect(log.slice(2)).toEqual(['400 a discarded', '400 a sounds', '800 a ended']);
});

it('begins at once with what was made ready, and keeps no more than that', async () => {
  const { player, log, held } = createStudio({ network: 300 });
  player.prepare(['a', 'b', 'c', 'd']);
  await vi.advanceTimersByTimeAsync(1000);
  player.play(plan('b'));
  // Lets promises settle without any time passing: `b` sounds at 1000, and a new download would
  // have delayed it to 1300.
  await vi.advanceTimersByTimeAsync(0);
  expect(log).toEqual(['1000 b sounds']);
  player.prepare(['b', 'c']);
  await vi.runAllTimersAsync();
  // The new list replaces the old one, so `a` and `d` are let go. `b` has been played to its end
  // but stays held, because it's on the list.
  expect(Object.fromEntries(held)).toEqual({ a: 0, b: 1, c: 1, d: 0 });
  player.release();
  await vi.runAllTimersAsync();
  expect(Object.fromEntries(held)).toEqual({ a: 0, b: 0, c: 0, d: 0 });
});

it('falls silent when somebody else takes the sound, and silences them in turn', async () => {
  const { player, log } = createStudio();
  const heard = player.play(plan('a'));
  await vi.advanceTimersByTimeAsync(100);
  const silenceOther = vi.fn();
  takeAudioMutex('other', silenceOther);
  expect(await heard).toBe(false);
  expect(log).toEqual(['0 a sounds', '100 a stopped']);
  player.play(plan('a'));
  expect(silenceOther).toHaveBeenCalledOnce();
  // The owner of the sound is kept in a global, so it's given back here for the tests that follow.
  player.release();
  releaseAudioMutex('other');
});

it('plays a part of a recording, faster', async () => {
  const { player, log } = createStudio();
  const heard = player.play({ spans: [{ address: 'a', from: 100, to: 300 }], rate: 2 });
  await vi.runAllTimersAsync();
  expect(await heard).toBe(true);
  expect(log).toEqual(['0 a sounds from 100', '100 a ended']);
});
