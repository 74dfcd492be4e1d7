import { Refusal } from './refusal.ts';
import type { Store } from './store.ts';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;
/** How long a wrong code or password counts towards the limits. */
export const WRONG_TRIES_MINUTES = 10;
const WRONG_TRIES_MS = WRONG_TRIES_MINUTES * MINUTE_MS;

/**
 * Who tries something: the learner's phone number, the device, and the network address (`senderOf`), which a whole
 * school may share.
 */
export type Claimant = { phone: string; device: string; sender: string };

/**
 * `isOwn`: the learner has signed in on this device with a code sent by SMS. Only the phone's owner can do that, while
 * others may know the password.
 */
type Who = Claimant & { isOwn: boolean };

type Limit = {
  most: number;
  /** How long attempts are counted, from the first one on. */
  withinMs: number;
  /** The keys under which attempts are counted together; false if this limit doesn't apply. */
  by(who: Who): string[] | false;
  /** The message to the learner. "{wait}" is replaced by the time until the next attempt. */
  refusal: string;
  /** The HTTP status of the refusal. Uploads need one, since the app takes status 200 for a successful upload. */
  status?: number;
  /**
   * One pupil can use up the limit of a whole school. Each known phone number (`isKnown`) then still has one attempt at
   * a time: enough to sign in, but useless for trying many numbers.
   */
  sparesKnownNumbers?: true;
};

type Limits = Record<string, Limit>;

const learner = ({ phone }: Who) => [phone];
/**
 * Counts by network address. Such a limit may last for a day at most, as the privacy pages in `legal` promise (最多记住一天).
 */
const network = ({ sender }: Who) => [sender];
/**
 * Counts attempts by network address. The learner's own device has a count of its own, so that nobody else can use up
 * its attempts.
 */
const asker = ({ isOwn, device, sender }: Who) => [isOwn ? `device ${device}` : `network ${sender}`];
const learnerAndAsker = (who: Who) => [who.phone, ...asker(who)];
/**
 * Counts attempts for one phone number in one unknown browser. Fewer must be allowed than by `asker`, or a classmate's
 * browser could use up all attempts that the learner has at school.
 */
const newBrowser = ({ isOwn, phone, device }: Who) => !isOwn && device !== '' && [phone, device];
const ownDevices = ({ isOwn, phone }: Who) => isOwn && [phone];
const otherDevices = ({ isOwn, phone }: Who) => !isOwn && [phone];

const NETWORK_REFUSED = '当前网络的尝试次数过多，请换个网络，或 {wait}后重试';
const NO_MORE_CODES = '该手机号获取验证码次数过多，请 {wait}后重试';

/** Codes and passwords are short: only a limit on wrong attempts keeps them from being guessed. */
const wrongTries = (refusal: string, most: { ofAsker: number; inNewBrowser: number; onOtherDevices: number }) =>
  ({
    ofAsker: { most: most.ofAsker, withinMs: WRONG_TRIES_MS, by: learnerAndAsker, refusal },
    inNewBrowser: { most: most.inNewBrowser, withinMs: WRONG_TRIES_MS, by: newBrowser, refusal },
    onOtherDevices: { most: most.onOtherDevices, withinMs: WRONG_TRIES_MS, by: otherDevices, refusal },
  }) satisfies Limits;

const TOO_MANY_CODES = '验证码尝试次数过多，请 {wait}后重试';

/**
 * How often something may happen. To allow more typing mistakes in codes, raise `ofAsker`, `inNewBrowser` and
 * `ofBrowser`; `attacks.test.ts` tells how many codes an attacker could then guess.
 */
export const LIMITS = {
  wrongCode: wrongTries(TOO_MANY_CODES, { ofAsker: 5, inNewBrowser: 4, onOtherDevices: 20 }),
  /** Attempts in the browser that asked for the code, while the code is valid: see `keepTriesFor`. */
  wrongCodeWhereAsked: {
    ofBrowser: {
      most: 4,
      withinMs: WRONG_TRIES_MS,
      by: ({ phone, device }) => [phone, device],
      refusal: TOO_MANY_CODES,
    },
  },
  wrongPassword: wrongTries('该账号尝试次数过多，请用验证码登录，或 {wait}后重试', {
    ofAsker: 5,
    inNewBrowser: 4,
    onOtherDevices: 30,
  }),
  /** Wrong codes and passwords from one network address. 1,000 pupils may sign in at 8:00, and many mistype. */
  wrongClaim: {
    ofNetwork: {
      most: 3000,
      withinMs: HOUR_MS,
      by: (who) => !who.isOwn && network(who),
      refusal: NETWORK_REFUSED,
      sparesKnownNumbers: true,
    },
  },
  /**
   * An SMS costs money, and may go to a stranger who didn't ask for it. So each one counts, even if its code is used.
   */
  message: {
    ofAsker: { most: 3000, withinMs: DAY_MS, by: asker, refusal: NETWORK_REFUSED, sparesKnownNumbers: true },
  },
  messageToNumber: {
    ofAskerAnHour: { most: 5, withinMs: HOUR_MS, by: learnerAndAsker, refusal: NO_MORE_CODES },
    ofAskerADay: { most: 10, withinMs: DAY_MS, by: learnerAndAsker, refusal: NO_MORE_CODES },
    inNewBrowserAnHour: { most: 4, withinMs: HOUR_MS, by: newBrowser, refusal: NO_MORE_CODES },
    inNewBrowserADay: { most: 6, withinMs: DAY_MS, by: newBrowser, refusal: NO_MORE_CODES },
    // All devices on which the learner has signed in share this limit: otherwise each new device would allow more
    // messages.
    onOwnDevices: { most: 30, withinMs: DAY_MS, by: ownDevices, refusal: NO_MORE_CODES },
    // This limit is for an hour and not for a day: otherwise an attacker with a few network addresses could keep the
    // learner out of new browsers until tomorrow.
    onOtherDevices: { most: 10, withinMs: HOUR_MS, by: otherDevices, refusal: NO_MORE_CODES },
  },
  /** Wrong short codes on a streamer's second device, where nobody is signed in. */
  wrongShortCode: {
    ofNetwork: { most: 20, withinMs: WRONG_TRIES_MS, by: network, refusal: '尝试次数过多，请 {wait}后重试' },
  },
  /** Feedback is stored for ever: thousands of messages from one learner would fill the disk. */
  messageToUs: {
    ofLearner: { most: 50, withinMs: DAY_MS, by: learner, refusal: '今天提交的次数过多，请 {wait}后重试' },
  },
  /** Each uploaded picture is converted, which takes up to a second of CPU time. */
  picture: {
    ofLearner: {
      most: 60,
      withinMs: HOUR_MS,
      by: learner,
      refusal: '上传图片次数过多，请 {wait}后重试',
      status: 429,
    },
  },
  /**
   * Limits what a learner says to the app's simulated coaches, since each sentence is stored. 3,000 sentences are eight
   * hours of talking.
   */
  sentence: {
    ofLearner: {
      most: 3000,
      withinMs: DAY_MS,
      by: learner,
      refusal: '今天和助教说得太多了，请 {wait}后继续；可以先去学习课程。',
    },
  },
} satisfies Record<string, Limits>;

const waitText = (ms: number): string =>
  ms > 90 * MINUTE_MS ? `${Math.ceil(ms / HOUR_MS)} 小时` : `${Math.ceil(ms / MINUTE_MS)} 分钟`;

const isProven = (store: Store, { phone, device }: Claimant): boolean =>
  store.sql.get`SELECT 1 FROM provenDevices WHERE phone = ${phone} AND device = ${device}` !== undefined;

/** Whether the phone number has an account here, or was sent a code a moment ago. */
const isKnown = (store: Store, phone: string): boolean =>
  store.sql.get`SELECT 1 FROM learners WHERE phone = ${phone}
    UNION SELECT 1 FROM codes WHERE phone = ${phone} AND purpose = 'sms' AND expiresAt > ${Date.now()}` !== undefined;

const askedKey = ({ phone, device }: Claimant): string => JSON.stringify(['asked', phone, device]);

/**
 * Deletes expired counts. Also deletes the count of `key` if the clock was ahead when that count began, because it
 * would last too long.
 */
function forgetTries(store: Store, key: string, withinMs: number): void {
  const now = Date.now();
  store.sql.run`DELETE FROM tries WHERE forgottenAt <= ${now} OR (who = ${key} AND forgottenAt > ${now + withinMs})`;
}

/**
 * Reserves attempts for a new browser that asked for a code, so that nobody else at its network address can use them
 * up. The network's attempts are reduced by as many.
 */
export function keepTriesFor(store: Store, claimant: Claimant, lifeMs: number): void {
  if (!claimant.device || isProven(store, claimant)) return;
  const keep = (key: string, number: number, withinMs: number) => {
    forgetTries(store, key, withinMs);
    store.sql.run`INSERT INTO tries VALUES (${key}, ${number}, ${Date.now() + lifeMs}) ON CONFLICT (who) DO UPDATE
      SET number = max(number, excluded.number), forgottenAt = max(forgottenAt, excluded.forgottenAt)`;
  };
  keep(askedKey(claimant), 1, lifeMs);
  const { by, withinMs } = LIMITS.wrongCode.ofAsker;
  keep(
    JSON.stringify(['wrongCode', 'ofAsker', ...by({ ...claimant, isOwn: false })]),
    LIMITS.wrongCodeWhereAsked.ofBrowser.most,
    withinMs,
  );
}

export const hasAsked = (store: Store, claimant: Claimant): boolean =>
  store.sql.get`SELECT 1 FROM tries WHERE who = ${askedKey(claimant)} AND forgottenAt > ${Date.now()}` !== undefined;

/**
 * Counts an attempt, such as a code or a password, before it's checked, since a thousand may come at once. If it was
 * right, call the returned function: then it no longer counts.
 */
export function count(store: Store, what: keyof typeof LIMITS, claimant: Claimant): () => void {
  const who = { ...claimant, isOwn: isProven(store, claimant) };
  // In one transaction: if one of several limits refuses, the others don't count the attempt.
  const counted = store.together(() =>
    Object.entries<Limit>(LIMITS[what]).flatMap(([name, limit]) => {
      const together = limit.by(who);
      return together ? [countOne(store, [what, name, ...together], limit, who)] : [];
    }),
  );
  return () => {
    for (const { key, forgottenAt } of counted)
      // This count may have expired, and a new one begun under the same key: `forgottenAt` tells them apart.
      store.sql.run`UPDATE tries SET number = number - 1 WHERE who = ${key} AND forgottenAt = ${forgottenAt}`;
  };
}

type Counted = { key: string; forgottenAt: number };

function countOne(store: Store, names: string[], limit: Limit, who: Claimant): Counted {
  const { most, withinMs, refusal, status, sparesKnownNumbers } = limit;
  const key = JSON.stringify(names);
  const now = Date.now();
  forgetTries(store, key, withinMs);
  const counted = store.sql.get`INSERT INTO tries VALUES (${key}, 1, ${now + withinMs})
    ON CONFLICT (who) DO UPDATE SET number = number + 1 WHERE number < ${most} RETURNING forgottenAt` as
    { forgottenAt: number } | undefined;
  if (counted) return { key, ...counted };
  if (sparesKnownNumbers && isKnown(store, who.phone))
    return countOne(
      store,
      [...names, who.phone, hasAsked(store, who) ? who.device : ''],
      { ...limit, most: 1, withinMs: WRONG_TRIES_MS, sparesKnownNumbers: undefined },
      who,
    );
  const { forgottenAt } = store.sql.get`SELECT forgottenAt FROM tries WHERE who = ${key}` as { forgottenAt: number };
  throw new Refusal(refusal.replace('{wait}', waitText(forgottenAt - now)), status);
}

/** Forgets wrong attempts at an old password once a new one is set. */
export function forgetPasswordTries(store: Store, phone: string): void {
  store.sql.run`DELETE FROM tries WHERE who ->> 0 = 'wrongPassword' AND who ->> 2 = ${phone}`;
}
