import { Refusal } from './refusal.ts';
import type { Store } from './store.ts';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;
/** So long wrong codes and passwords count. */
export const WRONG_TRIES_MINUTES = 10;
const WRONG_TRIES_MS = WRONG_TRIES_MINUTES * MINUTE_MS;

/**
 * For whom something counts: the learner that it's about, the device that asks, and whom the network tells apart (`senderOf`),
 * which may be a whole school.
 */
export type Claimant = { phone: string; device: string; sender: string };

/**
 * `isOwn` tells that the learner has signed in on this device with a code: only who reads their messages can have done that, a
 * password may be known to others.
 */
type Who = Claimant & { isOwn: boolean };

type Limit = {
  most: number;
  /** From the first one that was counted. */
  withinMs: number;
  /** The names under which requests are counted together; false where this limit doesn't count them. */
  by(who: Who): string[] | false;
  /** "{wait}" stands for how long the next one has to wait. */
  refusal: string;
  /** The HTTP status of the refusal, where the request is an upload. */
  status?: number;
  /**
   * A single pupil can use this limit up for a whole school. Then each phone number that is known here still has one try at a
   * time: enough for whoever types the right code, and of no use to whoever goes through all numbers.
   */
  sparesKnownNumbers?: true;
};

type Limits = Record<string, Limit>;

const learner = ({ phone }: Who) => [phone];
/** For a day at most: the privacy pages in `legal` promise it (最多记住一天). */
const network = ({ sender }: Who) => [sender];
/** On their own device learners get in, whatever others do elsewhere or behind the same address. */
const asker = ({ isOwn, device, sender }: Who) => [isOwn ? `device ${device}` : `network ${sender}`];
const learnerAndAsker = (who: Who) => [who.phone, ...asker(who)];
/**
 * Fewer than a network may: a pupil who uses up a classmate's tries as a joke is stopped in this browser, and the classmate at
 * the next computer still has a try and a message left.
 */
const newBrowser = ({ isOwn, phone, device }: Who) => !isOwn && device !== '' && [phone, device];
const ownDevices = ({ isOwn, phone }: Who) => isOwn && [phone];
const otherDevices = ({ isOwn, phone }: Who) => !isOwn && [phone];

const NETWORK_REFUSED = '当前网络的尝试次数过多，请换个网络，或 {wait}后重试';
const NO_MORE_CODES = '该手机号获取验证码次数过多，请 {wait}后重试';

/** Codes and passwords are short: what keeps them from being guessed is that few wrong tries are open at a time. */
const wrongTries = (refusal: string, most: { ofAsker: number; inNewBrowser: number; onOtherDevices: number }) =>
  ({
    ofAsker: { most: most.ofAsker, withinMs: WRONG_TRIES_MS, by: learnerAndAsker, refusal },
    inNewBrowser: { most: most.inNewBrowser, withinMs: WRONG_TRIES_MS, by: newBrowser, refusal },
    onOtherDevices: { most: most.onOtherDevices, withinMs: WRONG_TRIES_MS, by: otherDevices, refusal },
  }) satisfies Limits;

const TOO_MANY_CODES = '验证码尝试次数过多，请 {wait}后重试';

/**
 * Whatever may happen only so often.
 *
 * A wrong code counts in `wrongCode`, or in `wrongCodeWhereAsked` in a browser that has asked for it, and in `wrongClaim`: the
 * first limit that is reached refuses. So learners who mistype get more tries with `ofAsker` on their own device, and with
 * `inNewBrowser` and `ofBrowser` elsewhere. The others only stop whoever guesses; `attacks.test.ts` tells how
 * many codes can be guessed.
 */
export const LIMITS = {
  /** 20 in ten minutes, and four for each of ten messages an hour: at most 160 codes are tried in an hour. */
  wrongCode: wrongTries(TOO_MANY_CODES, { ofAsker: 5, inNewBrowser: 4, onOtherDevices: 20 }),
  /** In the browser that has asked for the code, as long as the code holds: see `keepTriesFor`. */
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
  /** Wrong codes and passwords from one network. 1,000 pupils of a school may sign in at 8:00, and many of them err. */
  wrongClaim: {
    ofNetwork: {
      most: 3000,
      withinMs: HOUR_MS,
      by: (who) => !who.isOwn && network(who),
      refusal: NETWORK_REFUSED,
      sparesKnownNumbers: true,
    },
  },
  /** A message costs money, and whoever gets it may not have asked for it: so each counts, also when its code is used. */
  message: {
    ofAsker: { most: 3000, withinMs: DAY_MS, by: asker, refusal: NETWORK_REFUSED, sparesKnownNumbers: true },
  },
  messageToNumber: {
    ofAskerAnHour: { most: 5, withinMs: HOUR_MS, by: learnerAndAsker, refusal: NO_MORE_CODES },
    ofAskerADay: { most: 10, withinMs: DAY_MS, by: learnerAndAsker, refusal: NO_MORE_CODES },
    inNewBrowserAnHour: { most: 4, withinMs: HOUR_MS, by: newBrowser, refusal: NO_MORE_CODES },
    inNewBrowserADay: { most: 6, withinMs: DAY_MS, by: newBrowser, refusal: NO_MORE_CODES },
    // For all of them together, as each sign-in with a code makes one more device the learner's own.
    onOwnDevices: { most: 30, withinMs: DAY_MS, by: ownDevices, refusal: NO_MORE_CODES },
    // With a limit for a day, somebody with a few addresses would keep a learner out of new browsers until tomorrow.
    onOtherDevices: { most: 10, withinMs: HOUR_MS, by: otherDevices, refusal: NO_MORE_CODES },
  },
  /** Of the device beside a streamer's lesson, which is signed in nowhere. */
  wrongShortCode: {
    ofNetwork: { most: 20, withinMs: WRONG_TRIES_MS, by: network, refusal: '尝试次数过多，请 {wait}后重试' },
  },
  /** All of them are kept: thousands would fill the disk for all. */
  messageToUs: {
    ofLearner: { most: 50, withinMs: DAY_MS, by: learner, refusal: '今天提交的次数过多，请 {wait}后重试' },
  },
  /** Each is made anew, which takes up to a second of a processor. */
  picture: {
    ofLearner: {
      most: 60,
      withinMs: HOUR_MS,
      by: learner,
      refusal: '上传图片次数过多，请 {wait}后重试',
      status: 429,
    },
  },
  /** Eight hours of talking, and all of it is kept. */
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

/** Who has an account here, or a code that was sent a moment ago. */
const isKnown = (store: Store, phone: string): boolean =>
  store.sql.get`SELECT 1 FROM learners WHERE phone = ${phone}
    UNION SELECT 1 FROM codes WHERE phone = ${phone} AND purpose = 'sms' AND expiresAt > ${Date.now()}` !== undefined;

const askedKey = ({ phone, device }: Claimant): string => JSON.stringify(['asked', phone, device]);

/** Deletes what has expired; and of this key also what would last too long, as our clock was ahead when it was counted. */
function forgetTries(store: Store, key: string, withinMs: number): void {
  const now = Date.now();
  store.sql.run`DELETE FROM tries WHERE forgottenAt <= ${now} OR (who = ${key} AND forgottenAt > ${now + withinMs})`;
}

/**
 * A new browser that asked for a code has tries of its own at it: nobody behind the same address uses them up, under whatever
 * names. They are taken from the network's tries, as five wrong codes are judged for each message in any case.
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
 * Counts a try before it is judged, since a thousand may come at once. Call what it gives back when the try was right: then it
 * doesn't count.
 */
export function count(store: Store, what: keyof typeof LIMITS, claimant: Claimant): () => void {
  const who = { ...claimant, isOwn: isProven(store, claimant) };
  // Of several limits all count it, or none.
  const counted = store.together(() =>
    Object.entries<Limit>(LIMITS[what]).flatMap(([name, limit]) => {
      const together = limit.by(who);
      return together ? [countOne(store, [what, name, ...together], limit, who)] : [];
    }),
  );
  return () => {
    for (const { key, forgottenAt } of counted)
      // The count may have expired by now, and another begun under the same key.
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

/** Tries at a password that holds no longer. */
export function forgetPasswordTries(store: Store, phone: string): void {
  store.sql.run`DELETE FROM tries WHERE who ->> 0 = 'wrongPassword' AND who ->> 2 = ${phone}`;
}
