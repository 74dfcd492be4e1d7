import type { Page } from '@playwright/test';
import { onPage, settle, type Phone } from './phone.ts';
import { record } from './tasks.ts';

/** Each digit leaves another book in front. */
const TEXT = '5738';

type Samples = { letters: number[]; lists: number[] };

export const search = (phone: Phone): Promise<Samples> =>
  onPage(phone, async (page) => {
    await stockLibrary(page);
    await page.goto('/coursePacks');
    await settle(page);
    await page.getByRole('searchbox').fill(''); // the library remembers the last search
    await settle(page);
    return type(page);
  });

/** A field without anything around it. */
export const typeIntoField = (phone: Phone): Promise<Samples> =>
  onPage(phone, async (page) => {
    await page.goto('/');
    await settle(page);
    await page.evaluate(() => {
      const field = document.createElement('input');
      document.body.append(field);
      field.focus();
    });
    return type(page);
  });

/** In ms, for each letter: the work of drawing it, and the time until the list has followed. */
async function type(page: Page): Promise<Samples> {
  await page.evaluate(watch);
  const { taskAt, between } = await record(page, async () => {
    for (const letter of TEXT) {
      await page.keyboard.press(letter);
      await page.waitForTimeout(1500);
    }
  });
  const texts = [...TEXT].map((_, index) => TEXT.slice(0, index + 1));
  return {
    letters: texts.map((text) => taskAt(`typed ${text}`) + taskAt(`shown ${text}`)),
    lists: texts.map((text) => between(`typed ${text}`, `listed ${text}`)),
  };
}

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

/** Runs in the page: marks when a letter was typed, the frame that shows it, and when the list has followed. */
function watch(): void {
  const firstBook = () => document.querySelector('[aria-label^="练习册"]')?.getAttribute('aria-label');
  let text = '';
  async function follow(letter: string): Promise<void> {
    text += letter;
    const typed = text;
    performance.mark(`typed ${typed}`);
    requestAnimationFrame(() => performance.mark(`shown ${typed}`));
    await seen(() => firstBook()?.includes(typed));
    performance.mark(`listed ${typed}`);
  }
  addEventListener('keydown', ({ key }) => void follow(key), { capture: true });
}
