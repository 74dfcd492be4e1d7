import { createHmac, randomBytes, randomUUID, timingSafeEqual } from 'node:crypto';
import { existsSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import type { Account, SignedInDevice } from '../src/app/values/contract.ts';
import { NEW_PASSWORD_REFUSED, PASSWORD_RULE } from '../src/app/values/newPassword.ts';
import { unnamed } from '../src/app/values/phoneNumber.ts';
import { pathOf } from './config.ts';
import { giveToFolderOwner } from './folderOwner.ts';
import { type Claimant, count, forgetPasswordTries } from './limits.ts';
import { hashPassword, isPassword } from './passwords/passwords.ts';
import { AccountDeleted, type Log, Refusal, signedOut } from './refusal.ts';
import { keepLastUse, LOST_REPLY_MS, useCode } from './smsCodes.ts';
import type { Store } from './store.ts';
import { isFields, parseJson, type Fields } from './values.ts';

export interface SignIn {
  id: string;
  phone: string;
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

export function learnerOf(store: Store, phone: string): Learner | undefined {
  return store.sql.get`SELECT * FROM learners WHERE phone = ${phone}` as Learner | undefined;
}

export function findOrCreateLearner(store: Store, phone: string): Learner {
  // Not random: a learner who is missing in a restored backup gets the same id again.
  // Signed with a secret key, since other learners see the id: a plain hash would reveal the phone number.
  const id = sign(store, `account ${deletedIdsOf(store, phone).length + 1} of ${phone}`);
  store.sql.run`INSERT OR IGNORE INTO learners (phone, id, inviteCode, createdAt)
    VALUES (${phone}, ${id}, ${randomBytes(4).toString('hex').toUpperCase()}, ${new Date().toISOString()})`;
  return learnerOf(store, phone)!;
}

export function setRoles(store: Store, phone: string, roles: string): void {
  const { changes } = store.sql.run`UPDATE learners SET roles = ${roles} WHERE phone = ${phone}`;
  if (!changes) throw new Refusal('该手机号还没有注册');
}

/** Idempotent: if the reply was lost, the app sends the same code again. */
export function deleteAccount(store: Store, caller: () => Claimant, phone: string, code: string): void {
  const { sql } = store;
  sql.run`DELETE FROM deletions WHERE expiresAt <= ${Date.now()}`;
  if (!learnerOf(store, phone) && sql.get`SELECT 1 FROM deletions WHERE phone = ${phone} AND code = ${code}`) return;
  const signedIn = caller();
  const own = signedIn.phone;
  useCode(store, signedIn, 'deleteAccount', code);
  store.transaction(() => {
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
  // Every table with a learner's data needs ON DELETE CASCADE, or the data would outlive the account.
  sql.run`DELETE FROM learners WHERE phone = ${phone}`;
  sql.run`DELETE FROM codes WHERE phone = ${phone}`;
}

/** `phone` is an HMAC of the phone number, not the number itself. */
export type DeletedAccount = { id: string; phone: string };

const deletedAccounts = ({ sql }: Store) => sql.all`SELECT id, phone FROM deletedAccounts` as DeletedAccount[];

function keepDeletedAccounts(store: Store): void {
  const { deletedAccountsFile: file } = store;
  const accounts = deletedAccounts(store);
  if (!file || !accounts.length) return;
  try {
    writeFileSync(`${file}.new`, JSON.stringify(accounts), { mode: 0o600, flush: true });
    giveToFolderOwner(`${file}.new`);
    renameSync(`${file}.new`, file);
  } catch {
    // If the disk is full, the next start writes the list of deleted accounts.
  }
}

/** Deletes accounts that a restored backup has brought back, so that a phone number's next owner doesn't get them. */
export function deleteRestoredAccounts(store: Store, log: Log): void {
  const { deletedAccountsFile: file } = store;
  if (file && existsSync(file)) {
    const text = readFileSync(file, 'utf8');
    const listed = parseJson(text);
    // Reads entry by entry, because a damaged file can end in the middle.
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

export function deleteAgain(store: Store, accounts: readonly DeletedAccount[]): void {
  const known = new Set(deletedAccounts(store).map(({ id }) => id));
  store.transaction(() => {
    for (const { id, phone } of accounts.filter((account) => !known.has(account.id))) {
      const learner = store.sql.get`SELECT phone FROM learners WHERE id = ${id}` as { phone: string } | undefined;
      if (learner) removeLearner(store, learner.phone);
      else store.sql.run`INSERT OR IGNORE INTO deletedAccounts VALUES (${id}, ${phone})`;
    }
  });
}

/** A learner's account, with the field names that the app expects. */
export function cloudUser(learner: Learner, origin: string): Account {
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
    // The app only needs to know whether there is a password.
    ferrolin_password: learner.password ? 'set' : '',
  };
}

/** Former accounts of a phone number: the app deletes their data from the device. */
export const deletedIdsOf = (store: Store, phone: string): string[] =>
  store.sql.all`SELECT id FROM deletedAccounts WHERE phone = ${sign(store, phone)}`.map(({ id }) => String(id));

export function pictureAddress(secret: string | null, origin: string): string {
  return origin + (secret ? `/files/${secret}` : `${pathOf('mediaBaseUrl')}/web/user/avatar/user_0.png`);
}

// ---- Passwords

function checkNewPassword(password: string, confirmation: string): void {
  if (!PASSWORD_RULE.test(password)) throw new Refusal(NEW_PASSWORD_REFUSED);
  if (password !== confirmation) throw new Refusal('两次输入的密码不一致');
}

/** Also ends all other sessions: somebody else may know the old password. */
export async function setPassword(
  store: Store,
  claimant: Claimant,
  { code, password, confirmPassword }: { code: string; password: string; confirmPassword: string },
  ownSession = '',
): Promise<void> {
  checkNewPassword(password, confirmPassword);
  const { phone } = claimant;
  if (useCode(store, claimant, 'sms', code, { use: 'passwordSetWith', proof: code }) === 'again')
    return checkPassword(store, claimant, password, '验证码已使用，请重新获取');
  const hashed = await hashPassword(password, claimant.network);
  store.transaction(() => {
    store.sql.run`UPDATE learners SET password = ${hashed} WHERE phone = ${phone}`;
    store.sql.run`DELETE FROM signIns WHERE phone = ${phone} AND id != ${ownSession}`;
    store.sql.run`DELETE FROM codes WHERE phone = ${phone}`; // whoever has just signed in with a code could use it again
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
  // Race condition: the learner can set a new password while the old one is being checked.
  if (!stored || !(await isPassword(password, stored, claimant.network)) || present() !== stored)
    throw new Refusal(refusal);
  wasRight();
}

// ---- Signed-in devices

export type Device = { deviceId?: string } & Fields;

/**
 * A learner can stay signed in on this many devices where they entered an SMS code, and on as many where they only
 * entered the password.
 */
export const MOST_SIGN_INS_OF_EACH_KIND = 50;

export function signIn(store: Store, phone: string, proof: 'code' | 'password', device: Device): string {
  const id = randomUUID();
  store.transaction(() => {
    if (device.deviceId) {
      store.sql.run`DELETE FROM signIns WHERE phone = ${phone} AND device ->> 'deviceId' = ${device.deviceId}`;
    }
    store.sql.run`INSERT INTO signIns VALUES (${id}, ${phone}, ${JSON.stringify(device)}, ${Date.now()})`;
    if (proof === 'code' && device.deviceId)
      store.sql.run`INSERT OR IGNORE INTO provenDevices VALUES (${phone}, ${device.deviceId})`;
    store.sql.run`DELETE FROM signIns WHERE id IN (SELECT id FROM (
      SELECT id, row_number() OVER (PARTITION BY isOwn ORDER BY id = ${id} DESC, usedAt DESC) AS place FROM (
        SELECT id, coalesce(device ->> 'deviceId' IN (SELECT device FROM provenDevices WHERE phone = ${phone}), 0) AS isOwn,
          max(signedInAt, coalesce((SELECT max(syncedAt) FROM lastSyncs WHERE phone = ${phone}
            AND lastSyncs.device = coalesce(nullif(signIns.device ->> 'deviceId', ''), id)), 0)) AS usedAt
        FROM signIns WHERE phone = ${phone}))
      WHERE place > ${MOST_SIGN_INS_OF_EACH_KIND})`;
  });
  return makeToken(store, { id, phone });
}

export function signOut(store: Store, { id, phone }: Pick<SignIn, 'id' | 'phone'>): void {
  store.sql.run`DELETE FROM signIns WHERE id = ${id} AND phone = ${phone}`;
}

export function devicesOf(store: Store, { id: current, phone }: SignIn): SignedInDevice[] {
  const rows = store.sql
    .all`SELECT id, device, signedInAt FROM signIns WHERE phone = ${phone} ORDER BY signedInAt DESC` as unknown as {
    id: string;
    device: string;
    signedInAt: number;
  }[];
  return rows.map(({ id, device, signedInAt }) => ({
    _id: id,
    ...(JSON.parse(device) as Fields),
    // Hides other devices' ids, since a thief could send one with wrong SMS codes until that device is locked out.
    ...(id !== current && { deviceId: undefined }),
    loginTime: signedInAt,
    isCurrent: id === current,
  }));
}

// ---- JSON web tokens (JWT)

const tokenHead = base64url({ alg: 'HS256', typ: 'JWT' });

function makeToken(store: Store, { id, phone }: Pick<SignIn, 'id' | 'phone'>): string {
  const content = `${tokenHead}.${base64url({ userId: userIdOf(phone), phone, signIn: id, iat: Math.floor(Date.now() / 1000) })}`;
  return `${content}.${sign(store, content)}`;
}

export function readToken(store: Store, token: string): SignIn {
  const [head = '', body = '', signature = ''] = token.split('.');
  if (head !== tokenHead || !isSigned(store, `${head}.${body}`, signature)) throw signedOut();
  const content: unknown = JSON.parse(Buffer.from(body, 'base64url').toString());
  return findSignIn(store, isFields(content) ? String(content.signIn) : '');
}

/** Sign-ins never expire. */
export function findSignIn(store: Store, id: string): SignIn {
  const found = store.sql.get`SELECT id, phone, coalesce(nullif(device ->> 'deviceId', ''), id) AS device
    FROM signIns WHERE id = ${id}` as SignIn | undefined;
  if (found) return found;
  throw store.sql.get`SELECT 1 FROM deletedSignIns WHERE id = ${id}` ? new AccountDeleted() : signedOut();
}

/** Uploads have a key of their own: otherwise an upload's signature could serve as a token. */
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
