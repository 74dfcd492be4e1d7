import { expect, test, vi } from 'vitest';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { persistUserInfo } from '@/data/learner/learner';
import { signIn } from '@/testing/learner';
import { AppSyncService } from './AppSyncService';
import { UserDataSyncService } from './UserDataSyncService';

test('whoever signs out while uploads hang is told so with the first that is given up', async () => {
  const { userId, phone } = await signIn();
  await persistUserInfo({ userId, id: userId, phone });
  await AppSyncService.initialSync(true);
  await useMistakeBooksStore.getState().addMistake({ english: 'apple', chinese: '苹果' });

  const { fetch, setTimeout: wait } = globalThis;
  vi.spyOn(globalThis, 'fetch').mockImplementation((address, options) => {
    if (options?.method !== 'PUT') return fetch(address, options);
    return new Promise((_, reject) => options.signal!.addEventListener('abort', () => reject(new Error('aborted'))));
  });
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] });
  void UserDataSyncService.syncUpAfterLesson();
  let told = '';
  AppSyncService.uploadBeforeLogout().catch((error) => (told = error.message));
  let seconds = 0;
  for (; !told && seconds < 300; seconds += 1) {
    await vi.advanceTimersByTimeAsync(1000);
    await new Promise((resolve) => wait(resolve, 20)); // for the replies to small requests
  }
  vi.useRealTimers();
  expect(told).toContain('还有学习记录没有上传');
  expect(seconds).toBeLessThan(130);
});
