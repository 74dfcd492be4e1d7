import type { ReviewItem } from '@/app/routeTable';
import { storage } from '@/app/storage';
import type { StoredKey } from '@/app/storage/storedKeys';
import { asList, asRecord } from '@/app/values/values';
import { timeAdded } from '@/data/books/mistakeRules';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import type { CompletedQuestions } from '@/data/courses/progressRecords';
import { practiceDay } from '../records';
import type { Item } from './items';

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
  const goesOn = practiceDay(last.chosenAt) === practiceDay(now) && areAmong(remaining, items);
  await storage.set(KEY, { courseId, chosenAt: goesOn ? last.chosenAt : now, items } satisfies ChosenMistakes);
}

export async function readChosenMistakes(courseId: string): Promise<ChosenMistakes> {
  const stored = asRecord(await storage.get(KEY));
  if (stored.courseId !== courseId) return { courseId, chosenAt: 0, items: [] };
  return { courseId, chosenAt: Number(stored.chosenAt) || 0, items: asList(stored.items) as ReviewItem[] };
}

/** In copying, a wrong answer can end its question: its word comes into the mistake book a moment later. */
const MISTAKE_SAVED_WITHIN_MS = 1000;

/** Leaves out an answer from before its word came into the mistake book: it can have left it, and was missed again. */
export async function answersToChosenMistakes(
  courseId: string,
  answers: CompletedQuestions,
  items: readonly Item[],
): Promise<CompletedQuestions> {
  const { chosenAt } = await readChosenMistakes(courseId);
  const { mistakeBooks } = useMistakeBooksStore.getState();
  const missedAt = new Map(items.map(({ key, english }) => [key, timeAdded(mistakeBooks, english)]));
  function since(key: string): number {
    const missed = missedAt.get(key) ?? 0;
    const isClockSetBack = missed > Date.now();
    return isClockSetBack ? chosenAt : Math.max(chosenAt, missed - MISTAKE_SAVED_WITHIN_MS);
  }
  return Object.fromEntries(Object.entries(answers).filter(([key, { e }]) => !e || Number(e) >= since(key)));
}

/** After the last word, the same ones can be practised again: only answers from now on count. */
export async function beginNextRound(courseId: string): Promise<void> {
  const chosen = await readChosenMistakes(courseId);
  if (chosen.items.length) await storage.set(KEY, { ...chosen, chosenAt: Date.now() } satisfies ChosenMistakes);
}
