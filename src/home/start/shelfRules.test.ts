/*
 * Checks the shelf's rules on plain data, without rendering anything: how a card's lines are
 * filled from several sources, how the books are ordered, when the scroll arrows appear and how
 * far one of them moves the row. The card tests lay the source under test over a set of empty
 * ones, so that a line can't come from anywhere else.
 */
import { describe, expect, test } from 'vitest';
import { indexPacks, indexTextbooks, shelfArrows, shelfBooks, type ShelfSources, turnedOffset } from './shelfRules';

/**
 * The outer key ends up as the badge and the inner one as the subtitle. The first book is looked
 * up below by its second id, `a2`. `constructor` is a name that plain objects inherit, and it has
 * to work as a category like the others.
 */
const tree = {
  小学: { 人教版: [{ bookId: 'a', id: 'a2', bookName: '三年级上册', cover: 'a.webp' }], 精选: [{ bookId: 'a' }] },
  constructor: { id: 'b', title: '独立的一本' },
};

const nothing: ShelfSources = {
  textbooks: new Map(),
  packs: new Map(),
  documents: new Map(),
  remembered: new Map(),
};
const active = (courseType: string, savedAt = 1) => ({ courseId: 'c1', courseType, savedAt });

describe("a book's card", () => {
  test('takes each line from the best source that has it', () => {
    const sources = {
      ...nothing,
      textbooks: indexTextbooks(tree),
      packs: indexPacks([{ id: 'p', title: '列表里的名字', gradeName: '三年级' }]),
      documents: new Map([
        ['w', { bookName: '单词书', publish: '核心词汇', categoryName: '大学', cover: 'w.webp' }],
        ['gone', null],
      ]),
      remembered: new Map([['w', { title: '旧名字', subtitle: '', badge: '', cover: null }]]),
    };
    // All five have the same `savedAt`, so the stable sort leaves them in this order. `gone` has a
    // null document and no other source: its texts stay empty and its badge is the default one.
    const books = shelfBooks(
      { a2: active('sentence'), b: active('sentence'), p: active('sentence'), w: active('word'), gone: active('word') },
      sources,
    );
    expect(books.map(({ title, subtitle, badge, cover }) => [title, subtitle, badge, cover])).toEqual([
      ['三年级上册', '人教版', '小学', 'a.webp'],
      ['独立的一本', '', 'constructor', null],
      ['列表里的名字', '三年级', 'ENGLISH', null],
      ['单词书', '核心词汇', '大学', 'w.webp'],
      ['', '', 'ENGLISH', null],
    ]);
  });

  test('says what it said the last time until its catalogue is here', () => {
    const card = { title: '三年级上册', subtitle: '人教版', badge: '小学', cover: 'a.webp' };
    // With no catalogue, the lines fall through to the remembered card. Its badge is tried before
    // the default, so 小学 isn't replaced by ENGLISH.
    const [book] = shelfBooks({ a: active('sentence') }, { ...nothing, remembered: new Map([['a', card]]) });
    expect(book).toMatchObject(card);
  });
});

test('the book studied last stands in front, one from an old version at the end', () => {
  // `old` holds a bare lesson id instead of a record, which counts as saved at 0. `a` and `c` tie
  // at 5 and keep the order of the map.
  const books = shelfBooks({ old: 'c9', a: active('sentence', 5), b: active('word', 9), c: active('x', 5) }, nothing);
  expect(books.map(({ coursePackId, courseType }) => `${coursePackId} ${courseType}`)).toEqual([
    'b word',
    'a sentence',
    'c sentence',
    'old sentence',
  ]);
  expect(books[3]).toMatchObject({ courseId: 'c9', savedAt: 0 });
});

// The right arrow depends on content − 300 − offset: 302 leaves 2 hidden, below the limit of 3,
// and 303 leaves 3. In the last row 1000 − 300 − 698 is 2, so the right arrow goes.
test.each([
  [302, 0, '-'],
  [303, 0, 'right'],
  [1000, 2, 'right'],
  [1000, 3, 'left right'],
  [1000, 698, 'left'],
])('a row %i wide in 300, moved by %i, has arrows: %s', (content, offset, arrows) => {
  const { left, right } = shelfArrows({ viewport: 300, content, offset });
  expect([left && 'left', right && 'right'].filter(Boolean).join(' ') || '-').toBe(arrows);
});

test('an arrow turns nine tenths of a page, and ends with the row', () => {
  const turn = (offset: number, direction: 'left' | 'right', viewport = 300) =>
    turnedOffset({ viewport, content: 1000, offset }, direction);
  // A step is 0.9 × 300 = 270. The third one would reach 810 but stops at the last offset, 1000 −
  // 300 = 700.
  expect([turn(0, 'right'), turn(270, 'right'), turn(540, 'right')]).toEqual([270, 540, 700]);
  expect([turn(700, 'left'), turn(160, 'left')]).toEqual([430, 0]);
  // 0.9 × 80 would be 72, so the least step of 80 applies.
  expect(turn(0, 'right', 80)).toBe(80);
});
