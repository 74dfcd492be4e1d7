/*
 * Checks which recordings an item voice picks and in what order and rhythm it hands them to the
 * player. The dictionary is a mock that returns one document, and the player only collects the
 * plans it gets, so each test speaks an utterance and then reads the plans. Timers are fake: a
 * test with a delay must advance the clock before it awaits the result.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { courseApi } from '@/data/content/courseApi';
import type { Plan } from '@/sound/plan';
import { createItemVoice } from './itemVoice';

/**
 * The fields come in the mixed forms that the code has to accept: JSON in strings, a status as
 * text or number, a position as list or number. The empty `split` means that the newer voice has
 * no syllables, and the empty sound belongs to a silent letter.
 */
const APPLE = {
  data: {
    wordInfo: {
      v_status: '{"us":"1","uk":0}',
      audio_file_name: { word: 'new.mp3', old_word: 'old.mp3', split: '', old_split: 'slow.mp3' },
      y_phonics: '[{"sound":"æ","position":[0]},{"sound":"","position":1},{"sound":"p","position":2}]',
    },
  },
};

const plans: Plan[] = [];
const player = {
  // `push` returns the new length, which is at least 1, so each plan counts as heard to its end.
  play: async (plan: Plan) => Boolean(plans.push(plan)),
  stop() {},
  prepare: (addresses: readonly string[]) => void plans.push({ spans: addresses.map((address) => ({ address })) }),
  release() {},
};
/**
 * Looks at the last plan only, and cuts each address down to the part after the media folder.
 */
const files = () => plans.at(-1)?.spans.map(({ address }) => address.replace(/.*media\/(app_media\/)?/, ''));

const settings = { accent: 'american', rate: 0.9, volume: 50 };
const apple = { wid: 7, english: 'apple' };
const voice = createItemVoice(player);

beforeEach(() => {
  vi.useFakeTimers();
  plans.length = 0;
  vi.spyOn(courseApi, 'getWordDetail').mockImplementation(async () => APPLE);
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it.each([
  ['the newer voice', apple, 'american', 'words_mp3_v2/us/alysa_word/new.mp3'],
  ['the older voice', apple, 'british', 'words_mp3_v2/gb/ryan_word/old.mp3'],
  ['a sentence by its id', { id: 'sen_5.mp3', english: 'Hi!' }, 'american', 'ex_sentence/en_v1/sen_5.mp3'],
  ['a text', { english: 'Good Morning!' }, 'british', 'web/mp3/english-mp3/normal/good%2520morning.mp3'],
])('finds %s', async (_what, item, accent, expected) => {
  await voice.say({ item }, { ...settings, accent });
  expect(files()).toEqual([expected]);
});

it('asks anew for a text that is said otherwise since: the device keeps what it has heard', async () => {
  const addresses = new Set<string | undefined>();
  // The transcription changes once and then stays, so three requests must give two addresses,
  // which differ in the query after the file name.
  for (const us of ['ə priˈzent', 'ə ˈprezənt', 'ə ˈprezənt']) {
    await voice.say({ item: { english: 'a present', us } }, settings);
    addresses.add(files()?.[0]);
  }
  expect([...addresses]).toEqual([1, 2].map(() => expect.stringMatching(/normal\/a%2520present\.mp3\?\w+$/)));
});

it('says the letters first and then the word twice, as one plan', async () => {
  await voice.say({ item: apple, form: 'phonicsAndWord', times: 2, gapMs: 1000 }, settings);
  expect(plans).toHaveLength(1);
  expect(plans[0]).toMatchObject({ rate: 0.9, volume: 0.5 });
  // The silent letter at position 1 gets no span. The letters keep their own pause of 300, while
  // `gapMs` separates the two words and nothing follows the last.
  expect(plans[0]!.spans.map(({ letters, pause }) => [letters, pause])).toEqual([
    [[0], 300],
    [[2], 300],
    [undefined, 1000],
    [undefined, 0],
  ]);
});

it('takes the common recording when the dictionary fails or is slow, and asks again next time', async () => {
  // The first request fails and the second never settles; only the third falls back to the mock of
  // `beforeEach`.
  vi.mocked(courseApi.getWordDetail)
    .mockRejectedValueOnce(new Error('offline'))
    .mockReturnValueOnce(new Promise(() => {}));
  for (const file of ['aria_word/7.mp3', 'aria_word/7.mp3', 'alysa_word/new.mp3']) {
    const said = voice.say({ item: apple }, settings);
    // Has to come before `await said`, since the request that never settles is given up only when
    // the clock moves on.
    await vi.advanceTimersByTimeAsync(3000);
    await said;
    expect(files()).toEqual([`words_mp3_v2/us/${file}`]);
  }
});

it('has no syllables in a voice that never said them', async () => {
  expect(await voice.say({ item: apple, form: 'split' }, settings)).toBe(false);
  expect(await voice.say({ item: apple, form: 'split' }, { ...settings, accent: 'british' })).toBe(true);
  expect(files()).toEqual(['words_mp3_v2/gb/ryan_split/slow.mp3']);
});

// The second call comes at 200 ms, before the first delay ends at 300. When that delay is over,
// the first call is no longer the newest and resolves to false; the second plays at 500.
it('says none of the words that the learner has passed by', async () => {
  const passed = voice.say({ item: { english: 'one' }, delayMs: 300 }, settings);
  await vi.advanceTimersByTimeAsync(200);
  const next = voice.say({ item: { english: 'two' }, delayMs: 300 }, settings);
  await vi.advanceTimersByTimeAsync(300);
  expect([await passed, await next, plans.length]).toEqual([false, true, 1]);
});
