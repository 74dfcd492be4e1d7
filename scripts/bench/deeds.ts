import type { Learner } from './pages/withLearner.ts';
import { calm, type Phone } from './phone.ts';
import { longestTasks } from './tasks.ts';

/** Does `deed` several times during a lesson. Gives for how long each one blocked the page, in ms. */
export const blockedMoments = (
  phone: Phone,
  deed: keyof Learner,
  times = 6,
  before?: keyof Learner,
): Promise<number[]> =>
  phone.onPage(async (page) => {
    await page.goto('/lesson/1?coursePackId=lexivo_book133');
    await page.evaluate(calm, null);
    if (before) await page.evaluate(doOnce, before);
    const longestTask = await longestTasks(phone.browser, () => page.evaluate(repeat, { deed, times }));
    return Array.from({ length: times }, (_, index) => longestTask(`${index}`, `${index + 1}`));
  });

/** Has the learner do `deed` once. Runs in the browser. */
async function doOnce(deed: keyof Learner): Promise<void> {
  await (globalThis as unknown as { learner: Learner }).learner[deed]();
}

/**
 * Has the learner do `deed` several times, with pauses. Runs in the browser; a page without the app has no `learner`,
 * so there it only pauses.
 */
async function repeat({ deed, times }: { deed: keyof Learner; times: number }): Promise<void> {
  const pause = () => new Promise((resolve) => setTimeout(resolve, 300));
  const { learner } = globalThis as { learner?: Learner };
  for (let count = 0; count < times; count++) {
    performance.mark(`${count}`);
    await pause();
    await learner?.[deed]();
    await pause();
  }
  performance.mark(`${times}`);
}
