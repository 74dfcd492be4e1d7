import { Refusal } from './refusal.ts';
import type { Store } from './store.ts';

const MINUTE_MS = 60_000;

type Limit = {
  most: number;
  /** From the first of them. */
  withinMs?: number;
  /** "{wait}" stands for how long the next try has to wait. */
  refusal: string;
  /** Of the refusal, where the request is no call but an upload. */
  status?: number;
};

const waitText = (ms: number): string =>
  ms > 90 * MINUTE_MS ? `${Math.ceil(ms / 60 / MINUTE_MS)} 小时` : `${Math.ceil(ms / MINUTE_MS)} 分钟`;

/**
 * Counts a try for `who` before it is judged, since a thousand may come at once. Call what it gives back when the try
 * was right: only wrong ones count.
 */
export function countTry(
  store: Store,
  who: string,
  { most, withinMs = 10 * MINUTE_MS, refusal, status }: Limit,
): () => void {
  const now = Date.now();
  store.sql.run`DELETE FROM tries WHERE forgottenAt <= ${now}`;
  const counted = store.sql.get`INSERT INTO tries VALUES (${who}, 1, ${now + withinMs})
    ON CONFLICT (who) DO UPDATE SET number = number + 1 WHERE number < ${most} RETURNING forgottenAt` as
    { forgottenAt: number } | undefined;
  if (!counted) {
    const { forgottenAt } = store.sql.get`SELECT forgottenAt FROM tries WHERE who = ${who}` as { forgottenAt: number };
    throw new Refusal(refusal.replace('{wait}', waitText(forgottenAt - now)), status);
  }
  // It may be forgotten by now, and others counted.
  return () =>
    void store.sql.run`UPDATE tries SET number = number - 1
    WHERE who = ${who} AND forgottenAt = ${counted.forgottenAt}`;
}

/** Whoever says that an account is theirs, and on which device. */
export type Claimant = { phone: string; device: string };

/** Codes and passwords are short. What keeps them from being guessed is that few wrong tries are open at a time. */
const MOST_WRONG_TRIES = 5;

/** Only who reads the learner's messages can have signed in there with a code; a password may be known to others. */
const isProven = (store: Store, { phone, device }: Claimant): boolean =>
  store.sql.get`SELECT 1 FROM provenDevices WHERE phone = ${phone} AND device = ${device}` !== undefined;

/**
 * A device on which the learner has signed in with a code has tries of its own: nobody elsewhere can use them up to keep
 * the learner out. All others share theirs, or each new name of a device would bring more.
 */
export function countAccountTry(
  store: Store,
  proof: 'code' | 'password',
  claimant: Claimant,
  refusal: string,
): () => void {
  const { phone, device } = claimant;
  const who = `${proof} ${phone}${isProven(store, claimant) ? ` ${device}` : ''}`;
  return countTry(store, who, { most: MOST_WRONG_TRIES, refusal });
}

/** Tries at a password that holds no longer. */
export function forgetPasswordTries(store: Store, phone: string): void {
  store.sql.run`DELETE FROM tries WHERE who GLOB ${`password ${phone}*`}`;
}

// Whoever tries one account after the other is told by where the requests come from. That may be a whole school, whose
// 1,000 pupils all sign in at 8:00, and many of them need another code or password.

const OF_SENDER = {
  most: 3000,
  withinMs: 60 * MINUTE_MS,
  refusal: '当前网络的尝试次数过多，请换个网络，或 {wait}后重试',
};

/** Who has an account here, or a code that was sent a moment ago. */
const isKnown = (store: Store, phone: string): boolean =>
  store.sql.get`SELECT 1 FROM learners WHERE phone = ${phone}
    UNION SELECT 1 FROM codes WHERE phone = ${phone} AND purpose = 'sms' AND expiresAt > ${Date.now()}` !== undefined;

/**
 * A single pupil can use up the tries of a whole school. Each number that is known here keeps one at a time there then:
 * enough for whoever types it right, and of no use to whoever goes through all numbers.
 */
function countOfSender(store: Store, sender: string, phone: string, withinMs = OF_SENDER.withinMs): () => void {
  try {
    return countTry(store, sender, { ...OF_SENDER, withinMs });
  } catch (error) {
    if (!isKnown(store, phone)) throw error;
    return countTry(store, `${sender} ${phone}`, { most: 1, refusal: OF_SENDER.refusal });
  }
}

/** For who isn't signed in. On their own device learners get in, whatever others do behind the same address. */
export const countSenderTry = (store: Store, sender: string, claimant: Claimant): (() => void) =>
  isProven(store, claimant) ? () => {} : countOfSender(store, `sender ${sender}`, claimant.phone);

const DAY_MS = 24 * 60 * MINUTE_MS;

/**
 * A message costs money, and whoever gets it may not have asked for it: the right ones count, too. Most count by who asks, so
 * that a stranger far away can't keep somebody from getting a code.
 */
export function countMessage(store: Store, phone: string, asker: string): void {
  const refusal = '该手机号获取验证码次数过多，请 {wait}后重试';
  const inHour = { withinMs: 60 * MINUTE_MS, refusal };
  const inDay = { withinMs: DAY_MS, refusal };
  countTry(store, `sms in an hour ${phone} ${asker}`, { most: 5, ...inHour });
  countTry(store, `sms in a day ${phone} ${asker}`, { most: 10, ...inDay });
  countTry(store, `sms in a day ${phone}`, { most: 30, ...inDay });
}

/** The same for all numbers that one sender has messages sent to: 3,000 an hour would cost a school thousands of yuan a day. */
export const countMessageOfSender = (store: Store, sender: string, phone: string): void =>
  void countOfSender(store, `sms ${sender}`, phone, DAY_MS);

/** Who asks for a code. On their own device learners get one, however many a classmate behind the same address had sent. */
export const askerOf = (store: Store, sender: string, claimant: Claimant): string =>
  isProven(store, claimant) ? claimant.device : sender;
