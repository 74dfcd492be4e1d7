import { expect, type Page } from '@playwright/test';

/** Pictures of words are optional: without one, the browser reports this error. */
export const MISSING_WORD_PICTURE = /404/;

type Entry = { english: string; chinese: string; list?: Entry[] };

/** Gives a function that finds the English answer to a Chinese question. */
export async function readAnswers(page: Page, courseId: string): Promise<(chinese: string) => string> {
  const entries: Entry[] = await (await page.request.get(`/static/json/courses/${courseId}.json`)).json();
  const items = entries.flatMap((entry) => [entry, ...(entry.list ?? [])]);
  return (chinese) => items.find((item) => item.chinese === chinese)?.english ?? '';
}

/** Slow enough that an answer takes more than 220 ms, since a lesson ignores "next" before that. */
export const SLOW_TYPING = { delay: 100 };

export const shortenLesson = (page: Page, courseId: string, length: number) =>
  page.route(`**/courses/${courseId}.json`, async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: (await response.json()).slice(0, length) });
  });

/** Gives the Chinese meaning on the next word card. */
export async function nextCard(page: Page, last = ''): Promise<string> {
  const meaning = page.getByRole('heading');
  await expect(meaning).toHaveCount(1);
  await expect(meaning).not.toHaveText(last);
  await expect(page.getByRole('textbox', { name: '输入单词' })).toBeFocused();
  await page.waitForTimeout(800); // the app ignores earlier letters, which belong to the last card
  return meaning.innerText();
}
