import type { PHONE } from '../../e2e/phoneSize.ts';
import { type Phone, CPU_SLOWDOWN } from './phone.ts';
import { withSlowProcesses } from './slowProcesses.ts';

type Start = { seconds: number; megabytes: number };

/** Measures the time until the page is usable, and the size of its scripts. */
export const start = ({ browser, onNewPage }: Phone, isOfUse: () => Promise<void>): Promise<Start> =>
  onNewPage(async (page) => {
    await page.slowDown(1);
    await withSlowProcesses(browser, CPU_SLOWDOWN, async () => {
      await page.goto('/');
      await page.evaluate(isOfUse, null);
    });
    return page.evaluate(() => {
      const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
      const scripts = files.filter(({ name }) => name.endsWith('.js'));
      return {
        seconds: (performance.getEntriesByName('of use')[0]?.startTime ?? NaN) / 1000,
        megabytes: scripts.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0) / 1e6,
      };
    }, null);
  });

/** In seconds: from the moment when Home appears until it shows all its texts and pictures. */
export const completion = ({ onNewPage }: Phone, window: typeof PHONE, texts: string[]): Promise<number> =>
  onNewPage(async (page) => {
    await page.resize(window);
    await page.goto('/');
    return page.evaluate(complete, texts);
  });

// These functions run in the browser's page, not in Node.

async function complete(texts: string[]): Promise<number> {
  await waitUntilDrawn(() => document.querySelector('[role=main]'));
  const began = performance.now();
  await waitUntilDrawn(() => texts.every((text) => document.body.textContent.includes(text)));
  await Promise.all([...document.images].map((image) => image.decode()));
  return (performance.now() - began) / 1000;
}

export async function layout(): Promise<void> {
  await waitUntilDrawn(() => document.querySelector('[role=main]'));
  performance.mark('of use');
}

/** Waits until Home is usable, that is, until a tap opens a dialog. */
export async function home(): Promise<void> {
  const button = () => document.querySelector<HTMLElement>('[aria-label="设置阅读目标时长"]');
  await waitUntilDrawn(button);
  button()?.click();
  await waitUntilDrawn(() => document.querySelector('[aria-label="关闭阅读目标设置"]'));
  performance.mark('of use');
}

export async function text(): Promise<void> {
  await waitUntilDrawn(() => document.querySelector('#root *'));
  performance.mark('of use');
}
