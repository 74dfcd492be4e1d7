/*
 * Checks how lesson statements become word entries, where a lesson begins given stored progress
 * and a requested index, and how a word document's syllables and meanings are read. The start
 * cases share one place and three words without a wid. Their answers are filed under keys written
 * out by hand, so these must keep the form that buildWordLearnQuestionKey gives.
 */
import { expect, it } from 'vitest';
import {
  buildWordLearnQuestionKey,
  extractWordsFromStatements,
  normalizeWordLearnWords,
  parseSyllableDisplay,
  parseTranMemo,
  resolveInitialWordIndex,
  spellingOf,
} from './wordLesson';

it('takes each word of a lesson once, as it is written, and files it in its plain form', () => {
  // The plain form decides what counts as a repeat, and case matters: "Apple!" loses its sign and
  // meets the first "Apple", while "apple" stays. "123" has no letters left and is skipped.
  const words = extractWordsFromStatements([
    { english: 'Apple', chinese: '苹果', wid: 507, soundmark: 'ˈæpl' },
    { english: 'apple', chinese: '苹果' },
    { english: 'Apple!', chinese: '苹果！' },
    { english: 'I like apples.', chinese: '我喜欢苹果。', type: 'sent' },
    { word: "don't", translation: '不要', word_id: 8 },
    { name: 'ice cream', meaning: '冰淇淋' },
    { english: '123', chinese: '数字' },
    null,
  ]);
  // The middle of the key is the wid, or the plain word where there is none. The apostrophe stays
  // in the spelling but not in the key.
  expect(words.map((word) => [spellingOf(word), buildWordLearnQuestionKey(word)])).toEqual([
    ['Apple', 'word:507:Apple'],
    ['apple', 'word:apple:apple'],
    ["don't", 'word:8:dont'],
    ['ice cream', 'word:ice cream:ice cream'],
  ]);
  expect(words[0]).toEqual({ word: 'Apple', wid: '507', chinese: '苹果', us: 'ˈæpl', uk: '' });
  // Normalizing finished words again must change nothing.
  expect(normalizeWordLearnWords(words)).toEqual(words);
});

const place = { courseId: 'c', coursePackId: 'p' };
const sourceWords = normalizeWordLearnWords(['A', 'B', 'C']);
const answered = (type: string, ...names: string[]) => ({
  ...place,
  type,
  completedQuestions: Object.fromEntries(names.map((name) => [`word:${name}:${name}`, { accuracyRate: 1 }])),
});

// An index outside the lesson is clamped: 7 becomes 2, and -3 becomes 0. "x" is no number, so the
// first open word counts, here 1.
it.each([
  ['at the first open word', [answered('word', 'A', 'C')], undefined, 1],
  ['at the last one when all are done', [answered('word', 'A', 'B', 'C')], undefined, 2],
  ['where it was left, also after the walkman', [answered('walkman'), answered('word', 'A')], undefined, 1],
  ['without another pack’s answers', [{ ...answered('word', 'A'), coursePackId: 'q' }], undefined, 0],
  ['at the word that was asked for', [answered('word', 'A')], 0, 0],
  ['within the lesson', [], 7, 2],
  ['within the lesson', [], -3, 0],
  ['at the first open word when nobody knows what was asked', [answered('word', 'A')], 'x', 1],
])('begins %s', (_name, progressList, jumpToIndex, index) => {
  expect(resolveInitialWordIndex({ ...place, sourceWords, progressList, jumpToIndex })).toBe(index);
});

// "cat" has a single part, so the keys of s_split are used instead. Broken JSON gives no
// syllables, but a meaning is still rescued from its raw text.
it('reads syllables and meanings in every form that documents have', () => {
  expect(parseSyllableDisplay({ my_syllable: '{"ws":"ba-na-na"}' })).toBe('ba·na·na');
  expect(parseSyllableDisplay({ my_syllable: '{"ws":"cat"}', s_split: [{ ap: 1 }, { ple: 1 }] })).toBe('ap·ple');
  expect(parseSyllableDisplay({ my_syllable: '{' })).toBe('');
  expect(parseTranMemo({ tran_memo: '["n. 苹果"," ","v. 吃"]' })).toBe('n. 苹果；v. 吃');
  expect(parseTranMemo({ tran_memo: '["n.  苹果' })).toBe('n. 苹果');
});
