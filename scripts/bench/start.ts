import { onPage, type Phone } from './phone.ts';

/** From opening the address until the page is of use, and the script that it needed. */
export const start = (phone: Phone, isOfUse: () => Promise<void>): Promise<{ seconds: number; megabytes: number }> =>
  onPage(phone, async (page) => {
    await page.goto('/', { waitUntil: 'commit' });
    await page.evaluate(isOfUse);
    return page.evaluate(() => {
      const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
      const scripts = files.filter(({ name }) => name.endsWith('.js'));
      return {
        seconds: (performance.getEntriesByName('of use')[0]?.startTime ?? NaN) / 1000,
        megabytes: scripts.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0) / 1e6,
      };
    });
  });

// Both run in the page.

/** Home is of use once it has answered a tap. */
export async function home(): Promise<void> {
  const button = (label: string) => document.querySelector<HTMLElement>(`[aria-label="${label}"]`);
  await seen(() => button('编辑书架'));
  button('编辑书架')?.click();
  await seen(() => button('取消编辑书架'));
  performance.mark('of use');
}

export async function text(): Promise<void> {
  await seen(() => document.querySelector('#root *'));
  performance.mark('of use');
}
