/*
 * Runs the four rules that tell books from categories over one small tree, then checks the
 * flattened list, which uses the `named` rule.
 */
import { expect, test } from 'vitest';
import { bookRules, collectBooksFromCategoryNode, flattenCategoryBooks } from './catalogue';

/**
 * JavaScript lists integer-like keys first, in ascending order, so "2" and "10" come before "人教版"
 * although they are written after it.
 */
const tree = JSON.parse(`{
  "小学": {
    "人教版": [{ "bookId": "a", "id": "a1", "bookName": " 三年级 ", "description": "上册" }, null, { "bookName": "没有编号" }],
    "10": [{ "bookId": "ten", "bookName": "十" }],
    "2": [{ "bookId": "two", "bookName": "二" }]
  },
  "constructor": { "bookId": "c", "里面": [{ "bookId": "d", "bookName": "更深" }] },
  "精选": [{ "bookId": "a1", "bookName": "三年级" }, { "id": "e", "title": "书名", "publisher": "社" }]
}`);

// `undefined` stands for a book without `bookId`. The node "constructor" has an id but no name:
// two rules descend through it to 'd', the others take it as book 'c' and stop there.
test.each([
  ['listed', ['two', 'ten', 'a', undefined, 'd', 'a1', undefined]],
  ['named', ['two', 'ten', 'a', 'd', 'a1', undefined]],
  ['recommended', ['two', 'ten', 'a', undefined, 'c', 'a1', undefined]],
  ['onShelf', ['two', 'ten', 'a', undefined, 'c', 'a1', undefined]],
] as const)('finds the books that count as %s, number-like categories first', (rule, ids) => {
  expect(collectBooksFromCategoryNode(tree, bookRules[rule]).map(({ book }) => book.bookId)).toEqual(ids);
});

test('gives every book once, with what its place in the catalogue tells of it', () => {
  const books = flattenCategoryBooks(tree);
  // The later 'a1' is left out, because the first book already claimed that id beside 'a'.
  expect(books.map(({ id }) => id)).toEqual(['two', 'ten', 'a', 'd', 'e']);
  expect(books.find(({ id }) => id === 'a')).toEqual({
    id: 'a',
    bookId: 'a',
    ids: ['a', 'a1'],
    title: '三年级',
    bookName: '三年级',
    cover: null,
    categoryName: '小学',
    publisherName: '人教版',
    description: '上册',
    searchText: '三年级 小学 人教版 上册',
    path: ['小学', '人教版'],
  });
  expect(flattenCategoryBooks('no catalogue')).toEqual([]);
});
