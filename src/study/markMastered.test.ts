/*
 * Marks a word and takes the mark back through the real store, reading the state anew before each
 * press.
 */
import { expect, test } from 'vitest';
import { isMarked, masteredNames } from '@/data/books/masteredRules';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { persistUserInfo } from '@/data/learner/learner';
import { signIn } from '@/testing/learner';
import { toggleMastered } from './markMastered';

test('a word that was mastered in another spelling is told as mastered, and can be taken back', async () => {
  const learner = await signIn();
  await persistUserInfo(learner);
  const press = async (english: string) => {
    const item = { english, chinese: '颜色', wid: 7 };
    const isMastered = () => isMarked(masteredNames(useMasteredElementsStore.getState().masteredElements), item);
    await toggleMastered({ item, sentence: '', courseId: 'c', isMastered: isMastered(), userId: learner.userId });
    return isMastered();
  };
  expect(await press('colour')).toBe(true);
  // This spelling was never stored, so removing it by name isn't enough: the id 7, which both
  // spellings share, leads to the mark.
  expect(await press('color')).toBe(false);
});
