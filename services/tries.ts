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
  const isOpen = store.sql.get`INSERT INTO wrongTries VALUES (${who}, 1, ${now})
    ON CONFLICT (who) DO UPDATE SET number = number + 1 WHERE number < ${most} RETURNING 1`;
  if (!isOpen) throw new Refusal(refusal);
  return () => void store.sql.run`UPDATE wrongTries SET number = number - 1 WHERE who = ${who}`;
}

/** Whoever says that an account is theirs, and on which device. */
export type Claimant = { phone: string; device: string };

const MOST_WRONG_TRIES = 5;

/**
 * A device on which the learner has signed in before has tries of its own: nobody elsewhere can use them up to keep the
 * learner out. All others share theirs, or each new name of a device would bring more.
 */
export function countAccountTry(
  store: Store,
  proof: 'code' | 'password',
  { phone, device }: Claimant,
  refusal: string,
): () => void {
  const isKnown = store.sql.get`SELECT 1 FROM knownDevices WHERE phone = ${phone} AND device = ${device}`;
  return countTry(store, `${proof} ${phone}${isKnown ? ` ${device}` : ''}`, MOST_WRONG_TRIES, refusal);
}

/** Tries at a password that holds no longer. */
export function forgetPasswordTries(store: Store, phone: string): void {
  store.sql.run`DELETE FROM wrongTries WHERE who GLOB ${`password ${phone}*`}`;
}
