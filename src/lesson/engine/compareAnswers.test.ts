/*
 * Pins down which typed sentences count as the taught answer, across accents, punctuation,
 * capitals and British or American spelling.
 */
import { expect, it } from 'vitest';
import { isSameSentence } from './compareAnswers';

// Only exact and exactCase keep capitals apart: "Color" fails for "colour" there because of its
// capital, not its spelling. Spelling pairs can depend on the words around them, as the two rows
// with practise and practice show.
it.each([
  ['café', 'cafe', 'exact', true],
  ["Don't!", 'dont', 'ignoreCase', true],
  ['English', 'english', 'exactCase', false],
  ['an apple', 'anapple', 'ignoreCase', false],
  ['No.1 Middle School', 'no.1 middle school', 'ignoreCase', true],
  ['8 P.M.', '8 PM', 'exactCase', true],
  ["My neighbour's favourite colour is grey.", 'my neighbors favorite color is gray', 'ignoreCase', true],
  ['Mum, I organised it at the centre!', 'Mom I organized it at the center', 'exactCase', true],
  ['colour', 'Color', 'exactCase', false],
  ['apologize', 'apologise', 'ignoreCase', true],
  ['a driving licence', 'a driving license', 'ignoreCase', true],
  ['practise every day', 'practice every day', 'ignoreCase', true],
  ['daily practice', 'daily practise', 'ignoreCase', false],
  ['the program', 'the programme', 'ignoreCase', false],
  ['a long story', 'a long storey', 'ignoreCase', false],
  ['a surprise', 'a surprize', 'ignoreCase', false],
])('%s typed as %s is the same answer (%s): %s', (answer, typed, matchMode, isSame) => {
  expect(isSameSentence(answer, typed, matchMode)).toBe(isSame);
});
