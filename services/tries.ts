import { Refusal } from './refusal.ts';
import type { Store } from './store.ts';

/** Codes and passwords are short. What keeps them from being guessed is that few wrong tries are open at a time. */
const FORGOTTEN_AFTER_MS = 10 * 60_000;

/**
 * Counts a try for `who` before it is judged, since a thousand may come at once. Call what it gives back when the try
 * was right: only wrong ones count.
 */
export function countTry(store: Store, who: string, most: number, refusal: string): () => void {
  const now = Date.now();
  store.sql.run`DELETE FROM wrongTries WHERE firstAt <= ${now - FORGOTTEN_AFTER_MS}`;
  const { number } = store.sql.get`INSERT INTO wrongTries VALUES (${who}, 1, ${now})
    ON CONFLICT (who) DO UPDATE SET number = min(number, ${most}) + 1 RETURNING number` as { number: number };
  if (number > most) throw new Refusal(refusal);
  return () => void store.sql.run`UPDATE wrongTries SET number = number - 1 WHERE who = ${who}`;
}
