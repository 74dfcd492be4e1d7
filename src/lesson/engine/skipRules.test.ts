/*
 * Checks which words of an answer buildSkipWordMask marks as filled in, given tokens that carry
 * name tags in their Chinese meanings.
 */
import { expect, it } from 'vitest';
import { buildSkipWordMask } from './skipRules';

it('names, places and numbers are filled in, and the words around them are still asked', () => {
  const token = (word: string, meaning = '', pos = '') => ({ word, meaning, pos });
  const tokens = [
    token('Li', '李（中文人名）'),
    token('Ming', '（中文人名）'),
    token('do'),
    token("n't"),
    token('live'),
    token('in'),
    token('Beijing', '北京（中文地名）'),
    token('.', '', '标点'),
  ];
  const words = ['Li', 'Ming', "don't", 'live', 'in', 'Beijing', '.'];
  const on = { skipInput: true, skipChineseName: true, skipChinesePlaceName: true, skipArabicNumeral: true };
  expect(buildSkipWordMask(words, tokens, on)).toEqual([true, true, false, false, false, true, false]);
  expect(buildSkipWordMask(words, tokens, { ...on, skipInput: false })).not.toContain(true);
  // Commas are stripped before the digit test, so "1,000" counts as a number, while "3rd" keeps
  // its letters and is still asked.
  expect(
    buildSkipWordMask(['In', '1,000', '3rd', 'Beijing'], [token('In'), token('1,000'), token('3rd'), tokens[6]], on),
  ).toEqual([false, true, false, true]);
});
