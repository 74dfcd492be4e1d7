import type { ReviewItem } from '@/app/routeTable';
import { storage } from '@/app/storage';
import type { StoredKey } from '@/app/storage/storedKeys';
import { asList, asRecord } from '@/app/values/values';

// The last lesson over mistakes: which of them were chosen, and since when. A lesson's address has no room for them, so
// whoever loads its page again finds them here.

const KEY: StoredKey = '@chosen_mistakes';

type ChosenMistakes = { courseId: string; chosenAt: number; items: readonly ReviewItem[] };

export const keepChosenMistakes = (
  courseId: string,
  items: readonly ReviewItem[],
  now = Date.now(),
): Promise<boolean> => storage.set(KEY, { courseId, chosenAt: now, items } satisfies ChosenMistakes);

/** Without items, and chosen at 0, when the lesson wasn't begun over chosen mistakes. */
export async function readChosenMistakes(courseId: string): Promise<ChosenMistakes> {
  const stored = asRecord(await storage.get(KEY));
  if (stored.courseId !== courseId) return { courseId, chosenAt: 0, items: [] };
  return { courseId, chosenAt: Number(stored.chosenAt) || 0, items: asList(stored.items) as ReviewItem[] };
}
