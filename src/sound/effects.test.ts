/*
 * Plays sounds through a fake audio context and checks which are heard, how loud, and how long a
 * caller waits. The fakes pass a file's name along in place of its data, from `fetch` through
 * decoding to the node that starts, which writes it to `heard`. Time is simulated, so a sound ends
 * only when a test advances the clock. Settings and the audio mode are kept by the modules under
 * test, so the tests set what they depend on.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { VOLUME_LIMITS } from '@/app/settings/bookSettingRules';
import { updateBookSettings } from '@/app/settings/useLearnSettings';
import { setAudioMode } from '@/platform/audioMode';
import { prepareDevice, releaseAudioMutex, takeAudioMutex } from './audioOwner';
import { KEY_SOUND_INTERVAL_MS, playEffectSound, playSound, playTypingSound } from './effects';

vi.mock('@/platform/audioMode', () => ({ setAudioMode: vi.fn(async () => {}) }));

/** What the fake audio context has played. */
const heard: string[] = [];
/**
 * How long after its start a fake sound reports its end.
 */
let lengthMs = 500;

/**
 * Stands for both the source and the gain node. A source takes over the gain of the node it's
 * connected to, so it must be connected before it starts, or `heard` would show 1.
 */
class Node {
  readonly options: { buffer?: string; gain?: number };
  constructor(_context: unknown, options: { buffer?: string; gain?: number }) {
    this.options = options;
  }
  private ended = () => {};
  private level = 1;
  addEventListener(_event: string, listen: () => void) {
    this.ended = listen;
  }
  connect(next: Node) {
    this.level = next.options?.gain ?? 1;
    return next;
  }
  start() {
    heard.push(`${this.options.buffer} ${this.level}`);
    setTimeout(() => this.ended(), lengthMs);
  }
  stop() {}
}

/**
 * One object for all tests, so its state is set anew before each.
 */
const mixer = {
  state: 'running',
  resume: vi.fn(async () => {}),
  decodeAudioData: async (name: string) => name,
  destination: {},
};

beforeEach(() => {
  vi.useFakeTimers();
  heard.length = 0;
  lengthMs = 500;
  mixer.state = 'running';
  // A plain function, since an arrow function can't be called with `new`; the object it returns
  // becomes the result.
  vi.stubGlobal('AudioContext', function AudioContext() {
    return mixer;
  });
  vi.stubGlobal('GainNode', Node);
  vi.stubGlobal('AudioBufferSourceNode', Node);
  // The address of `typing-soft.wav` gives `typing-soft` as the file's content.
  vi.stubGlobal('fetch', async (address: string) => ({ arrayBuffer: async () => /([\w-]+)\.wav/.exec(address)![1] }));
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

it('plays the chosen key at the chosen volume, and not too often', async () => {
  updateBookSettings({ keyboardSound: true, typingSoundType: 'click', keyboardVolume: 150 });
  // Keys are pressed at 0, 30 and 60 ms. The second comes too soon; the third is exactly one
  // interval after the first and sounds. A volume of 150 % arrives at the node as 0.75.
  for (const pause of [KEY_SOUND_INTERVAL_MS / 2, KEY_SOUND_INTERVAL_MS / 2, KEY_SOUND_INTERVAL_MS]) {
    playTypingSound();
    await vi.advanceTimersByTimeAsync(pause);
  }
  expect(heard).toEqual(['typing-bubble 0.75', 'typing-bubble 0.75']);
  // Neither name is a key sound, not even `__proto__`, which every object inherits, so the soft
  // one plays. The volume of 20 is raised to the lowest one allowed.
  updateBookSettings({ typingSoundType: '__proto__' });
  playTypingSound('nonsense', { volume: 20 });
  await vi.advanceTimersByTimeAsync(100);
  playTypingSound('mechanical');
  await vi.advanceTimersByTimeAsync(100);
  expect(heard.slice(2)).toEqual([`typing-soft ${VOLUME_LIMITS.min / 200}`, 'typing-mechanical 0.75']);
  updateBookSettings({ keyboardSound: false });
  playTypingSound();
  await vi.advanceTimersByTimeAsync(100);
  expect(heard).toHaveLength(4);
});

it.each(['suspended', 'interrupted'])('is heard again on a device that has %s its sounds', async (state) => {
  // The mock is shared, so calls from the previous row would count too.
  mixer.resume.mockClear();
  mixer.state = state;
  void playEffectSound('right');
  await vi.advanceTimersByTimeAsync(100);
  expect(mixer.resume).toHaveBeenCalledOnce();
});

it("leaves the learner's music as it is, and hands-free listening too", async () => {
  const modes = () => vi.mocked(setAudioMode).mock.calls.flat();
  takeAudioMutex('walkman', () => {});
  // While `walkman` owns the sound, an effect must not change this mode. Once it's released, the
  // next effect sets its own.
  prepareDevice('long');
  await playEffectSound('right');
  expect(modes().at(-1)).toBe('long');
  releaseAudioMutex('walkman');
  await playEffectSound('right');
  expect(modes().at(-1)).toBe('effect');
});

// A sound of 500 ms is waited for until its end, one of 60 s for only 2000 ms. The test looks 1 ms
// before that moment and again at it.
it.each([
  ['ends', 500, 500],
  ['never ends', 60_000, 2000],
])('whoever waits for a right answer goes on when the sound %s', async (_how, length, wait) => {
  lengthMs = length;
  let isOver = false;
  void playEffectSound('right', { waitUntilEnd: true }).then(() => (isOver = true));
  await vi.advanceTimersByTimeAsync(wait - 1);
  expect(isOver).toBe(false);
  await vi.advanceTimersByTimeAsync(1);
  expect(isOver).toBe(true);
});

it('never fails, and keeps nobody waiting for a sound that there is none of', async () => {
  vi.stubGlobal('GainNode', function GainNode() {
    throw new Error('no device');
  });
  // Nobody advances the clock here, so the test would hang if one of these calls waited for a
  // timer. The three cases are a device that fails, an unknown name and effects that are switched
  // off.
  await playEffectSound('error', { waitUntilEnd: true });
  await playEffectSound('unknown', { waitUntilEnd: true });
  updateBookSettings({ effectSound: false });
  await playEffectSound('right', { waitUntilEnd: true });
  expect(heard).toEqual([]);
});

it('leaves a classroom silent, whoever plays a sound, but for the signal to speak', async () => {
  updateBookSettings({ effectSound: true, keyboardSound: false });
  // `correct` counts as a key sound and follows `keyboardSound`, the others but `speak` follow
  // `effectSound`. So `right` and `speak` are heard in the first round, `key-correct` and `speak`
  // in the second.
  for (const name of ['correct', 'right', 'speak'] as const) void playSound(name);
  await vi.advanceTimersByTimeAsync(500);
  updateBookSettings({ effectSound: false, keyboardSound: true });
  for (const name of ['correct', 'error', 'complete', 'speak'] as const) void playSound(name);
  await vi.advanceTimersByTimeAsync(500);
  // Sorted, so that the order in which the sounds have loaded doesn't matter.
  expect(heard.map((sound) => sound.split(' ')[0]).sort()).toEqual(['key-correct', 'right', 'speak', 'speak']);
});
