import { calm, type Phone } from './phone.ts';
import { lettersIn } from './search.ts';

const SENTENCES = 'Text_airport';
const WORDS = 'unit_cet-verbs6';

/** For each letter typed in a lesson: the processor time until it's drawn, in ms. */
export const lessonLetters = (phone: Phone, mode: 'dictation' | 'copy'): Promise<number[]> =>
  lettersIn(phone, async (page) => {
    await page.evaluate(choose, { mode, fullSentenceOnly: true });
    await page.goto(`/lesson/${SENTENCES}`);
    await page.evaluate(() => seen(() => document.activeElement?.matches('input')), null);
    await page.evaluate(calm, null);
    return page.evaluate(readAnswer, SENTENCES);
  });

/** For each letter typed in word practice: the processor time until it's drawn, in ms. */
export const practiceLetters = (phone: Phone): Promise<number[]> =>
  lettersIn(phone, async (page) => {
    await page.goto(`/wordlearn/${WORDS}?coursePackId=s_2`);
    await page.evaluate(startWordPractice, null);
    await page.evaluate(calm, null);
    return page.evaluate(readAnswer, WORDS);
  });

/** In seconds: from the tap that starts a lesson until its first answer can be typed. */
export const lessonOpening = ({ onPage }: Phone): Promise<number> =>
  onPage(async (page) => {
    await page.evaluate(choose, { mode: 'dictation' }); // another figure may have left another mode
    await page.goto('/course/lexivo_book133');
    await page.evaluate(calm, null);
    await page.evaluate(askForLesson, null);
    await page.evaluate(calm, null);
    return page.evaluate(openLesson, null);
  });

// These functions run in the browser's page, not in Node.

/** The first four letters of the answer, too few to finish its first word. */
async function readAnswer(courseId: string): Promise<string> {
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
  await seen(() => button('仅默写'));
  button('仅默写')?.click();
  await seen(() => button('开始学习'));
  button('开始学习')?.click();
  await seen(() => document.activeElement?.matches('input'));
}

async function askForLesson(): Promise<void> {
  const lesson = () => document.querySelector<HTMLElement>('[aria-label^="开始学习："]');
  await seen(lesson);
  lesson()?.click();
  await seen(() => document.querySelector('[role=dialog]'));
}

async function openLesson(): Promise<number> {
  const began = performance.now();
  [...document.querySelectorAll<HTMLElement>('[role=dialog] [role=button]')]
    .find(({ textContent }) => textContent.includes('开始学习'))
    ?.click();
  // Waits for the field's focus: the field itself may be in the page before the tap, still hidden.
  await seen(() => document.activeElement?.matches('[aria-label^="第1个单词"]'));
  return (performance.now() - began) / 1000;
}

/** Stores settings for lessons as if the learner had chosen them. */
async function choose(practiceSettings: object): Promise<void> {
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
