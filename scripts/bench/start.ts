import type { PHONE } from '../../e2e/phoneSize.ts';
import { type Phone, SLOWER } from './phone.ts';
import { withSlowProcesses } from './slowProcesses.ts';

type Start = { seconds: number; megabytes: number };

/** Opens the app. Gives the seconds until the page is usable, and the size of the scripts that it has loaded. */
export const start = ({ browser, onPage }: Phone, isOfUse: () => Promise<void>): Promise<Start> =>
  onPage(async (page) => {
    await page.slowDown(1);
    await withSlowProcesses(browser, SLOWER, async () => {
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

/** Seconds from the moment when Home appears until it shows all these texts and its pictures. */
export const completion = ({ onPage }: Phone, window: typeof PHONE, texts: string[]): Promise<number> =>
  onPage(async (page) => {
    await page.resize(window);
    await page.goto('/');
    return page.evaluate(complete, texts);
  });

// These functions run in the browser's page, not in Node.

async function complete(texts: string[]): Promise<number> {
  await seen(() => document.querySelector('[role=main]'));
  const began = performance.now();
  await seen(() => texts.every((text) => document.body.textContent.includes(text)));
  await Promise.all([...document.images].map((image) => image.decode()));
  return (performance.now() - began) / 1000;
}

export async function layout(): Promise<void> {
  await seen(() => document.querySelector('[role=main]'));
  performance.mark('of use');
}

/** Home is usable once a tap has opened a dialog, even if that is still fading in. */
export async function home(): Promise<void> {
  const button = () => document.querySelector<HTMLElement>('[aria-label="设置阅读目标时长"]');
  await seen(button);
  button()?.click();
  await seen(() => document.querySelector('[aria-label="关闭阅读目标设置"]'));
  performance.mark('of use');
}

export async function text(): Promise<void> {
  await seen(() => document.querySelector('#root *'));
  performance.mark('of use');
}
