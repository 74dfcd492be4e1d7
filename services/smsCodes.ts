import { randomInt } from 'node:crypto';
import { PHONE_NUMBER } from '../src/app/values/phoneNumber.ts';
import { CODE_LENGTH, CODE_RESEND_WAIT_SECONDS, DEVICE_LOGOUT_MINUTES } from '../src/app/values/smsCode.ts';
import { type Claimant, count, hasAsked, keepTriesFor } from './limits.ts';
import { Refusal } from './refusal.ts';
import type { Store } from './store.ts';

// Codes by SMS: how long they are valid, and what they allow.

export const CODE_LIFE_MINUTES = 5;
const CODE_LIFE_MS = CODE_LIFE_MINUTES * 60_000;
export const CODE_RESEND_WAIT_MS = CODE_RESEND_WAIT_SECONDS * 1000;

/** What a code may be used for. A code for signing in can't delete the account. */
export type CodePurpose = 'sms' | 'deleteAccount' | 'deviceLogout';

/**
 * The last use of a code: it signed a learner in (on which device), set a password, or allowed to sign out other
 * devices. If the same code comes again, the reply was lost.
 */
type LastUse = 'signedInWith' | 'passwordSetWith' | 'deviceLogoutProof';

export const LOST_REPLY_MS = 2 * 60_000;
/**
 * How long a learner may sign out other devices after entering a code. This is a minute longer than in the app, because
 * the app begins to count a moment later.
 */
const DEVICE_LOGOUT_PROOF_MS = (DEVICE_LOGOUT_MINUTES + 1) * 60_000;

const sentCode = (store: Store, phone: string, purpose: CodePurpose | LastUse) =>
  store.sql.get`SELECT code, expiresAt FROM codes WHERE phone = ${phone} AND purpose = ${purpose}` as
    { code: string; expiresAt: number } | undefined;

/** The code that was sent, unless it has expired. */
function openCode(store: Store, phone: string, purpose: CodePurpose | LastUse): string | undefined {
  const sent = sentCode(store, phone, purpose);
  return sent && sent.expiresAt > Date.now() ? sent.code : undefined;
}

/**
 * How long an expired code is kept, so that the learner is told that it has expired. Then its phone number is deleted,
 * which may belong to somebody without an account.
 */
const KEPT_AFTER_EXPIRY_MS = 86_400_000;

function keepCode(store: Store, phone: string, purpose: CodePurpose | LastUse, code: string, life: number): void {
  store.sql.run`DELETE FROM codes WHERE expiresAt < ${Date.now() - KEPT_AFTER_EXPIRY_MS}`;
  store.sql.run`INSERT OR REPLACE INTO codes (phone, purpose, code, expiresAt)
    VALUES (${phone}, ${purpose}, ${code}, ${Date.now() + life})`;
}

/**
 * Refuses to send a code right after the last one. Later, a code that is still valid is sent again, because the learner
 * may already be typing it.
 */
function newCode(store: Store, phone: string, purpose: CodePurpose): string {
  if (!PHONE_NUMBER.test(phone)) throw new Refusal('手机号格式不正确，请重新输入');
  const now = Date.now();
  const wait = (sentCode(store, phone, purpose)?.expiresAt ?? 0) - CODE_LIFE_MS + CODE_RESEND_WAIT_MS - now;
  // A wait of more than `CODE_RESEND_WAIT_MS` means that our clock was ahead when the last code was sent. Then the
  // learner needn't wait.
  if (wait > 0 && wait <= CODE_RESEND_WAIT_MS)
    throw new Refusal(`刚才的验证码还能用，没有收到就在 ${Math.ceil(wait / 1000)} 秒后重新获取`);
  const code = openCode(store, phone, purpose) ?? String(randomInt(10 ** CODE_LENGTH)).padStart(CODE_LENGTH, '0');
  keepCode(store, phone, purpose, code, CODE_LIFE_MS);
  return code;
}

/** Less than the app's own timeout of 30 s, so that the app still receives the error. */
const SENDING_TIMEOUT_MS = 20_000;

const sendingTimeout = () =>
  new Promise((_, reject) => {
    setTimeout(() => reject(new Error('onCode took too long.')), SENDING_TIMEOUT_MS).unref();
  });

/** Sends a code to a phone. If sending fails or takes too long, the learner gets an error. */
export type OnCode = (phone: string, code: string) => unknown;

/** The line that shows a code in the terminal when no SMS is sent. */
export const codeLine = (phone: string, code: string): string => `Code for ${phone}: ${code}`;

export type SendCode = (claimant: Claimant, purpose: CodePurpose) => Promise<void>;

/** With `areMessagesFree`, in development, one phone number may get any number of codes. */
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
      // No message was sent, so the learner may ask for another code at once: the waiting time depends on `expiresAt`.
      store.sql.run`UPDATE codes SET expiresAt = expiresAt - ${CODE_RESEND_WAIT_MS}
        WHERE phone = ${phone} AND purpose = ${purpose} AND code = ${code}`;
      for (const uncount of counted) uncount();
      throw new Error(`No code was sent. ${error instanceof Error ? error.stack : error}`);
    }
  };

export const keepLastUse = (store: Store, phone: string, use: LastUse, proof: string, life = LOST_REPLY_MS): void =>
  keepCode(store, phone, use, proof, life);

/**
 * Checks a code, which can be used once. If the app sends a used code again, because the first reply was lost on its
 * way, the result is "again".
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
  // Counts the attempt before comparing the codes: otherwise somebody who has reached the limit could go on guessing.
  const wasRight = count(store, hasAsked(store, claimant) ? 'wrongCodeWhereAsked' : 'wrongCode', claimant);
  const isAgain = used !== undefined && used === last?.proof;
  if (!isAgain && sent !== given) throw new Refusal('验证码错误，请重新输入');
  wasRight();
  if (isAgain) return 'again';
  store.sql.run`DELETE FROM codes WHERE phone = ${phone} AND purpose = ${purpose}`;
  return 'first';
}

/** Signs in with a code. If the reply was lost on its way, the same device may send the same code again. */
export function proveSignIn(store: Store, claimant: Claimant, code: string): void {
  const last = { use: 'signedInWith', proof: `${claimant.device} ${code}` } as const;
  if (useCode(store, claimant, 'sms', code, claimant.device ? last : undefined) === 'first')
    keepLastUse(store, claimant.phone, last.use, last.proof);
}

/** A device that is signed in. */
type Caller = Claimant & { id: string };

/** For some minutes after entering a code, a learner may sign out other devices. */
export function proveDeviceLogout(store: Store, caller: Caller, code: string): void {
  const last = { use: 'deviceLogoutProof', proof: `${caller.id} ${code}` } as const;
  if (useCode(store, caller, 'deviceLogout', code, last) === 'first')
    keepLastUse(store, caller.phone, last.use, last.proof, DEVICE_LOGOUT_PROOF_MS);
}

export function requireDeviceLogoutProof(store: Store, { id, phone }: Caller): void {
  if (!openCode(store, phone, 'deviceLogoutProof')?.startsWith(`${id} `)) throw new Refusal('请先完成验证码校验', 403);
}
