import { expect, type Page } from '@playwright/test';

type Entry = { english: string; chinese: string; list?: Entry[] };

/** Gives a function that finds the English answer to a lesson's Chinese question. */
export async function readAnswers(page: Page, courseId: string): Promise<(chinese: string) => string> {
  const entries: Entry[] = await (await page.request.get(`/static/json/courses/${courseId}.json`)).json();
  const items = entries.flatMap((entry) => [entry, ...(entry.list ?? [])]);
  return (chinese) => items.find((item) => item.chinese === chinese)?.english ?? '';
}

/** Pauses between letters, so that no answer is complete in a question's first 220 ms: a lesson ignores "next" then. */
export const TYPED = { delay: 100 };

/** Cuts a lesson to its first questions, so that a test can practise to the end. */
export const shortenLesson = (page: Page, courseId: string, length: number) =>
  page.route(`**/courses/${courseId}.json`, async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: (await response.json()).slice(0, length) });
  });

/** Waits until the next word card can be typed on, and gives the Chinese meaning that it shows. */
export async function nextCard(page: Page, last = ''): Promise<string> {
  const meaning = page.getByRole('heading');
  await expect(meaning).toHaveCount(1);
  await expect(meaning).not.toHaveText(last);
  await expect(page.getByRole('textbox', { name: '输入单词' })).toBeFocused();
  await page.waitForTimeout(800); // the app ignores letters typed sooner, as they may be meant for the last card
  return meaning.innerText();
}
