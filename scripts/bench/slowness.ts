import { type Phone, SLOWER } from './phone.ts';

/** Measures how many times slower the browser's CPU throttling makes a page: 3 to 7 where `SLOWER` asks for 4. */
export const slowness = ({ onPage }: Phone): Promise<number> =>
  onPage(async (page) => {
    let [slowed, plain] = [0, 0];
    for (let round = 0; round < 10; round++) {
      await page.slowDown(1);
      plain += await page.evaluate(work, null);
      await page.slowDown(SLOWER);
      slowed += await page.evaluate(work, null);
    }
    return slowed / plain;
  });

/** Keeps the page busy with a fixed task, and gives how many ms the task took. */
function work(): number {
  const began = performance.now();
  const list = Array.from({ length: 3000 }, (_, index) => ({ word: `word ${index}`, parts: [index] }));
  for (let round = 0; round < 40; round++) JSON.parse(JSON.stringify(list));
  return performance.now() - began;
}
