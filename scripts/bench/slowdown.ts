import { type Phone, CPU_SLOWDOWN } from './phone.ts';

/** The browser's CPU throttling is inexact: asked for a factor of 4, it slows pages down 3 to 7 times. */
export const measureSlowdown = ({ onNewPage }: Phone): Promise<number> =>
  onNewPage(async (page) => {
    let [slowed, plain] = [0, 0];
    for (let round = 0; round < 10; round++) {
      await page.slowDown(1);
      plain += await page.evaluate(timeFixedTask, null);
      await page.slowDown(CPU_SLOWDOWN);
      slowed += await page.evaluate(timeFixedTask, null);
    }
    return slowed / plain;
  });

function timeFixedTask(): number {
  const began = performance.now();
  const list = Array.from({ length: 3000 }, (_, index) => ({ word: `word ${index}`, parts: [index] }));
  for (let round = 0; round < 40; round++) JSON.parse(JSON.stringify(list));
  return performance.now() - began;
}
