import { randomInt } from 'node:crypto';
import { Refusal } from './refusal.ts';
import type { Store } from './store.ts';
import { countTry } from './tries.ts';

// Codes by SMS: how long they hold, and what somebody may do who has one.

const CODE_LIFE_MS = 5 * 60_000;
export const CODE_RESEND_WAIT_MS = 60_000;
/** Of one number, whichever codes and purposes they were for. */
const MOST_WRONG_CODES = 5;

/** Stands among the codes: which device has given a right one, and until when that holds. */
const PROOF = 'deviceLogoutProof';
/** The app counts ten minutes, from a moment later. */
const PROOF_LIFE_MS = 11 * 60_000;

/**
 * Stands among the codes too: with which one a learner has just signed in (and on which device), deleted the account or
 * set its password.
 */
type LastUse = 'signedInWith' | 'deletedWith' | 'passwordSetWith';
const LOST_REPLY_MS = 2 * 60_000;

/** What a code proves. One that was sent for signing in can't delete the account. */
export type CodePurpose = 'sms' | 'deleteAccount' | 'deviceLogout';

type Kept = CodePurpose | typeof PROOF | LastUse;

const sentCode = (store: Store, phone: string, purpose: Kept) =>
  store.sql.get`SELECT code, expiresAt FROM codes WHERE phone = ${phone} AND purpose = ${purpose}` as
    { code: string; expiresAt: number } | undefined;

function keepCode(store: Store, phone: string, purpose: Kept, code: string, life: number): void {
  store.sql.run`INSERT OR REPLACE INTO codes (phone, purpose, code, expiresAt)
    VALUES (${phone}, ${purpose}, ${code}, ${Date.now() + life})`;
}

/** As long as the last one is fresh and unused there is no other. */
export function newCode(store: Store, phone: string, purpose: CodePurpose): string {
  if (!/^1[3-9]\d{9}$/.test(phone)) throw new Refusal('手机号格式不正确，请重新输入');
  const now = Date.now();
  const wait = (sentCode(store, phone, purpose)?.expiresAt ?? 0) - CODE_LIFE_MS + CODE_RESEND_WAIT_MS - now;
  if (wait > 0) throw new Refusal(`验证码已发送，请查看短信，或在 ${Math.ceil(wait / 1000)} 秒后重新获取`);
  const code = String(randomInt(1_000_000)).padStart(6, '0');
  keepCode(store, phone, purpose, code, CODE_LIFE_MS);
  return code;
}

/** A code is good once. */
export function useCode(store: Store, phone: string, purpose: CodePurpose, given: string): void {
  const sent = sentCode(store, phone, purpose);
  if (!sent) throw new Refusal('验证码不正确，请先获取验证码');
  if (sent.expiresAt <= Date.now()) throw new Refusal('验证码已过期，请重新获取');
  const wasRight = countTry(store, `code ${phone}`, MOST_WRONG_CODES, '验证码尝试次数过多，请 10 分钟后重试');
  if (sent.code !== given) throw new Refusal('验证码错误，请重新输入');
  wasRight();
  store.sql.run`DELETE FROM codes WHERE phone = ${phone} AND purpose = ${purpose}`;
}

/** Whoever asks for the same with the same code has lost the reply. */
export function isRepeated(store: Store, phone: string, use: LastUse, code: string): boolean {
  const last = sentCode(store, phone, use);
  return code !== '' && last?.code === code && last.expiresAt > Date.now();
}

export const keepLastUse = (store: Store, phone: string, use: LastUse, code: string): void =>
  keepCode(store, phone, use, code, LOST_REPLY_MS);

/** With a code, a learner signs in. A device whose reply was lost asks once more with the same code, or its browser does. */
export function proveSignIn(store: Store, phone: string, code: string, deviceId: string): void {
  const proof = `${deviceId} ${code}`;
  if (deviceId && isRepeated(store, phone, 'signedInWith', proof)) return;
  useCode(store, phone, 'sms', code);
  keepLastUse(store, phone, 'signedInWith', proof);
}

/** A device that is signed in. */
type Caller = { id: string; phone: string };

/** The right code that the device has given a while ago. */
function deviceLogoutProof(store: Store, { id, phone }: Caller): string | undefined {
  const proof = sentCode(store, phone, PROOF);
  const [device, code] = proof && proof.expiresAt > Date.now() ? proof.code.split(' ') : [];
  return device === id ? code : undefined;
}

/**
 * With a code, a device may sign others out; and for a while more of them without one. The signing out that follows may
 * fail: then the app comes again with the same code.
 */
export function proveDeviceLogout(store: Store, caller: Caller, code: string): void {
  if (deviceLogoutProof(store, caller) === code) return;
  useCode(store, caller.phone, 'deviceLogout', code);
  keepCode(store, caller.phone, PROOF, `${caller.id} ${code}`, PROOF_LIFE_MS);
}

export function requireDeviceLogoutProof(store: Store, caller: Caller): void {
  if (!deviceLogoutProof(store, caller)) throw new Refusal('请先完成验证码校验', 403);
}
