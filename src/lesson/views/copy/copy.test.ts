/*
 * Checks the sizes on a card for copying, and how many characters of a typed text count for the
 * typing sound.
 */
import { expect, it } from 'vitest';
import { typedLength } from '@/lesson/engine/copyTyping';
import { lessonSizesOf } from '../lessonSizes';
import { layOutCopy } from './CopySection';

it('a card for copying is set smaller while the keyboard is on the screen', () => {
  const sizes = lessonSizesOf(0, { width: 360, height: 640 }, 'copy');
  const layOut = (width: number, hasSoftKeyboard: boolean) =>
    layOutCopy({ sizes: { ...sizes, english: 45, adaptiveTitle: 20 }, width, hasSoftKeyboard, chinese: '苹果' });
  // With the keyboard open, 45 and 20 shrink to 32 and 14, which agrees with a factor of 0.72 and
  // rounding.
  expect(layOut(375, true)).toMatchObject({ englishSize: 32, title: { fontSize: 14 } });
  expect(layOut(375, false)).toMatchObject({ englishSize: 45, title: { fontSize: 20 } });
  expect(layOut(1280, false).title.fontSize).toBe(32);
});

// The comma and the blank don't count, but the apostrophe does.
it.each([
  ['Hello, ', 5],
  ['Hello, m', 6],
  ["It's ", 4],
])('of "%s" only what was typed sounds', (text, length) => {
  expect(typedLength(text)).toBe(length);
});
