import { calm, type Phone } from './phone.ts';
import { lettersIn } from './search.ts';

/** In ms, for each letter: the work of taking and drawing it in a lesson. */
export const lessonLetters = (phone: Phone, mode: 'dictation' | 'copy'): Promise<number[]> =>
  lettersIn(phone, async (page) => {
    await page.evaluate(choose, { mode, fullSentenceOnly: true });
    await page.goto('/lesson/Text_airport');
    await page.evaluate(() => seen(() => document.querySelector('input')), null);
    await page.evaluate(calm, null);
  });

/** Runs in the page: leaves what the learner has chosen for lessons. */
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
