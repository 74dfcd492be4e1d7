/*
 * Plays clips with both implementations under fake timers. The import ending in .ts gets the
 * Android one, which runs on the Player class below in place of expo-audio; the other gets the
 * browser one, which runs on a media element. Time moves only through pass, so reports, seeks and
 * endings arrive in a fixed order.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { openClip as openInBrowser } from './audioClip';
import { openClip } from './audioClip.ts';

/**
 * Read when a player is made or gets its file again, so a change has no effect on a file already
 * loaded.
 */
let areFilesBroken = false;

/** Cheap phones report "playing" this long before the sound starts. */
const DEVICE_DELAY_MS = 60;
const audibleMs: number[] = [];

/** Like Android's player, it sends events and the results of calls a moment later, but in order. */
class Player {
  volume = 1;
  duration = 0.4;
  startedAt = 0;
  get currentTime() {
    // Stays 0 until the device delay is over: 100 ms after play, the position is 0.04 s.
    return Math.max(0, performance.now() - this.startedAt - DEVICE_DELAY_MS) / 1000;
  }
  listen = (_status: object) => {};
  state: 'ready' | 'failed' = 'ready';
  isPlaying = false;
  constructor() {
    this.replace();
  }
  report(status: object) {
    // The listener is looked up when the timer fires, so an error from the constructor still
    // reaches a listener added after it.
    setTimeout(() => this.listen({ playing: this.isPlaying, isBuffering: false, currentTime: 0, ...status }), 5);
  }
  replace() {
    this.state = areFilesBroken ? 'failed' : 'ready';
    if (areFilesBroken) this.report({ error: 'Source error' });
  }
  addListener(_event: string, listen: (status: object) => void) {
    this.listen = listen;
  }
  play() {
    if (this.state === 'failed') return;
    this.isPlaying = true;
    this.startedAt = performance.now();
    this.report({ playing: true });
  }
  pause() {
    if (this.isPlaying) {
      // Notes how much was heard. A pause while nothing plays adds no entry.
      audibleMs.push(this.currentTime * 1000);
      this.report({ playing: false });
    }
    this.isPlaying = false;
  }
  /**
   * Takes as long as a report, so reports sent before the seek arrive before it ends.
   */
  seekTo = () => new Promise((resolve) => setTimeout(resolve, 5));
  setPlaybackRate() {}
}
vi.mock('expo-audio', () => ({ createAudioPlayer: () => new Player() }));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

const PART = { from: 0, to: 100, rate: 1, volume: 1 };

it('on Android, sounds again from its beginning while what it said of the last time is still on its way', async () => {
  const clip = openClip('file:///word.mp3');
  const first = clip.play(PART);
  await pass(6); // the sound has started, but hasn't been reported
  // This seek ends at 11 ms, after the old reports due at 10 and 11 ms, so neither is taken for
  // the second play.
  const second = clip.play(PART);
  expect(await first).toBe('stopped');
  await pass(500);
  expect(await second).toBe('ended');
});

it('on Android, a syllable is heard to its end, though the device begins to sound later than it says', async () => {
  const played = openClip('file:///word.mp3').play(PART);
  await pass(500);
  expect(await played).toBe('ended');
  // The clip stops once 8 ms or less are left, so at least 92 ms are heard. Waiting 100 ms from
  // the "playing" report would give only about 45.
  expect(audibleMs.at(-1)).toBeGreaterThan(90);
});

it('on Android, a file that was broken when it was made ready is told as broken, and plays once it is whole', async () => {
  areFilesBroken = true;
  const clip = openClip('file:///word.mp3');
  await pass(20);
  const play = () => {
    const played = clip.play(PART);
    // Time has to move before the result is awaited, or the play would never end.
    return pass(500).then(() => played);
  };
  // This play loads the file again while it is still broken. The new error arrives before the seek
  // ends, so the player isn't started.
  expect(await play()).toBe('failed');
  areFilesBroken = false;
  expect(await play()).toBe('ended');
});

it('in browsers, a phone call ends it for good, until the learner plays it again', async () => {
  // The spy still calls through; it is here to get hold of the element, which the clip keeps to
  // itself.
  const play = vi.spyOn(HTMLMediaElement.prototype, 'play');
  const clip = openInBrowser('blob:word');
  const played = clip.play({ rate: 1, volume: 1 });
  const element = play.mock.contexts[0] as HTMLMediaElement;
  element.pause(); // as the browser does when the phone rings
  expect(await played).toBe('stopped');
  await element.play(); // as the browser does after the call
  // The onplay handler left by the ended play pauses the element at once. The next clip.play
  // removes that handler first.
  expect(element.paused).toBe(true);
  void clip.play({ rate: 1, volume: 1 });
  expect(element.paused).toBe(false);
});
