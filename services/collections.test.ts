// @vitest-environment node
import { randomBytes } from 'node:crypto';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { deleteAgain, findOrCreateLearner, learnerOf, readToken, type SignIn, signIn } from './accounts.ts';
import {
  type RunTask,
  type CollectionName,
  collections,
  mendCopy,
  MOST_STUDY_DAYS,
  answerDownload,
  mergeUpload,
  runHere as work,
} from './collections.ts';
import { saveFile } from './files.ts';
import { openStore, type Store } from './store.ts';

/**
 * `merge` passes `device` on as `mine` and `cloud` as `theirs`. An undefined `base` stands for a
 * device that never took a copy, which is a different case from an empty `base`.
 */
type Copies = { base: unknown; device: unknown; cloud: unknown };

/**
 * Calls the rule of the collection directly, so the contents are plain objects here: nothing is
 * packed, parsed or checked as in `mergeUpload`. The casts are needed because the collections take
 * contents of different types.
 */
const merge = (name: CollectionName, { base, device, cloud }: Copies): any =>
  collections[name].merge({ base, mine: device, theirs: cloud } as any);

/** Wrong answers by day and word. */
type Counts = Record<string, Record<string, number>>;

/**
 * The ids come from the day and the word, so the same word on the same day has the same id in all
 * three copies. There is no `misses` field, so these cases are decided by `wrongCount` alone.
 */
const toMistakes = (days: Counts) =>
  Object.entries(days).map(([date, words]) => ({
    id: `book-${date}`,
    date,
    mistakes: Object.entries(words).map(([english, wrongCount]) => ({ id: `${date}-${english}`, english, wrongCount })),
  }));
/**
 * Leaves out the ids and keeps the order of the books, which the tests compare too.
 */
const fromMistakes = (books: any[]): Counts =>
  Object.fromEntries(
    books.map(({ date, mistakes }) => [
      date,
      Object.fromEntries(mistakes.map((item: any) => [item.english, item.wrongCount])),
    ]),
  );

describe('mistake books', () => {
  // With a `base`, the expected count is device + cloud − base, and a word left with 0 is gone.
  // Misses in the latest book: 2 + 3 − 1 = 4. Removed here, missed again elsewhere: 0 + 4 − 3 = 1.
  // Without a `base` nobody can tell which misses are shared, so the larger count stands: 3 and 2
  // give 3, not 5.
  it.each<[promise: string, base: Counts | undefined, device: Counts, cloud: Counts, merged: Counts]>([
    [
      'keeps what each device added',
      { d1: { cat: 1 } },
      { d1: { cat: 1, dog: 1 } },
      { d1: { cat: 1 }, d2: { pig: 1 } },
      { d2: { pig: 1 }, d1: { cat: 1, dog: 1 } },
    ],
    [
      'a word removed here is gone',
      { d1: { cat: 1, dog: 1 } },
      { d1: { dog: 1 } },
      { d1: { cat: 1, dog: 1, pig: 1 } },
      { d1: { dog: 1, pig: 1 } },
    ],
    [
      'a word removed elsewhere does not come back',
      { d1: { cat: 1, dog: 1 } },
      { d1: { cat: 1, dog: 1 }, d2: { pig: 1 } },
      { d1: { dog: 1 } },
      { d2: { pig: 1 }, d1: { dog: 1 } },
    ],
    [
      'a word removed here and missed again elsewhere stays with its new misses',
      { d1: { cat: 3 } },
      {},
      { d2: { cat: 4 } },
      { d2: { cat: 1 } },
    ],
    [
      'a word removed elsewhere and missed again here too',
      { d1: { cat: 1 } },
      { d1: { cat: 3 } },
      {},
      { d1: { cat: 2 } },
    ],
    [
      'misses on two devices add up in the latest book',
      { d1: { cat: 1 } },
      { d2: { cat: 2 } },
      { d3: { cat: 3 } },
      { d3: { cat: 4 } },
    ],
    [
      'a word missed first on two devices has two misses',
      {},
      { d1: { Cat: 1 } },
      { d1: { cat: 1 } },
      { d1: { Cat: 2 } },
    ],
    [
      'nothing is removed or counted twice for a device that never took a copy',
      undefined,
      { d1: { cat: 3 } },
      { d1: { cat: 2, dog: 1 } },
      { d1: { cat: 3, dog: 1 } },
    ],
  ])('%s', (_promise, base, device, cloud, merged) => {
    // An empty `base` is truthy and becomes an empty list, so both first misses of "cat" count.
    // Undefined has to get through as it is, or the last case would add up 3 and 2.
    const copies = { base: base && toMistakes(base), device: toMistakes(device), cloud: toMistakes(cloud) };
    const result = fromMistakes(merge('mistakeBook', copies));
    expect(result).toEqual(merged);
    // `toEqual` ignores the order of keys, so the order of the books needs its own check: the
    // later day comes first.
    expect(Object.keys(result)).toEqual(Object.keys(merged));
  });

  // Each letter stands for one wrong answer.
  it.each<[promise: string, base: string, device: string, cloud: string, left: number]>([
    ['counts each miss of a word that was removed and missed again on both sides', 'abcde', 'x', 'yz', 3],
    ['counts once the misses that both sides had', 'abcde', 'abcdex', 'abcdeyz', 8],
    ['forgives only the misses that a device knew of', 'b', 'cd', 'ab', 3],
    ['a removed word is not kept by a miss that was forgiven', 'ab', '', 'b', 0],
  ])('%s', (_promise, base, device, cloud, left) => {
    // Spreads the names into one miss per letter. Without any names there is no book at all,
    // rather than a book with a word missed 0 times.
    const missed = (names: string) =>
      names ? [{ date: 'd1', mistakes: [{ english: 'cat', wrongCount: names.length, misses: [...names] }] }] : [];
    const merged = merge('mistakeBook', { base: missed(base), device: missed(device), cloud: missed(cloud) });
    // A letter stays if both sides have it, or if one side has it and `base` doesn't. For "b",
    // "cd" and "ab" that leaves a, c and d: the device knew b and dropped it, but had not seen a.
    // Numbers alone can't do this: the first case would come to 1 + 2 − 5.
    expect(fromMistakes(merged)).toEqual(left ? { d1: { cat: left } } : {});
  });

  it('reads the words of older books and keeps one word in one book', () => {
    // The older form has its words in `items`. The merged book must have them in `mistakes`, like
    // the newer ones.
    const older = [{ date: 'd1', items: [{ english: 'cat', wrongCount: 1 }] }];
    expect(
      merge('mistakeBook', { base: [], device: [{ date: 'd2', mistakes: [{ english: 'dog' }] }], cloud: older }),
    ).toEqual([
      { date: 'd2', mistakes: [{ english: 'dog' }] },
      { date: 'd1', mistakes: [{ english: 'cat', wrongCount: 1 }] },
    ]);
  });
});

type Words = Record<string, string[]>;

const toBooks = (books: Words) =>
  Object.entries(books).map(([id, words]) => ({
    id,
    date: id,
    items: words.map((english) => ({ id: `${id}-${english}`, english })),
  }));
const fromBooks = (books: any[]): Words =>
  Object.fromEntries(books.map(({ id, items }) => [id, items.map((item: any) => item.english)]));

describe('favourite and review books', () => {
  // `reviewBook` is merged with `keepsMine`, and its two cases show that this works in one
  // direction. The cloud's lack of d1 removes nothing from the device's d1, but a d1 that the
  // device itself dropped goes, although the cloud still has it. A favourite book missing on one
  // side keeps just the words that `base` didn't have. "Dog" and "dog" count as one word.
  it.each<[promise: string, name: CollectionName, base: Words, device: Words, cloud: Words, merged: Words]>([
    [
      'a book of each device',
      'favoriteBook',
      { default: [] },
      { default: [], travel: ['map'] },
      { default: ['cat'], food: [] },
      { default: ['cat'], food: [], travel: ['map'] },
    ],
    [
      'the same word once, removed words not at all',
      'favoriteBook',
      { default: ['cat'] },
      { default: ['dog'] },
      { default: ['cat', 'Dog'] },
      { default: ['dog'] },
    ],
    [
      'a removed book keeps only what came into it since',
      'favoriteBook',
      { a: ['cat'], b: ['dog'] },
      {},
      { a: ['cat'], b: ['dog', 'pig'] },
      { b: ['pig'] },
    ],
    [
      'review records that were sent stay, whatever another device dropped',
      'reviewBook',
      { d1: ['cat', 'dog'] },
      { d1: ['cat', 'dog', 'pig'] },
      { d2: ['cow'] },
      { d2: ['cow'], d1: ['cat', 'dog', 'pig'] },
    ],
    [
      'an old review book that this device dropped is gone',
      'reviewBook',
      { d1: ['cat'], d8: ['dog'] },
      { d8: ['dog'] },
      { d1: ['cat'], d8: ['dog', 'pig'] },
      { d8: ['dog', 'pig'] },
    ],
  ])('%s', (_promise, name, base, device, cloud, merged) => {
    const result = fromBooks(merge(name, { base: toBooks(base), device: toBooks(device), cloud: toBooks(cloud) }));
    expect(result).toEqual(merged);
    expect(Object.keys(result)).toEqual(Object.keys(merged));
  });

  it('a renamed book keeps its name when another device adds a word', () => {
    const book = { id: 'a', name: 'old', updatedAt: '1', items: [{ english: 'cat' }] };
    // The device's book is the newer one but still has the old name. Taking the newer book whole
    // would undo the renaming, so the fields are compared with `base` one by one: only the cloud
    // changed `name`, and of the two changed `updatedAt` the later one wins.
    const merged = merge('favoriteBook', {
      base: [book],
      device: [{ ...book, updatedAt: '3', items: [{ english: 'cat' }, { english: 'dog' }] }],
      cloud: [{ ...book, name: 'new', updatedAt: '2' }],
    });
    expect(merged).toEqual([{ id: 'a', name: 'new', updatedAt: '3', items: [{ english: 'cat' }, { english: 'dog' }] }]);
  });
});

it('lists mastered words newest first, each text and each word id once', () => {
  // The id contains the time, so that the ids in the result also tell which copy of a word was
  // kept.
  const element = (english: string, masteredAt: string, wid?: number) => ({
    id: english + masteredAt,
    content: { english, wid },
    masteredAt,
  });
  const merged = merge('masteredWord', {
    base: [element('cat', '1'), element('dog', '1')],
    device: [element('Colour', '5', 7), element('cat', '4'), element('dog', '1')],
    cloud: [element('color', '6', 7), element('pig', '3'), element('cat', '2')],
  });
  // "Colour" and "color" share the word id 7, so the later one stays. "cat" was mastered anew on
  // both sides, and 4 is later than 2. "dog" is in `base` and on the device but no longer in the
  // cloud, so it was removed there.
  expect(merged.map(({ id }: any) => id)).toEqual(['color6', 'cat4', 'pig3']);
});

describe('course progress', () => {
  // The duration is also the hour of `endedAt`, so the longer of two sessions ends later. This
  // needs durations of one digit.
  const session = (id: string, durationSeconds: number, questionKeys: string[]) => ({
    id,
    startedAt: `${id}T08`,
    endedAt: `${id}T0${durationSeconds}`,
    durationSeconds,
    questionKeys,
    correctCount: questionKeys.length,
  });
  const item = (
    completionCount: number,
    learnDurationSeconds: number,
    questions: string[],
    sessions: unknown[] = [],
  ) => ({
    coursePackId: 'p',
    courseId: 'c',
    type: 'dictation',
    completionCount,
    learnDurationSeconds,
    lastCompletedAt: null,
    completedQuestions: Object.fromEntries(questions.map((key) => [key, { accuracyRate: 1 }])),
    sessions,
  });

  it('joins the answers, passes, time and sessions of two devices', () => {
    // Passes: 1 + 1 − 1 + 2 − 1 = 2. Time: the device added 160 − 100 = 60 seconds, and the
    // cloud's 30 belong to its new pass, which makes 90. The session that both sides have gets 3 +
    // 5 = 8 seconds, but its `correctCount` is the larger one, 2, and not the sum.
    const [merged] = merge('courseProgress', {
      base: [item(1, 100, ['q1'])],
      device: [item(1, 160, ['q1', 'q2'], [session('2026-01-02', 3, ['q2'])])],
      cloud: [item(2, 30, ['q3'], [session('2026-01-02', 5, ['q3', 'q4']), session('2026-01-01', 1, [])])],
    });
    // The answer q1 is gone: the learner has finished the course and begun again.
    expect(merged).toMatchObject({
      completionCount: 2,
      learnDurationSeconds: 90,
      completedQuestions: { q2: {}, q3: {} },
    });
    // `toMatchObject` accepts additional keys, so a surviving q1 would go unnoticed without this
    // count.
    expect(Object.keys(merged!.completedQuestions as object)).toHaveLength(2);
    expect(merged!.sessions).toMatchObject([
      {
        id: '2026-01-02',
        durationSeconds: 8,
        correctCount: 2,
        questionKeys: expect.arrayContaining(['q2', 'q3', 'q4']),
        endedAt: '2026-01-02T05',
      },
      { id: '2026-01-01' },
    ]);
  });

  it('keeps the time of a pass that began after both devices had finished one', () => {
    const copies = { base: [item(0, 40, [])], device: [item(1, 90, [])], cloud: [item(1, 0, [])] };
    // Taking off the 40 seconds of `base` would leave 50, though the device's 90 seconds are
    // expected in full.
    expect(merge('courseProgress', copies)).toMatchObject([{ completionCount: 2, learnDurationSeconds: 90 }]);
  });

  it('counts the time of a pass once when both devices finished it and kept that', () => {
    const copies = { base: [item(0, 40, [])], device: [item(1, 40, [])], cloud: [item(1, 40, [])] };
    // Adding up both sides would give 80 for one and the same 40 seconds.
    expect(merge('courseProgress', copies)).toMatchObject([{ completionCount: 2, learnDurationSeconds: 40 }]);
  });

  it('counts nothing twice for a device that never took a copy', () => {
    const mine = item(2, 100, ['q1'], [session('2026-01-02', 3, ['q1'])]);
    // Without a `base`, sums would give 4 passes, 220 seconds and a session of 6 seconds. The
    // larger values are expected instead.
    const [merged] = merge('courseProgress', {
      base: undefined,
      device: [{ ...mine, learnDurationSeconds: 120 }],
      cloud: [mine],
    });
    expect(merged).toMatchObject({ completionCount: 2, learnDurationSeconds: 120, sessions: [{ durationSeconds: 3 }] });
  });
});

it('never lowers the time of a day', () => {
  const time = (learningTimeHistory: object, aiTalkTimeHistory?: object, learningTimeSpans = {}) => ({
    learningTimeHistory,
    aiTalkTimeHistory,
    learningTimeSpans,
  });
  // The larger value is chosen day by day, so neither side wins as a whole: 300 comes from the
  // device, 60 from the cloud. Histories that one side lacks count as empty.
  expect(
    merge('learningTime', {
      base: undefined,
      device: time({ '2026-01-02': 300, '2026-01-03': 50 }),
      cloud: time({ '2026-01-01': 10, '2026-01-02': 200, '2026-01-03': 60 }, { '2026-01-01': 5 }),
    }),
  ).toEqual(time({ '2026-01-01': 10, '2026-01-02': 300, '2026-01-03': 60 }, { '2026-01-01': 5 }));

  // Times of two devices are added up if they don't overlap.
  const day = '2026-01-02';
  // Each history says 600, and their maximum would still be 600. The 1200 comes from the joined
  // spans, 600 seconds each, which `mergeLearningTime` compares as a third value.
  expect(
    merge('learningTime', {
      base: undefined,
      device: time({ [day]: 600 }, {}, { [day]: [[28_000, 28_600]] }),
      cloud: time({ [day]: 600 }, {}, { [day]: [[64_000, 64_600]] }),
    }).learningTimeHistory,
  ).toEqual({ [day]: 1200 });

  // 9000 days in a row from the start of 1970, so they end in 1994. With all of them in the past,
  // the last 8000 are the ones to be kept, in ascending order.
  const tooMany = Array.from({ length: MOST_STUDY_DAYS + 1000 }, (_, day) =>
    new Date(day * 86_400_000).toISOString().slice(0, 10),
  );
  const device = time(Object.fromEntries(tooMany.map((day) => [day, 1])));
  const { learningTimeHistory } = merge('learningTime', { base: undefined, device, cloud: {} });
  expect(Object.keys(learningTimeHistory)).toEqual(tooMany.slice(-MOST_STUDY_DAYS));
});

it('takes each changed setting from the device that changed it', () => {
  const merged = merge('settings', {
    base: {
      isNew: true,
      bookSettings: { volume: 50, rate: 1 },
      activeCourseMap: { p1: { courseId: 'a' }, p2: { courseId: 'b' } },
    },
    device: { isNew: true, bookSettings: { volume: 80, rate: 1 }, activeCourseMap: { p1: { courseId: 'a' } } },
    cloud: {
      isNew: true,
      bookSettings: { volume: 50, rate: 2 },
      activeCourseMap: { p1: { courseId: 'c' }, p2: { courseId: 'b' }, p3: { courseId: 'd' } },
    },
  });
  // Nested fields are compared one by one: `volume` comes from the device and `rate` from the
  // cloud. The device removed p2, which the cloud left unchanged, so it's gone, while the cloud's
  // new p3 stays.
  expect(merged).toEqual({
    isNew: true,
    bookSettings: { volume: 80, rate: 2 },
    activeCourseMap: { p1: { courseId: 'c' }, p3: { courseId: 'd' } },
  });
});

describe('a cloud that devices share', () => {
  const phone = '13800000001';
  let store: Store;
  let onPhone: SignIn;
  /** Simulates a race condition: calls `happen` in the middle of a merge. */
  const during = (happen: () => unknown): RunTask => {
    // `mergeUpload` merges again when the store has changed meanwhile. Without this flag, `happen`
    // would change it in each round and the loop would not end.
    let isOver = false;
    return async (name, texts) => {
      // The work is done before `happen`, so its result rests on copies that are out of date when
      // it's returned.
      const result = await work(name, texts);
      if (!isOver) {
        isOver = true;
        await happen();
      }
      return result;
    };
  };
  const words = (...texts: string[]) => texts.map((english) => ({ id: english, content: { english, meaning: '猫' } }));
  const deviceCalled = (deviceId: string) => {
    // Needed before signing in, because one test deletes the learner and then comes back with the
    // same number.
    findOrCreateLearner(store, phone);
    return readToken(store, signIn(store, phone, 'code', { deviceId }));
  };
  // Without `baseVersions` an upload isn't refused as outdated, and it doesn't count for
  // `lastUploadVersion`. If `list` is undefined, `mergeUpload` takes the file saved under the name
  // with this timestamp.
  const send = (device: SignIn, timestamp: number, list: unknown, how = work, baseVersions?: number[]) =>
    mergeUpload(store, device, 'masteredWord', { timestamp, baseVersions }, list, how);
  const ask = async (device: SignIn, syncFields: { timestamp?: number; confirmedVersion?: number }) => {
    const { reply, remember } = await answerDownload(store, device, 'masteredWord', syncFields, '');
    // Notes that the device has this copy, as after a reply that was sent. Later calls for the
    // same device build on it.
    remember();
    return reply;
  };
  // Asks without `baseVersions`, so the reply contains the copy itself and not just `isUnchanged`.
  const shared = async () => String((await ask(deviceCalled('new'), {})).data);

  beforeEach(() => {
    store = openStore(':memory:');
    onPhone = deviceCalled('phone');
  });
  afterEach(() => store.close());

  it('keeps what comes while a text in it is mended', async () => {
    await send(onPhone, 1, words('cat'));
    // The mended text is made from the copy that has only "cat". By then the cloud points to
    // another file, so `mendCopy` must drop its result: saving it would lose "dog".
    const mending = during(() => send(onPhone, 2, words('cat', 'dog')));
    await mendCopy(
      store,
      phone,
      'masteredWord',
      [['cat', '猫', { english: 'a cat', chinese: '', us: '', uk: '' }]],
      mending,
    );
    expect(await shared()).toContain('dog');
  });

  it('has what a device sent last, though the same file came twice', async () => {
    const file = (...texts: string[]) =>
      saveFile(
        store,
        phone,
        { name: `web/user/masteredWord/${phone}_1.json`, sender: onPhone.id },
        JSON.stringify({ masteredElements: words(...texts) }),
      );
    // Gives the cloud a copy that the phone doesn't know, so the phone's upload has to be merged
    // and can't just replace it.
    await send(deviceCalled('tablet'), 1, words('pig'));
    file('cat');
    // The second file has the same name but another id. `tryToSave` notices this when it reads
    // again, returns false, and the next round merges the file with "dog".
    await send(
      onPhone,
      1,
      undefined,
      during(() => file('cat', 'dog')),
    );
    expect(await shared()).toContain('dog');
  });

  it('has the large copies of one learner in memory, however many wait, and keeps no small one waiting', async () => {
    // Base64 turns this into 4 million characters, and random bytes can't be compressed below
    // their 3 million. So the copies exceed `LARGE_COPIES_BYTES` even when packed.
    const noise = randomBytes(3_000_000).toString('base64');
    const { promise: isDone, resolve: finish } = Promise.withResolvers<void>();
    const merging: number[] = [];
    const saved = [noise, noise, 'cat'].map((text, index) => {
      // Three different learners, because the queue for large copies is shared by everyone and not
      // kept per learner.
      const learner = `1380000000${index + 2}`;
      findOrCreateLearner(store, learner);
      const device = readToken(store, signIn(store, learner, 'code', { deviceId: 'phone' }));
      const name = `web/user/masteredWord/${learner}_1.json`;
      saveFile(store, learner, { name, sender: device.id }, JSON.stringify({ masteredElements: words(text) }));
      return send(device, 1, undefined, async (task, given) => {
        merging.push(text.length);
        // Keeps the first large merge running until `finish` is called, so the second one has to
        // wait in the queue.
        if (text === noise) await isDone;
        return work(task, given);
      });
    });
    // If small copies waited in the queue too, this would hang, since `finish` comes later.
    await saved[2];
    // One large merge and the small one have begun, the other large one hasn't. Sorted, because it
    // doesn't matter which of them began first.
    expect(merging.toSorted()).toEqual(['cat'.length, noise.length]);
    finish();
    await Promise.all(saved);
    expect(merging).toHaveLength(3);
  });

  it('gives nothing of a deleted account to whoever has its number next', async () => {
    const { id } = learnerOf(store, phone)!;
    const deletion = during(() => {
      // Afterwards the number belongs to a new learner, so checking the number alone would let the
      // upload through. `tryToSave` looks up the sign-in by its id instead, and that lookup has to
      // throw before anything is saved.
      deleteAgain(store, [{ id, phone }]);
      deviceCalled('stranger');
    });
    await expect(send(onPhone, 1, words('cat'), deletion)).rejects.toThrow();
    expect(await shared()).not.toContain('cat');
  });

  it('remembers what a device has sent by its versions, the earlier ones included', async () => {
    // The cloud is still empty, but version 1 is remembered all the same, so the next upload can
    // name it as its base.
    await ask(onPhone, { timestamp: 1 });
    await send(onPhone, 2, words('cat'), work, [1]);
    await send(onPhone, 3, words('cat', 'dog')); // without `baseVersions`, as study time comes
    // The device is at version 3 by now, and 1 is found among the earlier versions. If just the
    // last version were kept, the cloud would seem to be restored from a backup.
    const reply = await ask(onPhone, { timestamp: 4, confirmedVersion: 1 });
    // `lastUploadVersion` stays 2, because the upload of version 3 came without `baseVersions`.
    expect(reply).toMatchObject({ version: 4, lastUploadVersion: 2 });
    // The reply has this key with the value undefined, so the check has to be for `true` and not
    // for the key.
    expect(reply).not.toHaveProperty('wasCloudRestored', true);
  });
});
