/*
 * Checks that six-digit hex colours gain an opacity while other notations stay unchanged, and how
 * words get colours and names.
 */
import { expect, it } from 'vitest';
import { resolveSentenceViewWordStyle, withSentenceViewAlpha } from './colors';

it.each([
  ['#F59E0B', 'rgba(245,158,11,0.2)'],
  ['#fff', '#fff'],
  ['rgba(0,0,0,1)', 'rgba(0,0,0,1)'],
])('lets %s shine through as %s', (color, result) => expect(withSentenceViewAlpha(color, 0.2)).toBe(result));

// Index 9 wraps round the eight colours: 9 % 8 = 1, the second.
it.each([
  ['n.', 3, '#F59E0B', '名词'],
  ['x.', 9, '#F43F5E', ''],
  ['', 0, '#F59E0B', ''],
  [undefined, undefined, '#22D3EE', ''],
])('colours the word %j at %s', (abbreviation, index, color, name) =>
  expect(resolveSentenceViewWordStyle(abbreviation, index)).toMatchObject({ color, name }),
);
