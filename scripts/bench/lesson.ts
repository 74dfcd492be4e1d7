import { waitUntilIdle, type Phone } from './phone.ts';
import { lettersIn } from './search.ts';

const SENTENCES = 'Text_airport';
const WORDS = 'unit_cet-verbs6';

/** In ms of processor time: from each letter typed in a lesson until it's drawn. */
export const lessonLetters = (phone: Phone, mode: 'dictation' | 'copy'): Promise<number[]> =>
  lettersIn(phone, async (page) => {
    await page.evaluate(storePracticeSettings, { mode, fullSentenceOnly: true });
    await page.goto(`/lesson/${SENTENCES}`);
    await page.evaluate(() => waitUntilDrawn(() => document.activeElement?.matches('input')), null);
    await page.evaluate(waitUntilIdle, null);
    return page.evaluate(firstLettersOfAnswer, SENTENCES);
  });

/** In ms of processor time: from each letter typed in word practice until it's drawn. */
export const practiceLetters = (phone: Phone): Promise<number[]> =>
  lettersIn(phone, async (page) => {
    await page.goto(`/wordlearn/${WORDS}?coursePackId=s_2`);
    await page.evaluate(startWordPractice, null);
    await page.evaluate(waitUntilIdle, null);
    return page.evaluate(firstLettersOfAnswer, WORDS);
  });

/** In seconds: from the tap that starts a lesson until its first answer can be typed. */
export const lessonOpening = ({ onNewPage }: Phone): Promise<number> =>
  onNewPage(async (page) => {
    await page.evaluate(storePracticeSettings, { mode: 'dictation' });
    await page.goto('/course/lexivo_book133');
    await page.evaluate(waitUntilIdle, null);
    await page.evaluate(askForLesson, null);
    await page.evaluate(waitUntilIdle, null);
    return page.evaluate(openLesson, null);
  });

// These functions run in the browser's page, not in Node.

async function firstLettersOfAnswer(courseId: string): Promise<string> {
  const entries: { english: string; chinese: string }[] = await (
    await fetch(`/static/json/courses/${courseId}.json`)
  ).json();
  const shown = [...document.querySelectorAll('h1, [role=heading]')].map(({ textContent }) => textContent);
  const entry = entries.find(({ chinese }) => shown.includes(chinese));
  if (!entry) throw new Error(`none of "${shown.join('", "')}" is asked in ${courseId}`);
  return entry.english.slice(0, 4);
}

async function startWordPractice(): Promise<void> {
  const button = (name: string) => document.querySelector<HTMLElement>(`[role=button][aria-label="${name}"]`);
  await waitUntilDrawn(() => button('仅默写'));
  button('仅默写')?.click();
  await waitUntilDrawn(() => button('开始学习'));
  button('开始学习')?.click();
  await waitUntilDrawn(() => document.activeElement?.matches('input'));
}

async function askForLesson(): Promise<void> {
  const lesson = () => document.querySelector<HTMLElement>('[aria-label^="开始学习："]');
  await waitUntilDrawn(lesson);
  lesson()?.click();
  await waitUntilDrawn(() => document.querySelector('[role=dialog]'));
}

async function openLesson(): Promise<number> {
  const began = performance.now();
  [...document.querySelectorAll<HTMLElement>('[role=dialog] [role=button]')]
    .find(({ textContent }) => textContent.includes('开始学习'))
    ?.click();
  // Before the tap, the field can already be in the page, but hidden and without focus.
  await waitUntilDrawn(() => document.activeElement?.matches('[aria-label^="第1个单词"]'));
  return (performance.now() - began) / 1000;
}

async function storePracticeSettings(practiceSettings: object): Promise<void> {
  const request = indexedDB.open('lexivo');
  await new Promise((resolve) => (request.onsuccess = resolve));
  const values = request.result.transaction('values', 'readwrite').objectStore('values');
  const reading = values.get('learn_settings');
  await new Promise((resolve) => (reading.onsuccess = resolve));
  const writing = values.put(
    JSON.stringify({ ...JSON.parse(reading.result), isNew: true, practiceSettings }),
    'learn_settings',
  );
  await new Promise((resolve) => (writing.onsuccess = resolve));
  request.result.close();
}
