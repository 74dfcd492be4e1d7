import { setTimeout as wait } from 'node:timers/promises';
import { calm, type Phone, type PhonePage } from './phone.ts';
import { text as barePage } from './start.ts';
import { changes, longestTasks } from './tasks.ts';

/** Each digit leaves another book in front. */
const NUMBER = '5738';

/** What stands in the field after each letter. */
const textsOf = (text: string): string[] => Array.from(text, (_, place) => text.slice(0, place + 1));

const FIELD = '[role=searchbox]';

/** In ms, for each letter: the work of taking and drawing it. */
export const letters = (phone: Phone): Promise<number[]> =>
  lettersIn(phone, async (page) => {
    await openLibrary(page);
    return NUMBER;
  });

/** The same of a field without anything around it. */
export const bareLetters = (phone: Phone): Promise<number[]> =>
  lettersIn(phone, async (page) => {
    await page.goto('/');
    await page.evaluate(barePage, null);
    await page.evaluate(() => document.body.insertAdjacentHTML('afterbegin', '<input role="searchbox">'), null);
    await page.evaluate(enter, FIELD);
    await page.evaluate(calm, null);
    return NUMBER;
  });

/** Types what `open` gives, into the field that has the focus in the page that it leaves. */
export const lettersIn = (phone: Phone, open: (page: PhonePage) => Promise<string>): Promise<number[]> =>
  phone.onPage(async (page) => {
    const text = await open(page);
    return changes(phone.browser, textsOf(text), () => type(page, text));
  });

/** In ms by the clock, for each letter: until the list that follows it is drawn. */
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

/** The longest task, in ms, of each second in which the library moves by a window's height. */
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

// These run in the page.

/** Marks the moment of the next letter: a page with a clock changes by itself too. */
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

/** Leaves the field empty: a library remembers the last search. */
function enter(field: string): void {
  const input = document.querySelector<HTMLInputElement>(field);
  input?.focus();
  input?.select();
  document.execCommand('delete');
}

/** Marks when a letter was typed, and when the list has followed. */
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
