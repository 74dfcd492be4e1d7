import type { Page } from '@playwright/test';
import { expect, test } from './session.ts';

type Entry = { english: string; chinese: string };

/** The words of a lesson, by what their cards show in Chinese. */
async function readWords(page: Page, courseId: string): Promise<(chinese: string) => string> {
  const entries: Entry[] = await (await page.request.get(`/static/json/courses/${courseId}.json`)).json();
  return (chinese) => entries.find((entry) => entry.chinese === chinese)?.english ?? '';
}

const field = (page: Page) => page.getByRole('textbox', { name: '输入单词' });
const meaning = (page: Page) => page.getByRole('heading');

test('from a word book to the first typed word, and on where it was left', async ({ page, openSignedIn }) => {
  await openSignedIn('/word-course/s_394');
  const wordFor = await readWords(page, 'unit_numbers');
  await page
    .getByRole('button', { name: /开始学习|继续学习/ })
    .first()
    .tap();
  await page.getByRole('button', { name: '仅默写' }).tap();
  await page.getByRole('button', { name: '开始学习' }).tap();
  await expect(meaning(page)).toBeVisible();
  const first = await meaning(page).innerText();
  await expect(field(page)).toBeFocused();
  await page.keyboard.type(wordFor(first));
  await expect(meaning(page)).not.toHaveText(first);
});
