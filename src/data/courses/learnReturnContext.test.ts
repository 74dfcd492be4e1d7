/*
 * Checks that a return context is stored in normalized form, and that refused values leave the
 * stored one untouched.
 */
import { expect, test } from 'vitest';
import { getLearnReturnContext, setLearnReturnContext } from './learnReturnContext';

test('remembers the way back to a pack, and keeps it when there is no better one', async () => {
  expect(await getLearnReturnContext()).toBeNull();
  expect(await setLearnReturnContext({ entryType: ' WordLibrary', packId: ' 7 ' })).toBe(true);
  // An unknown entry type is refused, as is a missing pack id below.
  expect(await setLearnReturnContext({ entryType: 'review-book', packId: '8' })).toBe(false);
  expect(await setLearnReturnContext({ entryType: 'coursepacks' })).toBe(false);
  expect(await getLearnReturnContext()).toEqual({ entryType: 'wordlibrary', packId: '7' });
});
