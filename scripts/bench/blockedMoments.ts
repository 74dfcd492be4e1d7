import type { Learner } from './pages/withLearner.ts';
import { waitUntilIdle, type Phone } from './phone.ts';
import { traceLongestTasks } from './tasks.ts';

/** For how many ms each repetition of an action blocks the page during a lesson. */
export const blockedMoments = (
  phone: Phone,
  action: keyof Learner,
  times = 6,
  before?: keyof Learner,
): Promise<number[]> =>
  phone.onNewPage(async (page) => {
    await page.goto('/lesson/1?coursePackId=lexivo_book133');
    await page.evaluate(waitUntilIdle, null);
    if (before) await page.evaluate(doOnce, before);
    const longestTask = await traceLongestTasks(phone.browser, () => page.evaluate(repeat, { action, times }));
    return Array.from({ length: times }, (_, index) => longestTask(`${index}`, `${index + 1}`));
  });

// These functions run in the browser's page, not in Node.

async function doOnce(action: keyof Learner): Promise<void> {
  await (globalThis as unknown as { learner: Learner }).learner[action]();
}

async function repeat({ action, times }: { action: keyof Learner; times: number }): Promise<void> {
  const pause = () => new Promise((resolve) => setTimeout(resolve, 300));
  const { learner } = globalThis as { learner?: Learner }; // missing on the page without the app
  for (let count = 0; count < times; count++) {
    performance.mark(`${count}`);
    await pause();
    await learner?.[action]();
    await pause();
  }
  performance.mark(`${times}`);
}
