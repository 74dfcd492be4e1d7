/*
 * Checks how packs, lessons and words are read from static files: how a file name is made, how the
 * forms of a catalogue become one list, and what is shown when the network fails. The tests of
 * failures share a pattern: a first read leaves a copy behind, then the server falls silent or
 * requests are lost, and the next read must be answered from that copy.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { env } from '@/app/config/env';
import { planFaults } from '@/testing/learner';
import { serve } from '@/testing/server';
import { type Course, courseApi, coursePackOf, encodeWordDetailFileName, packSummaries } from './courseApi';
import {
  FRESH_FILE_TIMEOUT_MS,
  fetchKeptFile,
  fileName,
  forgetDownloads,
  sharedDownloads,
  NEXT_FRESH_FILE_TIMEOUT_MS,
} from './staticFiles';

// The spies on `console.error` and on the address in `env` would otherwise reach into later tests.
afterEach(() => vi.restoreAllMocks());

// In these rows only the space is encoded twice, to '%20' and then to '%2520'; '/' becomes '%2F'
// just once. Words that already hold '%20' or '%2520' end at the same name, so an encoded word
// finds its file too.
test.each([
  ['ice cream', 'ice%2520cream'],
  ['  ice \u00a0 cream ', 'ice%2520cream'],
  ['ice%20cream', 'ice%2520cream'],
  ['ice%2520cream', 'ice%2520cream'],
  ['100%', '100%25'],
  ["don't", "don't"],
  ['and/or', 'and%2For'],
  ['naïve', 'na%C3%AFve'],
])('the dictionary file of "%s" is %s', (word, name) => expect(encodeWordDetailFileName(word)).toBe(name));

test('an id from a link stays one segment of the address', () => {
  // A slash, '?' or '#' would end the segment and is encoded. Encoding leaves dots as they are,
  // and an address would resolve '.' and '..' as steps in a path, so these are refused like a
  // blank id.
  expect(fileName('../words/a?b#c')).toBe('..%2Fwords%2Fa%3Fb%23c');
  for (const id of ['', ' ', '.', '..', null, undefined])
    expect(() => fileName(id)).toThrow('请求的内容不存在或已失效');
});

test('packs are found in every form of the catalogue', () => {
  const pack = (id: string) => ({ bookId: id, bookName: `Pack ${id}` });
  // Packs may lie in a list, under `books` or `list`, or directly as members. Whatever is no pack,
  // such as `null`, a text or an entry without a name, is passed over.
  const found = packSummaries({
    小学: [pack('a'), { bookId: 'no name' }, null],
    初中: {
      七年级: [pack('b')],
      八年级: { books: [{ id: 'c', title: 'Pack c' }] },
      九年级: { list: [pack('d')] },
      中考: { x: pack('e'), note: 'text', other: { pages: 3 }, 二模: [pack('f')] },
    },
    empty: null,
  });
  // A description has at most two names: pack f lies one level deeper, under 二模, and is still
  // described like pack e.
  expect(found.map(({ id, title, description }) => [id, title, description])).toEqual([
    ['a', 'Pack a', '小学'],
    ['b', 'Pack b', '初中 - 七年级'],
    ['c', 'Pack c', '初中 - 八年级'],
    ['d', 'Pack d', '初中 - 九年级'],
    ['e', 'Pack e', '初中 - 中考'],
    ['f', 'Pack f', '初中 - 中考'],
  ]);
  expect(packSummaries([pack('a')])[0]?.description).toBe('课程包');
});

test('a pack without some of its texts and lists is complete all the same', () => {
  const pack = coursePackOf({ bookId: 's1', bookName: 'Book', courses: [{ courseId: 'c1', content: 'Unit 1' }] });
  expect(pack).toMatchObject({
    id: 's1',
    cover: null,
    subtitle: '课程包',
    sentenceDescription: '',
    sentenceCourses: [],
  });
  expect(pack.courses[0]).toMatchObject({ id: 'c1', description: 'Unit 1', unitDesc: null, coursePackId: 's1' });
});

test('a file is downloaded once for all who ask, and again after a failure or when it had to make room', async () => {
  const started: string[] = [];
  const read = sharedDownloads(async (name) => {
    started.push(name);
    if (name === 'broken') throw new Error('offline');
    return name;
  }, 2);
  await Promise.all([read('a'), read('a'), read('b')]);
  // This read makes b the file that was unused for longest, so c takes the place of b and not of
  // a. Hence the next read of a starts nothing, while b is downloaded anew.
  await read('a');
  await read('c');
  await read('a');
  expect(started).toEqual(['a', 'b', 'c']);
  await read('b');
  expect(started).toEqual(['a', 'b', 'c', 'b']);

  // A failure isn't kept: if it were, the second read would get the old error and 'broken' would
  // have started only once.
  await expect(read('broken')).rejects.toThrow('offline');
  await expect(read('broken')).rejects.toThrow('offline');
  expect(started.filter((name) => name === 'broken')).toHaveLength(2);
});

/**
 * Three calls that build on each other lead to the lesson, so without a network it opens only if
 * the answer to each was kept.
 */
async function openFirstLesson(): Promise<Course> {
  const [pack] = await courseApi.getCoursePacks();
  const { courses, sentenceCourses } = await courseApi.getCoursePackDetail(pack?.id);
  return courseApi.getCourse([...courses, ...sentenceCourses][0]?.courseId ?? '');
}

test('a lesson that was opened before opens without a network; another says that it could not be loaded', async () => {
  const error = vi.spyOn(console, 'error').mockReturnValue();
  const lesson = await openFirstLesson();
  expect(lesson.loadFailed).toBe(false);
  expect(lesson.statements[0]).toMatchObject({ courseId: lesson.id, isMastered: false });

  await planFaults({ route: 'GET', outcome: 'lose request' });
  expect(await openFirstLesson()).toEqual(lesson);
  // No copy of this lesson exists, yet the call resolves with an empty list and `loadFailed` and
  // doesn't throw.
  expect(await courseApi.getCourse('another')).toMatchObject({ statements: [], loadFailed: true });
  expect(error).toHaveBeenCalledWith('获取课程 another 失败:', expect.anything());
});

test('sentences that are to be split in another way stand there as they were until there is a network', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const read = async (id: string) => {
    // The second argument names lessons whose kept sentences may stand in. Text_airport is read
    // first, so without a network Gugan_airport shows the parts of that lesson and reports
    // `loadFailed`.
    const { statements, loadFailed } = await courseApi.getCourse(id, ['Gradual_airport', 'Text_airport']);
    return { parts: statements.map(({ list }) => list), loadFailed };
  };
  const { parts } = await read('Text_airport');
  await planFaults({ route: 'GET', outcome: 'lose request' });
  expect(await read('Gugan_airport')).toEqual({ parts, loadFailed: true });
  await planFaults();
  const chosen = await read('Gugan_airport');
  expect(chosen.loadFailed).toBe(false);
  expect(chosen.parts).not.toEqual(parts);
});

test('a file that was read before is there within seconds when nobody answers', async () => {
  let isDead = false;
  // Once dead, the server takes a request but never answers it. No error arrives, so only a
  // timeout can end the wait.
  const address = await serve(() => (isDead ? new Promise<never>(() => {}) : [200, ['apple']]));
  await fetchKeptFile(address);
  isDead = true;
  // The order counts: the second limit is tried on a request that follows an unanswered one.
  for (const patienceMs of [FRESH_FILE_TIMEOUT_MS, NEXT_FRESH_FILE_TIMEOUT_MS]) {
    // Faked before the fetch, so that its timer is one the test can advance. Only these two
    // functions are faked; everything else that the connection needs runs on.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    const file = fetchKeptFile(address);
    await vi.advanceTimersByTimeAsync(patienceMs);
    vi.useRealTimers();
    expect(await file).toEqual(['apple']);
  }
});

test('a pack that was read without a network is the one of today as soon as there is one', async () => {
  let title = 'Old';
  // `title` is read at each request, so the test can change the answer while the address stays the
  // same.
  const address = await serve(() => (title ? [200, { bookId: 'p1', bookName: title }] : undefined));
  vi.spyOn(env, 'STATIC_JSON_URL', 'get').mockReturnValue(address);
  const read = async () => (await courseApi.getCoursePackDetail('p1')).title;
  await read();
  forgetDownloads(); // clears the files in memory, as a restart does
  title = '';
  expect(await read()).toBe('Old');
  // The memory isn't cleared this time. A copy that stood in must not count as a finished
  // download, or 'Old' would stay.
  title = 'New';
  expect(await read()).toBe('New');
});

test('a word is found by its id and by its text', async () => {
  const apple = await courseApi.getWordDetailFromWord(' apple ');
  expect(apple).toMatchObject({ wordInfo: expect.anything() });
  // An empty word is refused because it makes no file name, whereas '0' is a usable name and fails
  // with the server's 404.
  await expect(courseApi.getWordDetailFromWord('')).rejects.toThrow('请求的内容不存在或已失效');
  await expect(courseApi.getWordDetail('0')).rejects.toThrow('HTTP错误: 404');
});
