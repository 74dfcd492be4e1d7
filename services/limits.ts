import { Refusal } from './refusal.ts';
import type { Store } from './store.ts';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;
/** How long a wrong code or password counts towards the limits. */
export const WRONG_TRIES_MINUTES = 10;
const WRONG_TRIES_MS = WRONG_TRIES_MINUTES * MINUTE_MS;

/** `network` is an IP address. A whole school can share one, so its limits have to be high. */
export type Claimant = { phone: string; device: string; network: string };

/** `isVerified`: the learner has used an SMS code on this device, not only a password. */
type Who = Claimant & { isVerified: boolean };

type Limit = {
  most: number;
  /** Counted from the first attempt on. */
  withinMs: number;
  /** Attempts with the same key are counted together. False: the limit doesn't apply. */
  by(who: Who): string[] | false;
  /** "{wait}" stands for the time until the next attempt. */
  refusal: string;
  /** Uploads need an HTTP status: the app takes a refusal with status 200 for a successful upload. */
  status?: number;
  /** After somebody has used up the limit of a shared network, each known phone number still has one attempt. */
  sparesKnownNumbers?: true;
};

type Limits = Record<string, Limit>;

const byLearner = ({ phone }: Who) => [phone];
/** Limits by network last a day at most, since the privacy pages promise to forget IP addresses then (最多记住一天). */
const byNetwork = ({ network }: Who) => [network];
/** Where an attempt comes from: a verified device, or else its network. */
const bySource = ({ isVerified, device, network }: Who) => [isVerified ? `device ${device}` : `network ${network}`];
const byLearnerAndSource = (who: Who) => [who.phone, ...bySource(who)];
const byNewBrowser = ({ isVerified, phone, device }: Who) => !isVerified && device !== '' && [phone, device];
const byLearnerOnVerifiedDevices = ({ isVerified, phone }: Who) => isVerified && [phone];
const byLearnerOnOtherDevices = ({ isVerified, phone }: Who) => !isVerified && [phone];

const NETWORK_REFUSED = '当前网络的尝试次数过多，请换个网络，或 {wait}后重试';
const NO_MORE_CODES = '该手机号获取验证码次数过多，请 {wait}后重试';

const wrongTries = (refusal: string, most: { ofSource: number; inNewBrowser: number; onOtherDevices: number }) =>
  ({
    ofSource: { most: most.ofSource, withinMs: WRONG_TRIES_MS, by: byLearnerAndSource, refusal },
    inNewBrowser: { most: most.inNewBrowser, withinMs: WRONG_TRIES_MS, by: byNewBrowser, refusal },
    onOtherDevices: { most: most.onOtherDevices, withinMs: WRONG_TRIES_MS, by: byLearnerOnOtherDevices, refusal },
  }) satisfies Limits;

const TOO_MANY_CODES = '验证码尝试次数过多，请 {wait}后重试';

/** After a change, `attacks.test.ts` checks that an attacker still can't guess SMS codes. */
export const LIMITS = {
  // If the code was requested on the same device, `wrongCodeWhereAsked` applies instead.
  wrongCode: wrongTries(TOO_MANY_CODES, { ofSource: 5, inNewBrowser: 4, onOtherDevices: 20 }),
  wrongCodeWhereAsked: {
    ofBrowser: {
      most: 4,
      withinMs: WRONG_TRIES_MS,
      by: ({ phone, device }) => [phone, device],
      refusal: TOO_MANY_CODES,
    },
  },
  wrongPassword: wrongTries('该账号尝试次数过多，请用验证码登录，或 {wait}后重试', {
    ofSource: 5,
    inNewBrowser: 4,
    onOtherDevices: 30,
  }),
  /** This limit is high, since all pupils of a school can share one network, and many mistype. */
  failedSignIn: {
    ofNetwork: {
      most: 3000,
      withinMs: HOUR_MS,
      by: (who) => !who.isVerified && byNetwork(who),
      refusal: NETWORK_REFUSED,
      sparesKnownNumbers: true,
    },
  },
  /** Each SMS costs money, and can go to a stranger who didn't ask for it. */
  sms: {
    ofSource: { most: 3000, withinMs: DAY_MS, by: bySource, refusal: NETWORK_REFUSED, sparesKnownNumbers: true },
  },
  smsToNumber: {
    ofSourceAnHour: { most: 5, withinMs: HOUR_MS, by: byLearnerAndSource, refusal: NO_MORE_CODES },
    ofSourceADay: { most: 10, withinMs: DAY_MS, by: byLearnerAndSource, refusal: NO_MORE_CODES },
    inNewBrowserAnHour: { most: 4, withinMs: HOUR_MS, by: byNewBrowser, refusal: NO_MORE_CODES },
    inNewBrowserADay: { most: 6, withinMs: DAY_MS, by: byNewBrowser, refusal: NO_MORE_CODES },
    onVerifiedDevices: { most: 30, withinMs: DAY_MS, by: byLearnerOnVerifiedDevices, refusal: NO_MORE_CODES },
    onOtherDevices: { most: 10, withinMs: HOUR_MS, by: byLearnerOnOtherDevices, refusal: NO_MORE_CODES },
  },
  wrongShortCode: {
    ofNetwork: { most: 20, withinMs: WRONG_TRIES_MS, by: byNetwork, refusal: '尝试次数过多，请 {wait}后重试' },
  },
  /** Feedback is never deleted, so it must not fill the disk. */
  feedback: {
    ofLearner: { most: 50, withinMs: DAY_MS, by: byLearner, refusal: '今天提交的次数过多，请 {wait}后重试' },
  },
  /** Converting a picture takes up to a second of CPU time. */
  picture: {
    ofLearner: {
      most: 60,
      withinMs: HOUR_MS,
      by: byLearner,
      refusal: '上传图片次数过多，请 {wait}后重试',
      status: 429,
    },
  },
  /** 3,000 sentences are about eight hours of talking to the coaches. */
  sentence: {
    ofLearner: {
      most: 3000,
      withinMs: DAY_MS,
      by: byLearner,
      refusal: '今天和助教说得太多了，请 {wait}后继续；可以先去学习课程。',
    },
  },
} satisfies Record<string, Limits>;

const waitText = (ms: number): string =>
  ms > 90 * MINUTE_MS ? `${Math.ceil(ms / HOUR_MS)} 小时` : `${Math.ceil(ms / MINUTE_MS)} 分钟`;

const isVerified = (store: Store, { phone, device }: Claimant): boolean =>
  store.sql.get`SELECT 1 FROM provenDevices WHERE phone = ${phone} AND device = ${device}` !== undefined;

const isKnown = (store: Store, phone: string): boolean =>
  store.sql.get`SELECT 1 FROM learners WHERE phone = ${phone}
    UNION SELECT 1 FROM codes WHERE phone = ${phone} AND purpose = 'sms' AND expiresAt > ${Date.now()}` !== undefined;

const askedKey = ({ phone, device }: Claimant): string => JSON.stringify(['asked', phone, device]);

/** Also deletes the count of `key` if it began in the future, since our clock must have been ahead then. */
function deleteExpiredTries(store: Store, key: string, withinMs: number): void {
  const now = Date.now();
  store.sql.run`DELETE FROM tries WHERE forgottenAt <= ${now} OR (who = ${key} AND forgottenAt > ${now + withinMs})`;
}

/** Reserves attempts to enter a code for whoever asked for it, so that others in the network can't use them up. */
export function reserveTries(store: Store, claimant: Claimant, lifeMs: number): void {
  if (!claimant.device || isVerified(store, claimant)) return;
  const keep = (key: string, number: number, withinMs: number) => {
    deleteExpiredTries(store, key, withinMs);
    store.sql.run`INSERT INTO tries VALUES (${key}, ${number}, ${Date.now() + lifeMs}) ON CONFLICT (who) DO UPDATE
      SET number = max(number, excluded.number), forgottenAt = max(forgottenAt, excluded.forgottenAt)`;
  };
  keep(askedKey(claimant), 1, lifeMs);
  const { by, withinMs } = LIMITS.wrongCode.ofSource;
  keep(
    JSON.stringify(['wrongCode', 'ofSource', ...by({ ...claimant, isVerified: false })]),
    LIMITS.wrongCodeWhereAsked.ofBrowser.most,
    withinMs,
  );
}

export const hasAsked = (store: Store, claimant: Claimant): boolean =>
  store.sql.get`SELECT 1 FROM tries WHERE who = ${askedKey(claimant)} AND forgottenAt > ${Date.now()}` !== undefined;

/** Race condition: count an attempt before you check it, since many can come at once. */
export function count(store: Store, what: keyof typeof LIMITS, claimant: Claimant): () => void {
  const who = { ...claimant, isVerified: isVerified(store, claimant) };
  // In one transaction: if one of several limits refuses, the others don't count the attempt.
  const counted = store.transaction(() =>
    Object.entries<Limit>(LIMITS[what]).flatMap(([name, limit]) => {
      const together = limit.by(who);
      return together ? [countOne(store, [what, name, ...together], limit, who)] : [];
    }),
  );
  // Takes the attempt back, for example after the right code, since only wrong ones count.
  return () => {
    for (const { key, forgottenAt } of counted)
      // `forgottenAt` differs if the count has expired meanwhile, and a new one has begun.
      store.sql.run`UPDATE tries SET number = number - 1 WHERE who = ${key} AND forgottenAt = ${forgottenAt}`;
  };
}

type Counted = { key: string; forgottenAt: number };

function countOne(store: Store, names: string[], limit: Limit, who: Claimant): Counted {
  const { most, withinMs, refusal, status, sparesKnownNumbers } = limit;
  const key = JSON.stringify(names);
  const now = Date.now();
  deleteExpiredTries(store, key, withinMs);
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

export function forgetPasswordTries(store: Store, phone: string): void {
  store.sql.run`DELETE FROM tries WHERE who ->> 0 = 'wrongPassword' AND who ->> 2 = ${phone}`;
}
