import type { ReviewItem } from '@/app/routeTable';
import { storage } from '@/app/storage';
import type { StoredKey } from '@/app/storage/storedKeys';
import { asList, asRecord } from '@/app/values/values';

// Stores the mistakes that the learner last chose to practise. They don't fit into the page's address, so the lesson
// reads them here after a reload.

const KEY: StoredKey = '@chosen_mistakes';

type ChosenMistakes = { courseId: string; chosenAt: number; items: readonly ReviewItem[] };

export const keepChosenMistakes = (
  courseId: string,
  items: readonly ReviewItem[],
  now = Date.now(),
): Promise<boolean> => storage.set(KEY, { courseId, chosenAt: now, items } satisfies ChosenMistakes);

/**
 * The mistakes that a lesson was started with, and when it was started. The list is empty if none are stored for this
 * lesson.
 */
export async function readChosenMistakes(courseId: string): Promise<ChosenMistakes> {
  const stored = asRecord(await storage.get(KEY));
  if (stored.courseId !== courseId) return { courseId, chosenAt: 0, items: [] };
  return { courseId, chosenAt: Number(stored.chosenAt) || 0, items: asList(stored.items) as ReviewItem[] };
}
