import type { ReviewItem } from '@/app/routeTable';
import { storage } from '@/app/storage';
import type { StoredKey } from '@/app/storage/storedKeys';
import { shanghaiDay } from '@/app/values/days';
import { asList, asRecord } from '@/app/values/values';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';

// Chosen mistakes don't fit into the page's address, so they are stored for a reload.

const KEY: StoredKey = '@chosen_mistakes';

type ChosenMistakes = { courseId: string; chosenAt: number; items: readonly ReviewItem[] };

const areAmong = (items: readonly ReviewItem[], others: readonly ReviewItem[]): boolean => {
  const words = new Set(others.map(({ english }) => english));
  return items.every(({ english }) => words.has(english));
};

/**
 * The same words, chosen again on the same day, keep their time: their practice goes on. That holds with new mistakes
 * among them, too, and without those that the learner has removed from the mistake book.
 */
export async function keepChosenMistakes(
  courseId: string,
  items: readonly ReviewItem[],
  now = Date.now(),
): Promise<void> {
  const last = await readChosenMistakes(courseId);
  const { isMistake } = useMistakeBooksStore.getState();
  const remaining = last.items.filter(({ english }) => isMistake(english));
  const goesOn = shanghaiDay(last.chosenAt) === shanghaiDay(now) && areAmong(remaining, items);
  await storage.set(KEY, { courseId, chosenAt: goesOn ? last.chosenAt : now, items } satisfies ChosenMistakes);
}

export async function readChosenMistakes(courseId: string): Promise<ChosenMistakes> {
  const stored = asRecord(await storage.get(KEY));
  if (stored.courseId !== courseId) return { courseId, chosenAt: 0, items: [] };
  return { courseId, chosenAt: Number(stored.chosenAt) || 0, items: asList(stored.items) as ReviewItem[] };
}

/** After the last word, the same ones can be practised again: only answers from now on count. */
export async function beginNextRound(courseId: string): Promise<void> {
  const chosen = await readChosenMistakes(courseId);
  if (chosen.items.length) await storage.set(KEY, { ...chosen, chosenAt: Date.now() } satisfies ChosenMistakes);
}
