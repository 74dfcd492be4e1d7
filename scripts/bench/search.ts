import type { Page } from '@playwright/test';
import { onPage, settle, type Phone } from './phone.ts';
import { record } from './tasks.ts';

/** Each digit leaves another book in front. */
const TEXT = '5738';

/** In ms, for each letter of a text: the work until it shows, and the time until the list has followed. */
export const search = (phone: Phone): Promise<{ letters: number[]; lists: number[] }> =>
  onPage(phone, async (page) => {
    await stockLibrary(page);
    await page.goto('/coursePacks');
    await settle(page);
    await page.getByRole('searchbox').fill(''); // the library remembers the last search
    await settle(page);
    await page.evaluate(watch);
    const { busy, markedAt, drawnAt } = await record(page, async () => {
      for (const letter of TEXT) {
        await page.keyboard.press(letter);
        await page.waitForTimeout(1500);
      }
    });
    const texts = [...TEXT].map((_, index) => TEXT.slice(0, index + 1));
    return {
      letters: texts.map((text) => busy(markedAt(`typed ${text}`), markedAt(`shown ${text}`))),
      lists: texts.map((text) => drawnAt(`listed ${text}`) - markedAt(`typed ${text}`)),
    };
  });

/** The library has 5,000 books, all in one category. */
const stockLibrary = (page: Page): Promise<unknown> =>
  page.route('**/categoryBooks2.json', async (route) => {
    const books: object[] = [];
    JSON.stringify(await (await route.fetch()).json(), (_, node) => {
      if (node?.bookId) books.push(node);
      return node;
    });
    const many = Array.from({ length: 5000 }, (_, index) => ({
      ...books[index % books.length],
      bookId: `bench-${index}`,
      bookName: `练习册 ${1000 + index}`,
    }));
    await route.fulfill({ json: { 全部: { 练习册: many } } });
  });

/** Runs in the page: marks when a letter was typed, and the frames that show it and the list after it. */
function watch(): void {
  const frame = () => new Promise(requestAnimationFrame);
  const firstBook = () => document.querySelector('[aria-label^="练习册"]')?.getAttribute('aria-label');
  let text = '';
  async function follow(letter: string): Promise<void> {
    text += letter;
    const typed = text;
    performance.mark(`typed ${typed}`);
    await frame();
    performance.mark(`shown ${typed}`);
    while (!firstBook()?.includes(typed)) await frame();
    performance.mark(`listed ${typed}`);
  }
  addEventListener('keydown', ({ key }) => void follow(key), { capture: true });
}
