/*
 * Checks which text `fieldText` leaves in an answer field, given the text it holds, the accepted
 * answer and whether an empty field must notice a Backspace.
 */
import { expect, it } from 'vitest';
import { fieldText } from './AnswerField';

const INVISIBLE = '\u200B';

it.each([
  ['a letter is left alone', 'ab', 'ab', true, 'ab'],
  ['… also after the invisible character of an empty field', `${INVISIBLE}ab`, 'ab', true, `${INVISIBLE}ab`],
  ['a dropped space is taken out', 'ab ', 'ab', false, 'ab'],
  ['an emptied field can feel a Backspace again', 'ab', '', true, INVISIBLE],
  ['… and is empty for whoever comes by', INVISIBLE, '', false, ''],
])('%s', (_, held, answer, reportsBackspace, text) => {
  // The result is then passed in again as the held text and must come back unchanged, so one
  // correction is enough.
  expect(fieldText(held, answer, reportsBackspace)).toBe(text);
  expect(fieldText(text, answer, reportsBackspace)).toBe(text);
});
