import { expect, it } from 'vitest';
import { fieldText } from './AnswerField';

const NOTHING = '\u200B';

it.each([
  ['a letter is left alone', 'ab', 'ab', true, 'ab'],
  ['… also behind the sign of an empty field', `${NOTHING}ab`, 'ab', true, `${NOTHING}ab`],
  ['a dropped blank is taken out', 'ab ', 'ab', false, 'ab'],
  ['an emptied field can feel a Backspace again', 'ab', '', true, NOTHING],
  ['… and is empty for whoever comes by', NOTHING, '', false, ''],
])('%s', (_, held, answer, isArmed, text) => {
  expect(fieldText(held, answer, isArmed)).toBe(text);
  expect(fieldText(text, answer, isArmed)).toBe(text);
});
