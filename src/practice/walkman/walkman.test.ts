/*
 * Drives the walkman with events against a simulated phone on a fake clock. A test builds its
 * phone, sends events or lets the device tell some, moves the clock on, and compares the log, the
 * host's calls and the shown state with what it expects. The phone has already sent its lesson
 * when a test gets it. Words serve as their own file addresses and pauses are files named by their
 * length in ms, so the log reads as what the learner would hear, with discarded files in between.
 */
import { beforeEach, afterEach, expect, it, vi } from 'vitest';
import { VOLUME_LIMITS } from '@/app/settings/bookSettingRules';
import type { WalkmanSettings } from '@/app/settings/learnSettings';
import type { PlaylistEvent } from '@/platform/audioPlaylist';
import { isLatePress } from '@/platform/latePresses';
import { takeAudioMutex } from '@/sound/audioOwner';
import { createWalkman, type WalkmanHost } from './createWalkman';
import { NEXT_LESSON_MS, NO_AUDIO, playbackOf } from './walkmanState';

/**
 * Pauses take it too, whatever length their name gives: "1500" sounds for 1000 ms here, so a word
 * and its pause make 2000 ms.
 */
const TRACK_MS = 1000;

/** A simulated phone, on which each track takes a second. */
function createPhone(options: { words?: string[]; missing?: string[]; network?: number; rate?: number } = {}) {
  const { words = ['one', 'two', 'three'], missing = [], network = 0 } = options;
  const log: string[] = [];
  const device = {
    isBroken: false,
    files: [] as string[],
    index: 0,
    loops: false,
    isPlaying: false,
    volume: 1,
    title: '',
  };
  let tell: (event: PlaylistEvent) => void = () => {};
  let timer: ReturnType<typeof setTimeout>;

  function sound() {
    // A skip must drop the old timer, or the former track would still move the index on.
    clearTimeout(timer);
    if (!device.isPlaying || device.index >= device.files.length) return;
    log.push(device.files[device.index]!);
    timer = setTimeout(() => {
      device.index += 1;
      // With the loop on, the index returns to 0 and the list never ends. Otherwise it stays
      // behind the last track, just where files added later will lie; those are silent until a
      // skip.
      if (device.index === device.files.length && device.loops) device.index = 0;
      if (device.index === device.files.length) return tell({ type: 'ended' });
      // The next track is logged before the listener hears of it, so when the listener skips at
      // once, both are in the log.
      sound();
      tell({ type: 'track', index: device.index });
    }, TRACK_MS);
  }

  // Holds minus releases for each address: 0 means that the walkman has given the file back.
  const held = new Map<string, number>();
  const host = {
    onIndexChange: vi.fn(),
    onSentenceComplete: vi.fn(),
    onComplete: vi.fn(),
    onFailure: vi.fn(),
  } satisfies WalkmanHost;
  const askPermission = vi.fn(async () => {});
  const walkman = createWalkman({
    openPlaylist(listen) {
      tell = listen;
      return {
        async load(files) {
          if (device.isBroken) throw new Error('no player');
          clearTimeout(timer);
          // A new list is silent at its first track until `play` is called.
          Object.assign(device, { files: [...files], index: 0, isPlaying: false });
        },
        add: (files) => void device.files.push(...files),
        skipTo(index) {
          // A skip to the present track starts it anew without telling the listener.
          const isOther = index !== device.index;
          device.index = index;
          sound();
          if (isOther) listen({ type: 'track', index });
        },
        play() {
          // Playing twice doesn't start the track again. After a pause it does, from the
          // beginning, and the track is logged once more.
          const wasPlaying = device.isPlaying;
          device.isPlaying = true;
          if (!wasPlaying) sound();
        },
        pause() {
          device.isPlaying = false;
          clearTimeout(timer);
        },
        setLoop: (isOn) => void (device.loops = isOn),
        setVolume: (volume) => void (device.volume = volume),
        setRate() {},
        show: ({ title }) => void (device.title = title),
        close() {
          clearTimeout(timer);
          Object.assign(device, { files: [], isPlaying: false });
        },
      };
    },
    files: {
      fetch: async () => true,
      async hold(address) {
        held.set(address, (held.get(address) ?? 0) + 1);
        if (network) await new Promise((resolve) => setTimeout(resolve, network));
        // Looked up after the delay and in the test's own array, so emptying that array brings the
        // network back. An answer of null was counted as held as well and needs its release.
        return missing.includes(address) ? null : address;
      },
      release: (address) => void held.set(address, held.get(address)! - 1),
      discard: async (address) => void log.push(`${address} discarded`),
    },
    findAudio: async ({ english }) => ({ sentence: String(english), translation: null }),
    findSilence: async (ms) => `${ms}`,
    askPermission,
    // Always the same draw, so that a choice left to chance gives the same log in each run.
    random: () => 0,
  });
  const { send } = walkman;
  walkman.setHost(host);
  let settings: WalkmanSettings = {
    playCount: 1,
    repeatIntervalMs: 1000,
    sentenceIntervalMs: 1500,
    shuffle: false,
    showText: true,
    completionBehavior: 'pause',
  };
  const update = (change: Partial<WalkmanSettings> = {}, items = words, isNextOnItsWay = false) => {
    // Changes add up over a test's calls, and the rate is read anew from `options` each time. The
    // items are new objects even when their words are the same.
    settings = { ...settings, ...change };
    const { rate = 1 } = options;
    const lesson = { accent: 'american', volume: 40, rate, title: 'Lesson 1', isNextOnItsWay };
    send({ type: 'updated', lesson: { ...lesson, items: items.map((english) => ({ english })), settings } });
  };
  update();
  const start = () => {
    send({ type: 'started' });
    // Zero ms don't move the clock, but let the promises that are already waiting settle.
    return pass(0);
  };
  const shown = () => playbackOf(walkman.getState());
  return {
    send,
    start,
    shown,
    askPermission,
    device,
    log,
    host,
    held,
    update,
    tell: (event: PlaylistEvent) => tell(event),
  };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * The async variant lets promises settle between timers; without that, files would not arrive
 * while the clock moves.
 */
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

it('plays each word and its pause, tells what was heard, and ends paused', async () => {
  const { start, shown, log, host, device } = createPhone();
  await start();
  expect(device).toMatchObject({ title: 'one', volume: VOLUME_LIMITS.min / 100 });
  // "one" sounds until 1000 and its pause until 2000, so this is the very moment at which "two"
  // begins.
  await pass(2 * TRACK_MS);
  expect([device.title, isLatePress()], 'a press now was meant for the first word').toEqual(['two', true]);
  await pass(10_000);
  expect(log).toEqual(['one', '1500', 'two', '1500', 'three', '1500']);
  expect(host.onSentenceComplete.mock.calls).toEqual([[0], [1], [2]]);
  expect(host.onComplete.mock.calls).toEqual([[{ completionBehavior: 'pause' }]]);
  expect(shown()).toMatchObject({ isPlaying: false, isPaused: true, completedCount: 3 });
});

it('a pause lasts as long as was chosen, however slowly the words are played, and when that changes', async () => {
  const speed = { rate: 0.5 };
  const { start, log, update } = createPhone(speed);
  update({ sentenceIntervalMs: 5900 });
  await start();
  await pass(1500);
  // At half speed a file lasts twice as long: 2950 / 0.5 gives the 5900 ms that were chosen.
  expect(log).toEqual(['one', '2950']);
  // The phone kept this object, so the next `update` sends the new rate. The pause file no longer
  // fits, and "one" begins again with another.
  speed.rate = 1;
  update();
  await pass(1500);
  expect(log.slice(2)).toEqual(['one', '5900']);
});

it('asks once for its controls, however often the learner taps', async () => {
  const { start, log, askPermission } = createPhone();
  await Promise.all([start(), start()]);
  expect(askPermission).toHaveBeenCalledOnce();
  await pass(100);
  expect(log).toEqual(['one']);
});

it('goes round, also when it began in the middle, and counts each round anew', async () => {
  const { send, start, shown, log, host, update } = createPhone();
  update({ completionBehavior: 'loop' });
  send({ type: 'jumped', orderIndex: 1 });
  await start();
  // Four words with their pauses end at 8000, so "three" is sounding for the second time. The
  // first round ended with the lesson's last word at 4000; "one" and "two" since then make the
  // count 2.
  await pass(8500);
  expect(log.filter((track) => track !== '1500')).toEqual(['two', 'three', 'one', 'two', 'three']);
  expect(host.onSentenceComplete.mock.calls.flat()).toEqual([1, 2, 0, 1]);
  expect(shown().completedCount).toBe(2);
  expect(host.onComplete).not.toHaveBeenCalled();
});

it('sounds once more until the next lesson is there, also when it began in the middle', async () => {
  const { send, start, log, host, update } = createPhone();
  update({ completionBehavior: 'nextLesson' }, undefined, true);
  send({ type: 'jumped', orderIndex: 2 });
  await start();
  // "three" ends its pause at 2000 and a full round at 8000, so the next lesson arrives during
  // "one". The round still goes on to its end at 14000, and only then is the lesson complete.
  await pass(9500);
  update({}, undefined, false);
  await pass(10_000);
  expect(log.filter((track) => track !== '1500')).toEqual(['three', 'one', 'two', 'three', 'one', 'two', 'three']);
  expect(host.onComplete).toHaveBeenCalledOnce();
});

it.each([
  ['the buttons of the page', (phone: ReturnType<typeof createPhone>) => phone.send({ type: 'moved', step: 1 })],
  [
    'a headset, after Android has moved by one track',
    (phone: ReturnType<typeof createPhone>) => {
      // The track after a word is its pause, so the device's own index doesn't tell which word is
      // meant.
      phone.device.index += 1;
      phone.tell({ type: 'skipped', step: 1 });
    },
  ],
])('three quick presses on "next" lead three words on: %s', async (_what, press) => {
  const phone = createPhone({ words: ['a', 'b', 'c', 'd', 'e'] });
  await phone.start();
  await pass(100);
  // Nothing is awaited between the presses: each must count from the place the last one chose, not
  // from the word that sounds. From "a" that gives "b", "c", "d".
  for (let times = 0; times < 3; times += 1) press(phone);
  await pass(100);
  expect([phone.log.at(-1), phone.device.title]).toEqual(['d', 'd']);
  expect(phone.host.onSentenceComplete).not.toHaveBeenCalled();
});

it.each([
  ['the first words', ['one', 'two'], ['three']],
  ['the last words', ['two', 'three'], ['one']],
])('passes over %s when they have no recording, and still comes to the end', async (_what, missing, heard) => {
  const { start, log, host } = createPhone({ missing });
  await start();
  await pass(10_000);
  expect(log.filter((track) => track !== '1500')).toEqual(heard);
  expect(host.onComplete).toHaveBeenCalledOnce();
});

it.each(['loop', 'pause'] as const)(
  '%s: words that a lost network kept back come once it is there again',
  async (end) => {
    const missing = ['three', 'four'];
    const { send, start, log, update, held } = createPhone({ words: ['one', 'two', 'three', 'four'], missing });
    update({ completionBehavior: end, playCount: 2 });
    await start();
    await pass(1500);
    missing.length = 0;
    // This stops at 15500. "two" can't begin before 4000, and twelve tracks follow from its new
    // start, so a loop reaches "one" again at 16000 at the earliest and both endings give the same
    // log.
    await pass(14_000);
    const words = log.filter((track) => !Number(track)).join(' ');
    expect(words).toBe('one one two two two three three four four'); // "two" starts again when more words come
    send({ type: 'left' });
    expect([...held.values()].every((count) => count === 0)).toBe(true);
  },
);

it('goes on with what is there when the learner moves on in a tunnel', async () => {
  const { send, start, log, host } = createPhone({ missing: ['two', 'three'] });
  await start();
  await pass(100);
  send({ type: 'moved', step: 1 });
  await pass(100);
  // Neither later word can be had, so the walkman comes back to "one" and starts it anew.
  expect(log).toEqual(['one', 'one']);
  expect(host.onFailure).not.toHaveBeenCalled();
});

it('says so when nothing can be played', async () => {
  const { start, shown, host } = createPhone({ missing: ['one', 'two', 'three'] });
  await start();
  expect(host.onFailure).toHaveBeenCalledWith(NO_AUDIO);
  expect(shown()).toMatchObject({ isPlaying: false, isLoaded: false });
});

it('says so when the device has no player for it, and tries again', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const { start, shown, host, device, log } = createPhone();
  device.isBroken = true;
  await start();
  expect(host.onFailure).toHaveBeenCalledWith(NO_AUDIO);
  expect(shown().isPlaying).toBe(false);
  device.isBroken = false;
  await start();
  expect(log).toEqual(['one']);
});

it('says its words again while others are slow to come, and goes on with them', async () => {
  const { start, shown, log, host } = createPhone({ network: 5000, words: ['one', 'two'] });
  void start();
  await pass(4000);
  expect(shown()).toMatchObject({ isPlaying: true, isWaiting: true });
  // "one" arrives at 5000 and only then is "two" asked for, which takes until 10000. At 8900 "one"
  // is therefore in its second play; a third fills the time until "two" sounds at 11000.
  await pass(4900);
  expect(log).toEqual(['one', '1500', 'one', '1500']);
  expect(shown()).toMatchObject({ isPlaying: true, isWaiting: false });
  expect(host.onComplete).not.toHaveBeenCalled();
  await pass(10_000);
  expect(log.slice(4)).toEqual(['one', '1500', 'two', '1500']);
  expect(host.onComplete).toHaveBeenCalledOnce();
});

it('silences a word that sounds when a headset lets it go on', async () => {
  const { start, shown, tell } = createPhone();
  await start();
  const silenceWord = vi.fn();
  // Taking the mutex pauses the walkman. When the headset starts it again, it has to take the
  // mutex back, which calls `silenceWord`.
  takeAudioMutex('word', silenceWord);
  expect(shown().isPaused).toBe(true);
  tell({ type: 'playing', isPlaying: true });
  expect(silenceWord).toHaveBeenCalledOnce();
  expect(shown().isPlaying).toBe(true);
});

it('stays silent when the learner pauses while the first word is on its way', async () => {
  const { send, start, log } = createPhone({ network: 500 });
  void start();
  await pass(100);
  send({ type: 'paused' });
  await pass(5000);
  expect(log).toEqual([]);
  send({ type: 'resumed' });
  // The file came while the walkman was paused, so it sounds well within the 500 ms that a new
  // request would take.
  await pass(100);
  expect(log).toEqual(['one']);
});

it('takes up a changed setting after the last step, with the same word', async () => {
  const { start, log, update } = createPhone();
  await start();
  await pass(2100);
  for (const playCount of [2, 3]) {
    update({ playCount });
    // The second change comes before the first has had any effect, so "two" begins anew just once,
    // with the last value.
    await pass(200);
  }
  update({ showText: false });
  expect(log).toEqual(['one', '1500', 'two']);
  await pass(2500);
  // 1000 is the pause between two plays of a word, 1500 the one before the next word.
  expect(log.slice(3)).toEqual(['two', '1000', 'two']);
});

it('plays on when the list only looks new, and keeps the word when another one has left', async () => {
  const { start, log, host, update } = createPhone();
  await start();
  await pass(2100);
  update();
  await pass(100);
  expect(log).toEqual(['one', '1500', 'two']);
  // "two" moves from place 1 to place 0, and the host has to be told so although the word stays.
  update({}, ['two', 'three']);
  await pass(100);
  expect(log.at(-1)).toBe('two');
  expect(host.onIndexChange).toHaveBeenLastCalledWith(0);
});

it('jumps back to a word that was not to come any more', async () => {
  const { send, start, log } = createPhone();
  send({ type: 'jumped', orderIndex: 1 });
  await start();
  await pass(100);
  send({ type: 'jumped', orderIndex: 0 });
  await pass(100);
  expect(log).toEqual(['two', 'one']);
});

it('fetches a recording that cannot be played once more, then goes on without it', async () => {
  const { start, log, tell } = createPhone();
  await start();
  await pass(2100);
  // The list is "one", its pause, "two": index 2 is the word that sounds.
  tell({ type: 'failed', index: 2 });
  await pass(100);
  expect(log.slice(2)).toEqual(['two', 'two discarded', 'two']);
  // The reloaded list begins with "two", which is now index 0. It fails again without having been
  // played through, so it is given up.
  tell({ type: 'failed', index: 0 });
  await pass(100);
  expect(log.slice(5)).toEqual(['two discarded', 'three']);
});

it('fetches a recording anew as often as a full phone clears it between two rounds', async () => {
  const { start, log, tell, update } = createPhone();
  update({ completionBehavior: 'loop' });
  await start();
  for (let round = 0; round < 3; round++) {
    tell({ type: 'failed', index: 0 });
    await pass(6100); // a whole round
    // Taking the entries out leaves only the new round for the next check. Unlike a word that
    // fails twice in a row, "one" was played through in between, so it is fetched again each time.
    expect(log.splice(log.lastIndexOf('one discarded'))).toContain('one');
  }
});

it.each([
  ['pause', 0],
  ['nextLesson', NEXT_LESSON_MS],
] as const)('a page that is left gives everything back: %s', async (completionBehavior, delay) => {
  const { send, start, device, held, update } = createPhone();
  update({ completionBehavior });
  await start();
  // For the next lesson, 5100 lies within the last pause, after the three words. For "pause", the
  // page is left in the middle of "one".
  await pass(delay ? 5100 : 100);
  send({ type: 'left' });
  // On the way to the next lesson the playlist outlives the page, so that the lesson can take it
  // over. None does here, and it is closed after the delay.
  expect(device.files.length > 0).toBe(delay > 0);
  await pass(delay);
  expect(device).toMatchObject({ files: [], isPlaying: false });
  expect([...held.values()].every((count) => count === 0)).toBe(true);
});
