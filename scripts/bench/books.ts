import type { Device } from '../../services/testDevice.ts';
import { waitUntilIdle, type Phone, type PhonePage } from './phone.ts';
import { traceBusyTimes } from './tasks.ts';

// Measures the mistake book, the learner's longest list. All results are in ms of processor time.

export async function missTenWords(device: Device): Promise<void> {
  const addedAt = new Date().toISOString();
  const date = addedAt.slice(0, 10);
  const mistakes = ['apple', 'bread', 'cloud', 'dance', 'eagle', 'field', 'green', 'house', 'ice', 'juice'].map(
    (english) => ({ id: english, english, chinese: '一个意思', type: 'word', wrongCount: 1, addedAt }),
  );
  await device.upload('mistakeBook', [{ id: `book-${date}`, date, createdAt: addedAt, updatedAt: addedAt, mistakes }]);
}

/** The time from a tap on the mistake book's tab until its first words are shown. */
export const openings = (phone: Phone): Promise<number[]> =>
  phone.onNewPage(async (page) => {
    await page.goto('/review');
    await page.evaluate(() => waitUntilDrawn(() => document.querySelector('[aria-label="错题本"]')), null);
    await page.evaluate(waitUntilIdle, null);
    return busyUntilOtherWords(phone, page, '[aria-label="错题本"]');
  });

/** The time from a tap that reverses the order of the list until the list is drawn again. */
export const sortings = (phone: Phone): Promise<number[]> =>
  phone.onNewPage(async (page) => {
    await openMistakes(page);
    const order = await page.evaluate(press, '[aria-label="错题日期"]');
    return busyUntilOtherWords(phone, page, `[role="menuitem"][aria-label^="${order}"]`);
  });

/** The time from a letter typed into the search until the results are shown. */
export const searches = (phone: Phone): Promise<number[]> =>
  phone.onNewPage(async (page) => {
    await openMistakes(page);
    await page.evaluate(press, '[aria-label="搜索单词"]');
    return busyUntilOtherWords(phone, page, null);
  });

async function openMistakes(page: PhonePage): Promise<void> {
  await page.goto('/mistakeBook');
  await page.evaluate(() => waitUntilDrawn(() => document.querySelector('[aria-label^="播放 "]')), null);
  await page.evaluate(waitUntilIdle, null);
}

async function busyUntilOtherWords(phone: Phone, page: PhonePage, button: string | null): Promise<number[]> {
  const busy = await traceBusyTimes(phone.browser, () => page.evaluate(changeFirstWord, button));
  return [busy('asked', 'shown')];
}

// These functions run in the browser's page, not in Node.

function press(selector: string): string | null {
  const button = document.querySelector<HTMLElement>(selector)!;
  button.click();
  return button.getAttribute('aria-label');
}

async function changeFirstWord(button: string | null): Promise<void> {
  const firstWord = () => document.querySelector('[aria-label^="播放 "]')?.getAttribute('aria-label')?.slice(3);
  const before = firstWord();
  performance.mark('asked');
  if (button) document.querySelector<HTMLElement>(button)?.click();
  else document.execCommand('insertText', false, before?.startsWith('b') ? 'd' : 'b');
  await waitUntilDrawn(() => firstWord() !== before);
  performance.mark('shown');
}
