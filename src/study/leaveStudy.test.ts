/*
 * Leaves a lesson through a fake navigation and compares the screen it ends on, first without a
 * remembered pack, then with one. The order of the expectations matters, since the context that is
 * set halfway stays in force for those after it.
 */
import { expect, it } from 'vitest';
import type { AppNavigation } from '@/app/navigation';
import { LEARN_ENTRY_TYPES, setLearnReturnContext } from '@/data/courses/learnReturnContext';
import { leaveStudy } from './leaveStudy';

async function placeAfter(source: unknown, packId: unknown, hasPageBelow = false): Promise<unknown> {
  let place: unknown;
  // Has just the three methods that `leaveStudy` calls; each notes its target in `place`, as
  // "screen packId" if there is a pack.
  const navigation = {
    canGoBack: () => hasPageBelow,
    goBack: () => (place = 'back'),
    popTo: (_: string, { screen, params }: { screen: string; params?: { packId: string } }) =>
      (place = [screen, ...(params ? [params.packId] : [])].join(' ')),
  };
  await leaveStudy(navigation as unknown as AppNavigation, source, packId);
  return place;
}

it('a lesson leads back to the book or pack that it was opened from', async () => {
  expect(await placeAfter('word-library', '')).toBe('WordLibrary'); // no pack is remembered
  expect(await placeAfter('link', '', true)).toBe('back');
  expect(await placeAfter(undefined, undefined)).toBe('Home');

  await setLearnReturnContext({ entryType: LEARN_ENTRY_TYPES.WORD_LIBRARY, packId: 'remembered' });
  expect(await placeAfter('mistake-book', 'pack')).toBe('MistakeBook');
  expect(await placeAfter('course-packs', 'pack')).toBe('CoursePacksDetail pack');
  expect(await placeAfter('word-library', 'pack')).toBe('WordLibraryDetail pack');
  // The remembered pack wins over going back, though there is a page below.
  expect(await placeAfter('link', '', true)).toBe('WordLibraryDetail remembered');
  expect(await placeAfter('course-packs', '')).toBe('WordLibraryDetail remembered'); // in the remembered library
});
