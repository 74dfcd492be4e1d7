import { randomInt } from 'node:crypto';
import { PHONE_NUMBER } from '../src/app/values/phoneNumber.ts';
import { CODE_LENGTH, CODE_RESEND_WAIT_SECONDS, DEVICE_LOGOUT_MINUTES } from '../src/app/values/smsCode.ts';
import { type Claimant, count, hasAsked, reserveTries } from './limits.ts';
import { Refusal } from './refusal.ts';
import type { Store } from './store.ts';

export const CODE_LIFE_MINUTES = 5;
const CODE_LIFE_MS = CODE_LIFE_MINUTES * 60_000;
export const CODE_RESEND_WAIT_MS = CODE_RESEND_WAIT_SECONDS * 1000;

/** A code for signing in can't delete the account. */
export type CodePurpose = 'sms' | 'deleteAccount' | 'deviceLogout';

/** How a code was last used. Remembered for a while, because the app repeats requests whose reply was lost. */
type LastUse = 'signedInWith' | 'passwordSetWith' | 'deviceLogoutProof';

export const LOST_REPLY_MS = 2 * 60_000;
/** How long an SMS code allows signing out devices: a minute more than in the app, which starts to count later. */
const DEVICE_LOGOUT_PROOF_MS = (DEVICE_LOGOUT_MINUTES + 1) * 60_000;

const sentCode = (store: Store, phone: string, purpose: CodePurpose | LastUse) =>
  store.sql.get`SELECT code, expiresAt FROM codes WHERE phone = ${phone} AND purpose = ${purpose}` as
    { code: string; expiresAt: number } | undefined;

function validCode(store: Store, phone: string, purpose: CodePurpose | LastUse): string | undefined {
  const sent = sentCode(store, phone, purpose);
  return sent && sent.expiresAt > Date.now() ? sent.code : undefined;
}

function keepCode(store: Store, phone: string, purpose: CodePurpose | LastUse, code: string, life: number): void {
  // Deletes all expired codes, or the phone number of somebody without an account would stay for ever.
  store.sql.run`DELETE FROM codes WHERE expiresAt < ${Date.now()}`;
  store.sql.run`INSERT OR REPLACE INTO codes (phone, purpose, code, expiresAt)
    VALUES (${phone}, ${purpose}, ${code}, ${Date.now() + life})`;
}

/** Returns the same code while it's valid, because the learner can be typing it already. */
function newCode(store: Store, phone: string, purpose: CodePurpose): string {
  if (!PHONE_NUMBER.test(phone)) throw new Refusal('手机号格式不正确，请重新输入');
  const now = Date.now();
  const wait = (sentCode(store, phone, purpose)?.expiresAt ?? 0) - CODE_LIFE_MS + CODE_RESEND_WAIT_MS - now;
  // A longer wait means that our clock was ahead when the last code was sent.
  if (wait > 0 && wait <= CODE_RESEND_WAIT_MS)
    throw new Refusal(`刚才的验证码还能用，没有收到就在 ${Math.ceil(wait / 1000)} 秒后重新获取`);
  const code = validCode(store, phone, purpose) ?? String(randomInt(10 ** CODE_LENGTH)).padStart(CODE_LENGTH, '0');
  keepCode(store, phone, purpose, code, CODE_LIFE_MS);
  return code;
}

/** Shorter than the app's timeout of 30 s, so that the app still gets the error. */
const SENDING_TIMEOUT_MS = 20_000;

const sendingTimeout = () =>
  new Promise((_, reject) => {
    setTimeout(() => reject(new Error('onCode took too long.')), SENDING_TIMEOUT_MS).unref();
  });

/** If this throws or takes too long, the learner gets an error. */
export type OnCode = (phone: string, code: string) => unknown;

/** Shows a code in the terminal when no SMS is sent. */
export const codeLine = (phone: string, code: string): string => `Code for ${phone}: ${code}`;

/** Not `inspect(error)`: the error of an HTTP client also has the request, with its keys, phone number and code. */
function stackOf(error: unknown): string {
  if (!(error instanceof Error)) return String(error);
  return error.cause ? `${error.stack}\nCause: ${stackOf(error.cause)}` : String(error.stack);
}

export type SendCode = (claimant: Claimant, purpose: CodePurpose) => Promise<void>;

export const codeSender =
  (store: Store, onCode: OnCode, isUnlimited: boolean): SendCode =>
  async (claimant, purpose) => {
    const { phone } = claimant;
    const { code, counted } = store.transaction(() => {
      const counted = [count(store, 'sms', claimant)]; // the transaction takes this back if `newCode` refuses
      const code = newCode(store, phone, purpose);
      if (!isUnlimited) counted.push(count(store, 'smsToNumber', claimant));
      if (purpose === 'sms') reserveTries(store, claimant, CODE_LIFE_MS);
      return { code, counted };
    });
    try {
      await Promise.race([onCode(phone, code), sendingTimeout()]);
    } catch (error) {
      // Nothing was sent, so the learner may ask for a code again at once.
      store.sql.run`UPDATE codes SET expiresAt = expiresAt - ${CODE_RESEND_WAIT_MS}
        WHERE phone = ${phone} AND purpose = ${purpose} AND code = ${code}`;
      for (const uncount of counted) uncount();
      const reason = stackOf(error).replaceAll(phone, '(phone)').replaceAll(code, '(code)');
      throw new Error(`No code was sent. ${reason}`);
    }
  };

export const keepLastUse = (store: Store, phone: string, use: LastUse, proof: string, life = LOST_REPLY_MS): void =>
  keepCode(store, phone, use, proof, life);

const CODE_EXPIRED = '验证码已过期，请重新获取';

/** Returns "again" if the app repeats a used code, because the first reply was lost. */
export function useCode(
  store: Store,
  claimant: Claimant,
  purpose: CodePurpose,
  given: string,
  last?: { use: LastUse; proof: string },
): 'first' | 'again' {
  const { phone } = claimant;
  const sent = validCode(store, phone, purpose);
  const used = last && validCode(store, phone, last.use);
  if (sent === undefined && used === undefined) throw new Refusal(CODE_EXPIRED);
  // Counts the attempt before the comparison: whoever has reached the limit must not learn whether a guess was right.
  const wasRight = count(store, hasAsked(store, claimant) ? 'wrongCodeWhereAsked' : 'wrongCode', claimant);
  const isAgain = used !== undefined && used === last?.proof;
  if (!isAgain && sent !== given) {
    if (used?.split(' ').at(-1) !== given) throw new Refusal('验证码错误，请重新输入');
    // Siblings can share a number: whoever enters their code second isn't wrong, but late.
    wasRight();
    throw new Refusal(CODE_EXPIRED);
  }
  wasRight();
  if (isAgain) return 'again';
  store.sql.run`DELETE FROM codes WHERE phone = ${phone} AND purpose = ${purpose}`;
  return 'first';
}

export function proveSignIn(store: Store, claimant: Claimant, code: string): void {
  const last = { use: 'signedInWith', proof: `${claimant.device} ${code}` } as const;
  if (useCode(store, claimant, 'sms', code, claimant.device ? last : undefined) === 'first')
    keepLastUse(store, claimant.phone, last.use, last.proof);
}

type Caller = Claimant & { id: string };

/** If the code is right, the learner may sign out other devices during the next minutes. */
export function proveDeviceLogout(store: Store, caller: Caller, code: string): void {
  const last = { use: 'deviceLogoutProof', proof: `${caller.id} ${code}` } as const;
  if (useCode(store, caller, 'deviceLogout', code, last) === 'first')
    keepLastUse(store, caller.phone, last.use, last.proof, DEVICE_LOGOUT_PROOF_MS);
}

export function requireDeviceLogoutProof(store: Store, { id, phone }: Caller): void {
  if (!validCode(store, phone, 'deviceLogoutProof')?.startsWith(`${id} `)) throw new Refusal('请先完成验证码校验', 403);
}
