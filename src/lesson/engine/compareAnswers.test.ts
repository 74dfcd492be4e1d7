import { expect, it } from 'vitest';
import { isSameSentence } from './compareAnswers';

it.each([
  ['café', 'cafe', 'exact', true],
  ["Don't!", 'dont', 'ignoreCase', true],
  ['English', 'english', 'exactCase', false],
  ['an apple', 'anapple', 'ignoreCase', false],
  ['No.1 Middle School', 'no.1 middle school', 'ignoreCase', true],
  ['8 P.M.', '8 PM', 'exactCase', true],
])('%s typed as %s is the same answer (%s): %s', (answer, typed, matchMode, isSame) => {
  expect(isSameSentence(answer, typed, matchMode)).toBe(isSame);
});
