/*
 * Checks the height of a two-row hint: phonetics and meanings add 64 at full scale and 46 at 0.72.
 */
import { expect, it } from 'vitest';
import { heightOfRows, layOutHint } from './AnswerHintSyntaxPreview';

it.each([
  [1, false, 178],
  [1, true, 242],
  [0.72, false, 132],
  [0.72, true, 178],
])('at a scale of %d (with phonetics and meanings: %s), two rows of a hint are %i high', (scale, hasLines, height) => {
  expect(heightOfRows(layOutHint(300, scale, hasLines, hasLines), 2, scale)).toBe(height);
});
