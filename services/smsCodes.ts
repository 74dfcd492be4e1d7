import { randomInt } from 'node:crypto';
import { PHONE_NUMBER } from '../src/app/values/phoneNumber.ts';
import { CODE_LENGTH, CODE_RESEND_WAIT_SECONDS, DEVICE_LOGOUT_MINUTES } from '../src/app/values/smsCode.ts';
import { type Claimant, count, hasAsked, keepTriesFor } from './limits.ts';
import { Refusal } from './refusal.ts';
import type { Store } from './store.ts';

// Codes by SMS: how long they hold, and what somebody may do who has one.

export const CODE_LIFE_MINUTES = 5;
const CODE_LIFE_MS = CODE_LIFE_MINUTES * 60_000;
export const CODE_RESEND_WAIT_MS = CODE_RESEND_WAIT_SECONDS * 1000;

/** What a code proves. One that was sent for signing in can't delete the account. */
export type CodePurpose = 'sms' | 'deleteAccount' | 'deviceLogout';

/**
 * Kept in the table of codes: the code with which a learner has just signed in (and on which device), set the account's
 * password, or shown that they may sign out other devices. Whoever comes with it again has lost the reply.
 */
type LastUse = 'signedInWith' | 'passwordSetWith' | 'deviceLogoutProof';

export const LOST_REPLY_MS = 2 * 60_000;
/** The app counts from a moment later. */
const DEVICE_LOGOUT_PROOF_MS = (DEVICE_LOGOUT_MINUTES + 1) * 60_000;

const sentCode = (store: Store, phone: string, purpose: CodePurpose | LastUse) =>
  store.sql.get`SELECT code, expiresAt FROM codes WHERE phone = ${phone} AND purpose = ${purpose}` as
    { code: string; expiresAt: number } | undefined;

/** Undefined once it has expired. */
function openCode(store: Store, phone: string, purpose: CodePurpose | LastUse): string | undefined {
  const sent = sentCode(store, phone, purpose);
  return sent && sent.expiresAt > Date.now() ? sent.code : undefined;
}

/** So long a learner can be told that their code has expired. Then it goes: not everybody who asks for one gets an account. */
const KEPT_AFTER_EXPIRY_MS = 86_400_000;

function keepCode(store: Store, phone: string, purpose: CodePurpose | LastUse, code: string, life: number): void {
  store.sql.run`DELETE FROM codes WHERE expiresAt < ${Date.now() - KEPT_AFTER_EXPIRY_MS}`;
  store.sql.run`INSERT OR REPLACE INTO codes (phone, purpose, code, expiresAt)
    VALUES (${phone}, ${purpose}, ${code}, ${Date.now() + life})`;
}

/**
 * No new code is sent while the last one is fresh and unused. Later the same code is sent again as long as it holds: the
 * learner may be typing it while somebody else, or a second touch, asks for another.
 */
function newCode(store: Store, phone: string, purpose: CodePurpose): string {
  if (!PHONE_NUMBER.test(phone)) throw new Refusal('手机号格式不正确，请重新输入');
  const now = Date.now();
  const wait = (sentCode(store, phone, purpose)?.expiresAt ?? 0) - CODE_LIFE_MS + CODE_RESEND_WAIT_MS - now;
  // A longer wait is left only by a code that was sent while our clock was ahead.
  if (wait > 0 && wait <= CODE_RESEND_WAIT_MS)
    throw new Refusal(`刚才的验证码还能用，没有收到就在 ${Math.ceil(wait / 1000)} 秒后重新获取`);
  const code = openCode(store, phone, purpose) ?? String(randomInt(10 ** CODE_LENGTH)).padStart(CODE_LENGTH, '0');
  keepCode(store, phone, purpose, code, CODE_LIFE_MS);
  return code;
}

/** The app stops waiting after 30 s. */
const SENDING_TIMEOUT_MS = 20_000;

const sendingTimeout = () =>
  new Promise((_, reject) => {
    setTimeout(() => reject(new Error('onCode took too long.')), SENDING_TIMEOUT_MS).unref();
  });

/** When it fails or never ends, whoever asked for the code is told so. */
export type OnCode = (phone: string, code: string) => unknown;

/** Tells a code where no messages are sent. */
export const codeLine = (phone: string, code: string): string => `Code for ${phone}: ${code}`;

export type SendCode = (claimant: Claimant, purpose: CodePurpose) => Promise<void>;

/** Where only developers ask for them, messages cost nothing and wake nobody. */
export const codeSender =
  (store: Store, onCode: OnCode, areMessagesFree: boolean): SendCode =>
  async (claimant, purpose) => {
    const { phone } = claimant;
    const { code, counted } = store.together(() => {
      const counted = [count(store, 'message', claimant)]; // taken back when `newCode` refuses: `together` keeps all or nothing
      const code = newCode(store, phone, purpose);
      if (!areMessagesFree) counted.push(count(store, 'messageToNumber', claimant));
      if (purpose === 'sms') keepTriesFor(store, claimant, CODE_LIFE_MS);
      return { code, counted };
    });
    try {
      await Promise.race([onCode(phone, code), sendingTimeout()]);
    } catch (error) {
      // The learner may ask for another message at once. This one may have arrived all the same, so its code still holds.
      store.sql.run`UPDATE codes SET expiresAt = expiresAt - ${CODE_RESEND_WAIT_MS}
        WHERE phone = ${phone} AND purpose = ${purpose} AND code = ${code}`;
      for (const uncount of counted) uncount();
      throw new Error(`No code was sent. ${error instanceof Error ? error.stack : error}`);
    }
  };

export const keepLastUse = (store: Store, phone: string, use: LastUse, proof: string, life = LOST_REPLY_MS): void =>
  keepCode(store, phone, use, proof, life);

/**
 * A code is good once. With `last`, "again" tells that the same code was used for the same purpose a moment ago. The try
 * counts before anything is compared: a used code could be guessed at leisure otherwise.
 */
export function useCode(
  store: Store,
  claimant: Claimant,
  purpose: CodePurpose,
  given: string,
  last?: { use: LastUse; proof: string },
): 'first' | 'again' {
  const { phone } = claimant;
  const sent = openCode(store, phone, purpose);
  const used = last && openCode(store, phone, last.use);
  if (sent === undefined && used === undefined) {
    const isExpired = sentCode(store, phone, purpose) !== undefined;
    throw new Refusal(isExpired ? '验证码已过期，请重新获取' : '验证码不正确，请先获取验证码');
  }
  const wasRight = count(store, hasAsked(store, claimant) ? 'wrongCodeWhereAsked' : 'wrongCode', claimant);
  const isAgain = used !== undefined && used === last?.proof;
  if (!isAgain && sent !== given) throw new Refusal('验证码错误，请重新输入');
  wasRight();
  if (isAgain) return 'again';
  store.sql.run`DELETE FROM codes WHERE phone = ${phone} AND purpose = ${purpose}`;
  return 'first';
}

/** With a code, a learner signs in. A device whose reply was lost asks once more with the same code, or its browser does. */
export function proveSignIn(store: Store, claimant: Claimant, code: string): void {
  const last = { use: 'signedInWith', proof: `${claimant.device} ${code}` } as const;
  if (useCode(store, claimant, 'sms', code, claimant.device ? last : undefined) === 'first')
    keepLastUse(store, claimant.phone, last.use, last.proof);
}

/** A device that is signed in. */
type Caller = Claimant & { id: string };

/**
 * With a code, a device may sign others out; and for a while more of them without one. The signing out that follows may
 * fail: then the app comes again with the same code.
 */
export function proveDeviceLogout(store: Store, caller: Caller, code: string): void {
  const last = { use: 'deviceLogoutProof', proof: `${caller.id} ${code}` } as const;
  if (useCode(store, caller, 'deviceLogout', code, last) === 'first')
    keepLastUse(store, caller.phone, last.use, last.proof, DEVICE_LOGOUT_PROOF_MS);
}

export function requireDeviceLogoutProof(store: Store, { id, phone }: Caller): void {
  if (!openCode(store, phone, 'deviceLogoutProof')?.startsWith(`${id} `)) throw new Refusal('请先完成验证码校验', 403);
}
