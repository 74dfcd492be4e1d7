import { setTimeout as wait } from 'node:timers/promises';
import { waitUntilIdle, type Phone, type PhonePage } from './phone.ts';
import { text as barePage } from './start.ts';
import { traceDrawingTimes, traceLongestTasks } from './tasks.ts';

/** Each typed digit brings a different book to the top, which shows the benchmark that the results are new. */
const NUMBER = '5738';

const textsWhileTyping = (text: string): string[] => Array.from(text, (_, place) => text.slice(0, place + 1));

const FIELD = '[role=searchbox]';

/** In ms of processor time: from each letter typed into the library's search until that letter is drawn. */
export const searchLetters = (phone: Phone): Promise<number[]> =>
  lettersIn(phone, async (page) => {
    await openLibrary(page);
    return NUMBER;
  });

/** The baseline: letters typed into a field on a page without the app. */
export const bareLetters = (phone: Phone): Promise<number[]> =>
  lettersIn(phone, async (page) => {
    await page.goto('/');
    await page.evaluate(barePage, null);
    await page.evaluate(() => document.body.insertAdjacentHTML('afterbegin', '<input role="searchbox">'), null);
    await page.evaluate(focusAndClear, FIELD);
    await page.evaluate(waitUntilIdle, null);
    return NUMBER;
  });

/** Measures how long each typed letter takes to be drawn. `open` focuses a field and gives the text to type there. */
export const lettersIn = (phone: Phone, open: (page: PhonePage) => Promise<string>): Promise<number[]> =>
  phone.onNewPage(async (page) => {
    const text = await open(page);
    return traceDrawingTimes(phone.browser, textsWhileTyping(text), () => type(page, text));
  });

/** In ms: from each letter typed into the search until the results are drawn. */
export const searchResults = (phone: Phone): Promise<number[]> =>
  phone.onNewPage(async (page) => {
    await openLibrary(page);
    await page.evaluate(markLettersAndResults, null);
    await type(page, NUMBER);
    return page.evaluate(
      (texts) => texts.map((text) => performance.measure(text, `typed ${text}`, `listed ${text}`).duration),
      textsWhileTyping(NUMBER),
    );
  });

/** In ms: the longest task in each second of scrolling. */
export const scroll = (phone: Phone, seconds = 6): Promise<number[]> =>
  phone.onNewPage(async (page) => {
    await openLibrary(page);
    const longestTask = await traceLongestTasks(phone.browser, () => page.evaluate(scrollOneWindowPerSecond, seconds));
    return Array.from({ length: seconds }, (_, second) => longestTask(`${second}`, `${second + 1}`));
  });

async function openLibrary(page: PhonePage): Promise<void> {
  await page.runBeforeEachPage(stockLibrary, null);
  await page.goto('/coursePacks');
  await page.evaluate((field) => waitUntilDrawn(() => document.querySelector(field)), FIELD);
  await page.evaluate(focusAndClear, FIELD);
  await page.evaluate(waitUntilIdle, null);
}

async function type(page: PhonePage, whole: string): Promise<void> {
  for (const text of textsWhileTyping(whole)) {
    await page.evaluate(markNextLetter, text);
    await wait(500); // a page that was busy just before is faster
    await page.type(text.slice(-1));
    await wait(1500);
  }
}

// These functions run in the browser's page, not in Node.

function markNextLetter(name: string): void {
  addEventListener('beforeinput', () => void performance.mark(name), { capture: true, once: true });
}

function stockLibrary(): void {
  const { fetch } = globalThis;
  globalThis.fetch = async (address, options) => {
    const response = await fetch(address, options);
    if (!String(address).endsWith('categoryBooks2.json')) return response;
    const books: object[] = [];
    JSON.stringify(await response.json(), (_, node) => {
      if (node?.bookId) books.push(node);
      return node;
    });
    const many = Array.from({ length: 5000 }, (_, index) => ({
      ...books[index % books.length],
      bookId: `bench-${index}`,
      bookName: `练习册 ${1000 + index}`,
    }));
    return Response.json({ 全部: { 练习册: many } });
  };
}

/** The library remembers the last search, so the field isn't always empty. */
function focusAndClear(field: string): void {
  const input = document.querySelector<HTMLInputElement>(field);
  input?.focus();
  input?.select();
  document.execCommand('delete');
}

function markLettersAndResults(): void {
  const firstBook = () => document.querySelector('[aria-label^="练习册"]')?.getAttribute('aria-label');
  let text = '';
  async function follow(letter: string | null): Promise<void> {
    text += letter;
    const typed = text;
    performance.mark(`typed ${typed}`);
    await waitUntilDrawn(() => firstBook()?.includes(typed));
    performance.mark(`listed ${typed}`);
  }
  addEventListener('beforeinput', ({ data }) => void follow(data), { capture: true });
}

async function scrollOneWindowPerSecond(seconds: number): Promise<void> {
  let list = document.querySelector('[aria-label^="练习册"]')!;
  while (getComputedStyle(list).overflowY !== 'auto') list = list.parentElement!;
  for (let second = 0; second < seconds; second++) {
    const began = performance.mark(`${second}`).startTime;
    for (let gone = 0; gone < 1; gone = (performance.now() - began) / 1000) {
      list.scrollTop = (second + gone) * innerHeight;
      await new Promise(requestAnimationFrame);
    }
  }
  performance.mark(`${seconds}`);
}
