import { createHmac, randomBytes, randomInt, randomUUID, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';
import { pathOf } from './config.ts';
import { AccountDeleted, Refusal, signedOut } from './refusal.ts';
import type { Store } from './store.ts';
import { countTry } from './tries.ts';
import { isFields, textOf, type Fields } from './values.ts';

const hash = promisify<string, Buffer, number, Buffer>(scrypt);

export interface SignIn {
  id: string;
  phone: string;
  /** The same for every sign-in on one device. */
  device: string;
}

export interface Learner {
  phone: string;
  id: string;
  nickname: string;
  signature: string;
  avatar: string | null;
  identity: string | null;
  roles: string;
  password: string | null;
  inviteCode: string;
  createdAt: string;
}

export const userIdOf = (phone: string) => `user-${phone}`;

// ---- Codes by SMS

const CODE_LIFE_MS = 5 * 60_000;
export const CODE_RESEND_WAIT_MS = 60_000;
/** Of one number, whichever codes and purposes they were for. */
const MOST_WRONG_TRIES = 5;

/** Stands among the codes: which device has given a right one, and until when that holds. */
const PROOF = 'deviceLogoutProof';
/** The app counts ten minutes, from a moment later. */
const PROOF_LIFE_MS = 11 * 60_000;

/** Stands among the codes too: which device a learner has just signed in on, and with which code. */
const SIGNED_IN = 'signedInWith';
/** And these: with which code an account has just been deleted, or its password been set. */
const DELETED = 'deletedWith';
const PASSWORD_SET = 'passwordSetWith';
const LOST_REPLY_MS = 2 * 60_000;

/** What a code proves. One that was sent for signing in can't delete the account. */
export type CodePurpose = 'sms' | 'deleteAccount' | 'deviceLogout';

type Kept = CodePurpose | typeof PROOF | typeof SIGNED_IN | typeof DELETED | typeof PASSWORD_SET;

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
function useCode(store: Store, phone: string, purpose: CodePurpose, given: string): void {
  const sent = sentCode(store, phone, purpose);
  if (!sent) throw new Refusal('验证码不正确，请先获取验证码');
  if (sent.expiresAt <= Date.now()) throw new Refusal('验证码已过期，请重新获取');
  const wasRight = countTry(store, `code ${phone}`, MOST_WRONG_TRIES, '验证码尝试次数过多，请 10 分钟后重试');
  if (sent.code !== given) throw new Refusal('验证码错误，请重新输入');
  wasRight();
  store.sql.run`DELETE FROM codes WHERE phone = ${phone} AND purpose = ${purpose}`;
}

/** With a code, a learner signs in. A device whose reply was lost asks once more with the same code, or its browser does. */
export function proveSignIn(store: Store, phone: string, code: string, deviceId: string): void {
  const proof = `${deviceId} ${code}`;
  const last = sentCode(store, phone, SIGNED_IN);
  if (deviceId && last?.code === proof && last.expiresAt > Date.now()) return;
  useCode(store, phone, 'sms', code);
  keepCode(store, phone, SIGNED_IN, proof, LOST_REPLY_MS);
}

/** The right code that the device has given a while ago. */
function deviceLogoutProof(store: Store, { id, phone }: SignIn): string | undefined {
  const proof = sentCode(store, phone, PROOF);
  const [device, code] = proof && proof.expiresAt > Date.now() ? proof.code.split(' ') : [];
  return device === id ? code : undefined;
}

/**
 * With a code, a device may sign others out; and for a while more of them without one. The signing out that follows may
 * fail: then the app comes again with the same code.
 */
export function proveDeviceLogout(store: Store, caller: SignIn, code: string): void {
  if (deviceLogoutProof(store, caller) === code) return;
  useCode(store, caller.phone, 'deviceLogout', code);
  keepCode(store, caller.phone, PROOF, `${caller.id} ${code}`, PROOF_LIFE_MS);
}

export function requireDeviceLogoutProof(store: Store, caller: SignIn): void {
  if (!deviceLogoutProof(store, caller)) throw new Refusal('请先完成验证码校验', 403);
}

// ---- Learners

export function learnerOf(store: Store, phone: string): Learner | undefined {
  return store.sql.get`SELECT * FROM learners WHERE phone = ${phone}` as Learner | undefined;
}

export function findOrCreateLearner(store: Store, phone: string): Learner {
  store.sql.run`INSERT OR IGNORE INTO learners (phone, id, inviteCode, createdAt)
    VALUES (${phone}, ${randomUUID()}, ${randomBytes(4).toString('hex').toUpperCase()}, ${new Date().toISOString()})`;
  return learnerOf(store, phone)!;
}

/** "user", or with more: "user,streamer". Nobody gives themselves a role. */
export function setRoles(store: Store, phone: string, roles: string): void {
  const { changes } = store.sql.run`UPDATE learners SET roles = ${roles} WHERE phone = ${phone}`;
  if (!changes) throw new Refusal('该手机号还没有注册');
}

/**
 * With a code, a learner deletes their account. Whoever asks once more with the same code has lost the reply: their
 * session is gone with the account, so nothing but the code speaks for them.
 */
export function deleteAccount(store: Store, caller: () => SignIn, phone: string, code: string): void {
  const last = sentCode(store, phone, DELETED);
  if (code && last?.code === code && last.expiresAt > Date.now() && !learnerOf(store, phone)) return;
  const own = caller().phone;
  useCode(store, own, 'deleteAccount', code);
  store.together(() => {
    store.sql.run`INSERT INTO deletedSignIns SELECT id FROM signIns WHERE phone = ${own}`;
    // Everything else that is the learner's refers to this row and goes with it.
    store.sql.run`DELETE FROM learners WHERE phone = ${own}`;
    store.sql.run`DELETE FROM codes WHERE phone = ${own}`;
    keepCode(store, own, DELETED, code, LOST_REPLY_MS);
  });
}

/** The learner as the app reads it. */
export function cloudUser(learner: Learner, origin: string): Fields {
  const { phone, id, nickname, signature, avatar, identity, roles, createdAt } = learner;
  return {
    _id: id,
    userId: userIdOf(phone),
    phone,
    username: nickname || `用户${phone.slice(-4)}`,
    nickname,
    signature,
    avatar: pictureAddress(avatar, origin),
    avatarAuditStatus: 'approved',
    identity,
    createdAt,
    roles,
    // The app only asks whether there is a password; the hash stays here.
    ferrolin_password: learner.password ? 'set' : '',
  };
}

/** The picture that everybody begins with, until there is one of their own. */
export function pictureAddress(secret: string | null, origin: string): string {
  return origin + (secret ? `/files/${secret}` : `${pathOf('mediaBaseUrl')}/web/user/avatar/user_0.png`);
}

// ---- Passwords

export function checkNewPassword(password: string, confirmation: string): void {
  const kinds = [/[a-z]/, /[A-Z]/, /\d/, /[^a-zA-Z\d]/];
  if (!/^.{6,32}$/.test(password) || !kinds.every((kind) => kind.test(password))) {
    throw new Refusal('新密码需为6-32位，且包含大写字母、小写字母、数字和特殊符号');
  }
  if (password !== confirmation) throw new Refusal('两次输入的密码不一致');
}

/** With a code. Once more with the same one, what has been set already is right: the first reply was lost. */
export async function setPassword(store: Store, phone: string, code: string, password: string): Promise<void> {
  const last = sentCode(store, phone, PASSWORD_SET);
  const present = learnerOf(store, phone)?.password;
  const isRepeated = code !== '' && last?.code === code && last.expiresAt > Date.now();
  if (isRepeated && present && (await isPassword(password, present))) return;
  useCode(store, phone, 'sms', code);
  keepCode(store, phone, PASSWORD_SET, code, LOST_REPLY_MS);
  const hashed = await hashPassword(password);
  store.sql.run`UPDATE learners SET password = ${hashed} WHERE phone = ${phone}`;
}

async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(16);
  return `${salt.toString('hex')}:${(await hash(password, salt, 32)).toString('hex')}`;
}

async function isPassword(password: string, stored: string): Promise<boolean> {
  const [salt = '', expected = ''] = stored.split(':');
  const given = await hash(password, Buffer.from(salt, 'hex'), 32);
  return timingSafeEqual(given, Buffer.from(expected, 'hex'));
}

export async function checkPassword(store: Store, phone: string, password: string, stored: string): Promise<void> {
  const wasRight = countTry(store, `password ${phone}`, MOST_WRONG_TRIES, '该账号尝试次数过多，请 10 分钟后重试');
  if (!(await isPassword(password, stored))) throw new Refusal('密码错误');
  wasRight();
}

// ---- Signed-in devices

const deviceFields = [
  'deviceId',
  'deviceType',
  'deviceName',
  'deviceModel',
  'platform',
  'clientType',
  'clientName',
  'appVersion',
];

/** Signs a device in and gives its token. Signing in again on the same device replaces the earlier sign-in. */
export function signIn(store: Store, phone: string, request: Fields): string {
  const device = Object.fromEntries(deviceFields.map((field) => [field, textOf(request[field])]));
  const id = randomUUID();
  store.together(() => {
    if (device.deviceId) {
      store.sql.run`DELETE FROM signIns WHERE phone = ${phone} AND device ->> 'deviceId' = ${device.deviceId}`;
    }
    store.sql.run`INSERT INTO signIns VALUES (${id}, ${phone}, ${JSON.stringify(device)}, ${Date.now()})`;
  });
  return makeToken(store, { id, phone });
}

export function signOut(store: Store, { id, phone }: Pick<SignIn, 'id' | 'phone'>): void {
  store.sql.run`DELETE FROM signIns WHERE id = ${id} AND phone = ${phone}`;
}

export function devicesOf(store: Store, { id: current, phone }: SignIn): Fields[] {
  const rows = store.sql
    .all`SELECT id, device, signedInAt FROM signIns WHERE phone = ${phone} ORDER BY signedInAt DESC` as unknown as {
    id: string;
    device: string;
    signedInAt: number;
  }[];
  return rows.map(({ id, device, signedInAt }) => ({
    _id: id,
    ...(JSON.parse(device) as Fields),
    loginTime: signedInAt,
    isCurrent: id === current,
  }));
}

// ---- Tokens: three parts as in a JSON web token, because the app reads the learner's id from the middle one

const tokenHead = base64url({ alg: 'HS256', typ: 'JWT' });

function makeToken(store: Store, { id, phone }: Pick<SignIn, 'id' | 'phone'>): string {
  const content = `${tokenHead}.${base64url({ userId: userIdOf(phone), phone, signIn: id, iat: Math.floor(Date.now() / 1000) })}`;
  return `${content}.${sign(store, content)}`;
}

/** Who sent the token: a device that is signed in right now, or nobody. */
export function readToken(store: Store, token: string): SignIn {
  const [head = '', body = '', signature = ''] = token.split('.');
  if (!isSigned(store, `${head}.${body}`, signature)) throw signedOut();
  const content: unknown = JSON.parse(Buffer.from(body, 'base64url').toString());
  const id = isFields(content) ? String(content.signIn) : '';
  const found = store.sql.get`SELECT id, phone, coalesce(nullif(device ->> 'deviceId', ''), id) AS device
    FROM signIns WHERE id = ${id}` as SignIn | undefined;
  if (found) return found;
  throw store.sql.get`SELECT 1 FROM deletedSignIns WHERE id = ${id}` ? new AccountDeleted() : signedOut();
}

export function sign(store: Store, text: string): string {
  return createHmac('sha256', store.key).update(text).digest('base64url');
}

export function isSigned(store: Store, text: string, signature: string): boolean {
  const expected = Buffer.from(sign(store, text));
  const given = Buffer.from(signature);
  return given.length === expected.length && timingSafeEqual(given, expected);
}

function base64url(content: Fields): string {
  return Buffer.from(JSON.stringify(content)).toString('base64url');
}
