import { expect, test } from 'vitest';
import { coursePackOf, encodeWordDetailFileName, packSummaries } from './courseApi';
import { fileName, sharedDownloads } from './staticFiles';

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
  expect(fileName('../words/a?b#c')).toBe('..%2Fwords%2Fa%3Fb%23c');
  for (const id of ['', ' ', '.', '..', null, undefined])
    expect(() => fileName(id)).toThrow('请求的内容不存在或已失效');
});

test('packs are found in every form of the catalogue', () => {
  const pack = (id: string) => ({ bookId: id, bookName: `Pack ${id}` });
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
  await read('a');
  await read('c');
  await read('a');
  expect(started).toEqual(['a', 'b', 'c']);
  await read('b');
  expect(started).toEqual(['a', 'b', 'c', 'b']);

  await expect(read('broken')).rejects.toThrow('offline');
  await expect(read('broken')).rejects.toThrow('offline');
  expect(started.filter((name) => name === 'broken')).toHaveLength(2);
});
