/*
 * Checks what a word lesson rests on: turning raw entries into distinct words, building the key
 * under which an answer is stored, and choosing the word to start at. The last test joins these
 * steps, since its words come from the extraction and its stored answers have to match the built
 * keys.
 */
import { expect, test } from 'vitest';
import { freshProgressItem } from '@/data/courses/progressRecords';
import { buildWordLearnQuestionKey, extractWordsFromStatements, resolveInitialWordIndex } from './wordLesson';

/**
 * Undefined if the entry is dropped.
 */
const wordOf = (entry: object) => extractWordsFromStatements([entry])[0];

test('a lesson has each word once, and keeps how it is written', () => {
  // "Apple" and "apple" both stay, since spellings are compared with their case. "Apple!" loses
  // its mark, becomes a second "Apple" and is dropped along with its other meaning.
  const entries = [
    { english: 'Apple', wid: 507, chinese: '苹果', us: 'ˈæpl' },
    { english: 'apple', chinese: '苹果' },
    { english: 'Apple!', chinese: '别的意思' },
    { type: 'sent', english: 'An apple a day.', chinese: '每天一个苹果。' },
    null,
    { english: '…' },
    { english: '7 - 11', chinese: '便利店' },
  ];
  expect(extractWordsFromStatements(entries).map(({ word, chinese }) => [word, chinese])).toEqual([
    ['Apple', '苹果'],
    ['apple', '苹果'],
  ]);
  expect(wordOf(entries[0]!)).toEqual({
    word: 'Apple',
    display: 'Apple',
    wid: '507',
    chinese: '苹果',
    us: 'ˈæpl',
    uk: '',
  });
  // The id 0 counts as empty, so `wordId` is used.
  expect(wordOf({ word: "don't", word_id: 0, wordId: 3 })).toMatchObject({ word: 'dont', display: "don't", wid: '3' });
  expect(wordOf({ name: 'café' })).toMatchObject({ word: 'caf', display: 'café', wid: null });
  expect(wordOf({ english: 'ice cream' })?.word).toBe('ice cream');
  expect(extractWordsFromStatements('no list')).toEqual([]);
});

test('an answer is filed under the id and the word', () => {
  expect(buildWordLearnQuestionKey({ word: 'cat', wid: '507' })).toBe('word:507:cat');
  // Without an id the word takes its place, so the key keeps its three parts.
  expect(buildWordLearnQuestionKey({ word: 'cat', wid: null })).toBe('word:cat:cat');
  expect(buildWordLearnQuestionKey(null)).toBe('');
});

test('a lesson goes on at the first word without an answer', () => {
  const sourceWords = extractWordsFromStatements(['A', 'B', 'C'].map((english) => ({ english })));
  // These words have no id, so "A" is filed as "word:A:A".
  const answered = (type: 'word' | 'walkman', ...words: string[]) => ({
    ...freshProgressItem({ coursePackId: 'pack', courseId: 'lesson', type }),
    completedQuestions: Object.fromEntries(words.map((word) => [`word:${word}:${word}`, { accuracyRate: 1 }])),
  });
  const start = (jumpToIndex?: unknown, ...progressList: ReturnType<typeof answered>[]) =>
    resolveInitialWordIndex({ sourceWords, progressList, courseId: 'lesson', coursePackId: 'pack', jumpToIndex });

  expect(start()).toBe(0);
  expect(start(undefined, answered('word', 'A', 'C'))).toBe(1);
  // With no word left open, the lesson starts at its last one.
  expect(start(undefined, answered('word', 'A', 'B', 'C'))).toBe(2);
  expect(start(undefined, answered('walkman'), answered('word', 'A')), 'listening does not hide what was typed').toBe(
    1,
  );
  expect(start(undefined, { ...answered('word', 'A'), coursePackId: 'another' })).toBe(0);
  expect(start(7)).toBe(2);
  // -3 is raised to 0 and still counts as a request, so the answered "A" is shown again. An empty
  // string is no request, so the search finds "B" at 1.
  expect([start(-3, answered('word', 'A')), start('1'), start('', answered('word', 'A'))]).toEqual([0, 1, 1]);
  expect(resolveInitialWordIndex({ sourceWords: [], progressList: [], courseId: '', coursePackId: '' })).toBe(0);
});
