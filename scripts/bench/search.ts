import { setTimeout as wait } from 'node:timers/promises';
import { calm, type Phone, type PhonePage } from './phone.ts';
import { text as barePage } from './start.ts';
import { changes, longestTasks } from './tasks.ts';

/** Typed into the search of the library: after each digit, another book is the first result. */
const NUMBER = '5738';

/** The field's text after each typed letter: "5", "57", "573" and so on. */
const textsOf = (text: string): string[] => Array.from(text, (_, place) => text.slice(0, place + 1));

const FIELD = '[role=searchbox]';

/** For each letter typed into the library's search: the processor time until it's drawn, in ms. */
export const letters = (phone: Phone): Promise<number[]> =>
  lettersIn(phone, async (page) => {
    await openLibrary(page);
    return NUMBER;
  });

/** For each letter typed into a field on an otherwise empty page: the processor time until it's drawn, in ms. */
export const bareLetters = (phone: Phone): Promise<number[]> =>
  lettersIn(phone, async (page) => {
    await page.goto('/');
    await page.evaluate(barePage, null);
    await page.evaluate(() => document.body.insertAdjacentHTML('afterbegin', '<input role="searchbox">'), null);
    await page.evaluate(enter, FIELD);
    await page.evaluate(calm, null);
    return NUMBER;
  });

/** Runs `open`, which opens a page and gives a text. Types this text there, and measures each letter. */
export const lettersIn = (phone: Phone, open: (page: PhonePage) => Promise<string>): Promise<number[]> =>
  phone.onPage(async (page) => {
    const text = await open(page);
    return changes(phone.browser, textsOf(text), () => type(page, text));
  });

/** For each letter typed into the search: the clock time until the list of results is drawn, in ms. */
export const lists = (phone: Phone): Promise<number[]> =>
  phone.onPage(async (page) => {
    await openLibrary(page);
    await page.evaluate(watch, null);
    await type(page, NUMBER);
    return page.evaluate(
      (texts) => texts.map((text) => performance.measure(text, `typed ${text}`, `listed ${text}`).duration),
      textsOf(NUMBER),
    );
  });

/** Scrolls the library by a window's height each second. Gives the longest task of each second, in ms. */
export const scroll = (phone: Phone, seconds = 6): Promise<number[]> =>
  phone.onPage(async (page) => {
    await openLibrary(page);
    const longestTask = await longestTasks(phone.browser, () => page.evaluate(move, seconds));
    return Array.from({ length: seconds }, (_, second) => longestTask(`${second}`, `${second + 1}`));
  });

/** Opens a library of 5,000 books, all in one category. */
async function openLibrary(page: PhonePage): Promise<void> {
  await page.prepare(stockLibrary, null);
  await page.goto('/coursePacks');
  await page.evaluate((field) => seen(() => document.querySelector(field)), FIELD);
  await page.evaluate(enter, FIELD);
  await page.evaluate(calm, null);
}

async function type(page: PhonePage, whole: string): Promise<void> {
  for (const text of textsOf(whole)) {
    await page.evaluate(markLetter, text);
    await wait(500); // a page that has just worked is quicker
    await page.type(text.slice(-1));
    await wait(1500);
  }
}

// These functions run in the browser's page, not in Node.

/** Marks when the next letter arrives: earlier changes of the page, such as those of a clock, don't count. */
function markLetter(name: string): void {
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

/** Focuses the field and empties it, since a library remembers the last search. */
function enter(field: string): void {
  const input = document.querySelector<HTMLInputElement>(field);
  input?.focus();
  input?.select();
  document.execCommand('delete');
}

/** Marks when a letter was typed, and when the list shows its results. */
function watch(): void {
  const firstBook = () => document.querySelector('[aria-label^="练习册"]')?.getAttribute('aria-label');
  let text = '';
  async function follow(letter: string | null): Promise<void> {
    text += letter;
    const typed = text;
    performance.mark(`typed ${typed}`);
    await seen(() => firstBook()?.includes(typed));
    performance.mark(`listed ${typed}`);
  }
  addEventListener('beforeinput', ({ data }) => void follow(data), { capture: true });
}

async function move(seconds: number): Promise<void> {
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
