import { createHmac, randomBytes, randomUUID, timingSafeEqual } from 'node:crypto';
import { existsSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { NEW_PASSWORD_REFUSED, PASSWORD_RULE } from '../src/app/values/newPassword.ts';
import { unnamed } from '../src/app/values/phoneNumber.ts';
import { pathOf } from './config.ts';
import { type Claimant, count, forgetPasswordTries } from './limits.ts';
import { hashPassword, isPassword } from './passwords/passwords.ts';
import { AccountDeleted, type Log, Refusal, signedOut } from './refusal.ts';
import { keepLastUse, LOST_REPLY_MS, useCode } from './smsCodes.ts';
import type { Store } from './store.ts';
import { isFields, parseJson, type Fields } from './values.ts';

export interface SignIn {
  id: string;
  phone: string;
  /** The device's id, which stays the same when it signs in again. */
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

// ---- Learners

export function learnerOf(store: Store, phone: string): Learner | undefined {
  return store.sql.get`SELECT * FROM learners WHERE phone = ${phone}` as Learner | undefined;
}

export function findOrCreateLearner(store: Store, phone: string): Learner {
  // The id is calculated from the phone number, so that a learner whose account is missing in a restored backup gets
  // the same id at the next sign-in. Other learners see the id, so it doesn't contain the number itself.
  const id = sign(store, `account ${deletedIdsOf(store, phone).length + 1} of ${phone}`);
  store.sql.run`INSERT OR IGNORE INTO learners (phone, id, inviteCode, createdAt)
    VALUES (${phone}, ${id}, ${randomBytes(4).toString('hex').toUpperCase()}, ${new Date().toISOString()})`;
  return learnerOf(store, phone)!;
}

/** Sets the roles of an account, such as "user,streamer". Only a developer can do so, by `PUT /dev/roles`. */
export function setRoles(store: Store, phone: string, roles: string): void {
  const { changes } = store.sql.run`UPDATE learners SET roles = ${roles} WHERE phone = ${phone}`;
  if (!changes) throw new Refusal('该手机号还没有注册');
}

/**
 * Deletes an account with a code sent by SMS. If the reply was lost, the app repeats the request: the same code then
 * succeeds again, although the account is gone.
 */
export function deleteAccount(store: Store, caller: () => Claimant, phone: string, code: string): void {
  const { sql } = store;
  sql.run`DELETE FROM deletions WHERE expiresAt <= ${Date.now()}`;
  if (!learnerOf(store, phone) && sql.get`SELECT 1 FROM deletions WHERE phone = ${phone} AND code = ${code}`) return;
  const signedIn = caller();
  const own = signedIn.phone;
  useCode(store, signedIn, 'deleteAccount', code);
  store.together(() => {
    removeLearner(store, own);
    sql.run`INSERT OR REPLACE INTO deletions VALUES (${own}, ${code}, ${Date.now() + LOST_REPLY_MS})`;
  });
  store.emptyLog();
  keepDeletedAccounts(store);
}

function removeLearner(store: Store, phone: string): void {
  const { sql } = store;
  sql.run`INSERT INTO deletedSignIns SELECT id FROM signIns WHERE phone = ${phone}`;
  sql.run`INSERT OR IGNORE INTO deletedAccounts SELECT id, ${sign(store, phone)} FROM learners WHERE phone = ${phone}`;
  // By ON DELETE CASCADE, this also deletes the learner's files, sign-ins and all other rows.
  sql.run`DELETE FROM learners WHERE phone = ${phone}`;
  sql.run`DELETE FROM codes WHERE phone = ${phone}`;
}

/** `phone` is a signature (HMAC) of the phone number, not the number itself. */
export type DeletedAccount = { id: string; phone: string };

const deletedAccounts = ({ sql }: Store) => sql.all`SELECT id, phone FROM deletedAccounts` as DeletedAccount[];

function keepDeletedAccounts(store: Store): void {
  const { deletedAccountsFile: file } = store;
  const accounts = deletedAccounts(store);
  if (!file || !accounts.length) return;
  try {
    writeFileSync(`${file}.new`, JSON.stringify(accounts), { mode: 0o600, flush: true });
    renameSync(`${file}.new`, file);
  } catch {
    // The disk is full. The account is deleted anyway, and the next start writes the list of deleted accounts.
  }
}

/** Called at each start, because the data file may be a restored backup that still has deleted accounts. */
export function recallDeletedAccounts(store: Store, log: Log): void {
  const { deletedAccountsFile: file } = store;
  if (file && existsSync(file)) {
    const text = readFileSync(file, 'utf8');
    const listed = parseJson(text);
    // A damaged file may end in the middle: the accounts before that are still read.
    const accounts = (text.match(/\{[^{}]*\}/g) ?? []).map(parseJson).filter(isDeletedAccount);
    deleteAgain(store, accounts);
    if (!Array.isArray(listed) || listed.length > accounts.length) {
      const damaged = `${file}.damaged-${Date.now()}`;
      renameSync(file, damaged);
      log(`The list of deleted accounts was damaged. ${accounts.length} could be read; the rest stands in ${damaged}`);
    }
  }
  store.emptyLog();
  keepDeletedAccounts(store);
}

const isDeletedAccount = (value: unknown): value is DeletedAccount =>
  isFields(value) && typeof value.id === 'string' && typeof value.phone === 'string';

/**
 * Deletes accounts that a restored backup has brought back: otherwise the phone number's next owner would get their
 * data.
 */
export function deleteAgain(store: Store, accounts: readonly DeletedAccount[]): void {
  const known = new Set(deletedAccounts(store).map(({ id }) => id));
  store.together(() => {
    for (const { id, phone } of accounts.filter((account) => !known.has(account.id))) {
      const learner = store.sql.get`SELECT phone FROM learners WHERE id = ${id}` as { phone: string } | undefined;
      if (learner) removeLearner(store, learner.phone);
      else store.sql.run`INSERT OR IGNORE INTO deletedAccounts VALUES (${id}, ${phone})`;
    }
  });
}

/** A learner's account, with the field names that the app expects. */
export function cloudUser(learner: Learner, origin: string): Fields {
  const { phone, id, nickname, signature, avatar, identity, roles, createdAt } = learner;
  return {
    _id: id,
    userId: userIdOf(phone),
    phone,
    username: nickname || unnamed(phone),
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

/** Deleted accounts with the same phone number: the app deletes what they have left on a device. */
export const deletedIdsOf = (store: Store, phone: string): unknown[] =>
  store.sql.all`SELECT id FROM deletedAccounts WHERE phone = ${sign(store, phone)}`.map(({ id }) => id);

/** The address of the learner's picture, or of the default one. */
export function pictureAddress(secret: string | null, origin: string): string {
  return origin + (secret ? `/files/${secret}` : `${pathOf('mediaBaseUrl')}/web/user/avatar/user_0.png`);
}

// ---- Passwords

function checkNewPassword(password: string, confirmation: string): void {
  if (!PASSWORD_RULE.test(password)) throw new Refusal(NEW_PASSWORD_REFUSED);
  if (password !== confirmation) throw new Refusal('两次输入的密码不一致');
}

/**
 * Sets a password with a code sent by SMS. All sessions but `session` end, as somebody else may have signed in with the
 * old password. If the reply was lost, the same code may come again, with the same password.
 */
export async function setPassword(
  store: Store,
  claimant: Claimant,
  { code, password, confirmPassword }: { code: string; password: string; confirmPassword: string },
  session = '',
): Promise<void> {
  checkNewPassword(password, confirmPassword);
  const { phone } = claimant;
  if (useCode(store, claimant, 'sms', code, { use: 'passwordSetWith', proof: code }) === 'again')
    return checkPassword(store, claimant, password, '验证码已使用，请重新获取');
  const hashed = await hashPassword(password, claimant.sender);
  store.together(() => {
    store.sql.run`UPDATE learners SET password = ${hashed} WHERE phone = ${phone}`;
    store.sql.run`DELETE FROM signIns WHERE phone = ${phone} AND id != ${session}`;
    store.sql.run`DELETE FROM codes WHERE phone = ${phone}`; // somebody else may just have signed in with one, and could do so again
    forgetPasswordTries(store, phone);
    keepLastUse(store, phone, 'passwordSetWith', code);
  });
}

export async function checkPassword(
  store: Store,
  claimant: Claimant,
  password: string,
  refusal = '密码错误',
): Promise<void> {
  const wasRight = count(store, 'wrongPassword', claimant);
  const present = () => learnerOf(store, claimant.phone)?.password;
  const stored = present();
  // The old password must not work if the learner has set a new one while the old one was being checked.
  if (!stored || !(await isPassword(password, stored, claimant.sender)) || present() !== stored)
    throw new Refusal(refusal);
  wasRight();
}

// ---- Signed-in devices

/** What a learner reads of a device in the list of signed-in devices. */
export type Device = { deviceId?: string } & Fields;

/**
 * School browsers that forget everything overnight add a sign-in with each lesson, so only the most recently used ones
 * are kept. Devices where the learner has signed in with a code are counted apart: whoever knows only the password
 * can't push them out.
 */
export const MOST_SIGN_INS_OF_EACH_KIND = 50;

/** Signs a device in and gives its token. Signing in again on the same device replaces the earlier sign-in. */
export function signIn(store: Store, phone: string, proof: 'code' | 'password', device: Device): string {
  const id = randomUUID();
  store.together(() => {
    if (device.deviceId) {
      store.sql.run`DELETE FROM signIns WHERE phone = ${phone} AND device ->> 'deviceId' = ${device.deviceId}`;
    }
    store.sql.run`INSERT INTO signIns VALUES (${id}, ${phone}, ${JSON.stringify(device)}, ${Date.now()})`;
    if (proof === 'code' && device.deviceId)
      store.sql.run`INSERT OR IGNORE INTO provenDevices VALUES (${phone}, ${device.deviceId})`;
    store.sql.run`DELETE FROM signIns WHERE id IN (SELECT id FROM (
      SELECT id, row_number() OVER (PARTITION BY isOwn ORDER BY id = ${id} DESC, usedAt DESC) AS place FROM (
        SELECT id, coalesce(device ->> 'deviceId' IN (SELECT device FROM provenDevices WHERE phone = ${phone}), 0) AS isOwn,
          max(signedInAt, coalesce((SELECT max(heldAt) FROM heldCopies WHERE phone = ${phone}
            AND heldCopies.device = coalesce(nullif(signIns.device ->> 'deviceId', ''), id)), 0)) AS usedAt
        FROM signIns WHERE phone = ${phone}))
      WHERE place > ${MOST_SIGN_INS_OF_EACH_KIND})`;
  });
  return makeToken(store, { id, phone });
}

export function signOut(store: Store, { id, phone }: Pick<SignIn, 'id' | 'phone'>): void {
  store.sql.run`DELETE FROM signIns WHERE id = ${id} AND phone = ${phone}`;
}

/**
 * Lists the learner's devices, without the `deviceId` of the others: whoever knows a `deviceId` could enter wrong codes
 * in that device's name until it's locked out.
 */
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
    ...(id !== current && { deviceId: undefined }),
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

/** The sign-in to which a token belongs. Throws if the token is forged or the device was signed out. */
export function readToken(store: Store, token: string): SignIn {
  const [head = '', body = '', signature = ''] = token.split('.');
  if (head !== tokenHead || !isSigned(store, `${head}.${body}`, signature)) throw signedOut();
  const content: unknown = JSON.parse(Buffer.from(body, 'base64url').toString());
  return findSignIn(store, isFields(content) ? String(content.signIn) : '');
}

/** Finds a device's sign-in. Sign-ins never expire, so that learners needn't sign in again. */
export function findSignIn(store: Store, id: string): SignIn {
  const found = store.sql.get`SELECT id, phone, coalesce(nullif(device ->> 'deviceId', ''), id) AS device
    FROM signIns WHERE id = ${id}` as SignIn | undefined;
  if (found) return found;
  throw store.sql.get`SELECT 1 FROM deletedSignIns WHERE id = ${id}` ? new AccountDeleted() : signedOut();
}

/**
 * Signs a text with a secret key. Upload addresses have a key of their own, so that nobody can use the signature of an
 * upload as a token.
 */
export function sign(store: Store, text: string, purpose?: 'upload'): string {
  const key = purpose ? createHmac('sha256', store.key).update(purpose).digest() : store.key;
  return createHmac('sha256', key).update(text).digest('base64url');
}

export function isSigned(store: Store, text: string, signature: string, purpose?: 'upload'): boolean {
  const expected = Buffer.from(sign(store, text, purpose));
  const given = Buffer.from(signature);
  return given.length === expected.length && timingSafeEqual(given, expected);
}

function base64url(content: Fields): string {
  return Buffer.from(JSON.stringify(content)).toString('base64url');
}
