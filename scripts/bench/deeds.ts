import type { Deed } from './pages/withLearner.ts';
import { onPage, settle, type Phone } from './phone.ts';
import { record } from './tasks.ts';

/** In ms, while the learner does something several times during a lesson; saving included. */
export const longestTask = (phone: Phone, deed: Deed): Promise<number> =>
  onPage(phone, async (page) => {
    await page.goto('/lesson/1?coursePackId=lexivo_book133');
    await settle(page);
    const { longestTask, markedAt } = await record(page, () => page.evaluate(repeat, deed));
    return longestTask(markedAt('begin'), markedAt('end'));
  });

/** Runs in the page. The bare one has no learner, and lets the time pass. */
async function repeat(deed: Deed): Promise<void> {
  const pause = () => new Promise((resolve) => setTimeout(resolve, 600));
  const { learner } = globalThis as { learner?: Record<Deed, (count: number) => Promise<void>> };
  performance.mark('begin');
  for (let count = 0; count < (deed === 'signIn' ? 1 : 5); count++) {
    await pause();
    await learner?.[deed](count);
  }
  await pause();
  performance.mark('end');
}
