import { isUtf8 } from 'node:buffer';
import { randomBytes } from 'node:crypto';
import { promisify } from 'node:util';
import { gzip } from 'node:zlib';
import { LARGEST_PICTURE_MB, LONGEST_PICTURE_SIDE } from '../src/app/values/pictureSize.ts';
import { isSigned, sign, type SignIn } from './accounts.ts';
import { count } from './limits.ts';
import { checkPacked, isPacked, TOO_LARGE, UNREADABLE } from './packing.ts';
import { REMADE_TYPE, type Remaker } from './photos/remaker.ts';
import { openQueues } from './queues.ts';
import { notAllowed, Refusal } from './refusal.ts';
import type { Store } from './store.ts';
import type { Fields } from './values.ts';

const MB = 1024 * 1024;

/** A collection as it's sent, packed. To raise this, also raise nginx's `client_max_body_size` (services/README.md). */
export const LARGEST_UPLOAD_BYTES = 16 * MB;

const picture = {
  type: /^image\/(jpe?g|png|gif|webp|hei[cf]|avif)$/i,
  limit: LARGEST_PICTURE_MB * MB,
  tooLarge: `图片不能超过 ${LARGEST_PICTURE_MB}MB`,
};

export const LONGEST_AVATAR_SIDE = 512;

const kinds = {
  json: { type: /^application\/json$/, limit: LARGEST_UPLOAD_BYTES, tooLarge: TOO_LARGE, longestSide: undefined },
  avatar: { ...picture, longestSide: LONGEST_AVATAR_SIDE },
  bookPhoto: { ...picture, longestSide: LONGEST_PICTURE_SIDE },
};
const collectionKinds = 'mistakeBook|reviewBook|favoriteBook|masteredWord|courseProgress|learningTime';
/** The name contains the learner's phone number, so nobody can overwrite another's files. */
const uploadNames: [pattern: RegExp, kind: keyof typeof kinds][] = [
  [new RegExp(`^web/user/(?:${collectionKinds})/(\\d+)_\\d+\\.json$`), 'json'],
  [/^web\/user\/avatar\/temp_(\d+)_\d+\.jpg$/, 'avatar'],
  [/^web\/user\/uploadsBook\/(\d+)_./s, 'bookPhoto'],
];

export const ADDRESS_LIFE_MS = 10 * 60_000;

/** The fields of a signed URL: whoever has the URL may upload the file. */
export interface Upload {
  secret: string;
  phone: string;
  sender: string;
  name: string;
  type: string;
  until: string;
}

export interface StoredFile {
  id: number;
  secret: string;
  type: string;
  body: Uint8Array;
}

const newSecret = () => randomBytes(24).toString('base64url');
const kindOf = (phone: string, name: string) => uploadNames.find(([pattern]) => pattern.exec(name)?.[1] === phone)?.[1];

export const fileAddress = (secret: string, origin: string): string => `${origin}/files/${secret}`;

/** Without its query string, the URL downloads the file. */
export function uploadAddress(store: Store, { id, phone }: SignIn, name: string, type: string, origin: string): string {
  const kind = kindOf(phone, name);
  if (!kind) throw notAllowed();
  if (!kinds[kind].type.test(type)) throw new Refusal('不支持这种文件类型');
  const upload: Upload = {
    secret: newSecret(),
    phone,
    sender: id,
    name,
    type,
    until: String(Date.now() + ADDRESS_LIFE_MS),
  };
  const { secret, ...query } = upload;
  return `${fileAddress(secret, origin)}?${new URLSearchParams({ ...query, signature: sign(store, signedText(upload), 'upload') })}`;
}

const signedText = ({ secret, phone, sender, name, type, until }: Upload) =>
  JSON.stringify([secret, phone, sender, name, type, until]);

/** Refuses forbidden uploads before their body is read. */
export function checkUpload(store: Store, upload: Upload, signature: string, type: string, size: number): void {
  if (!isSigned(store, signedText(upload), signature, 'upload')) throw notAllowed();
  const kind = kindOf(upload.phone, upload.name);
  if (!kind) throw notAllowed();
  requireSignedIn(store, upload);
  if (Number(upload.until) < Date.now()) throw new Refusal('上传地址已过期，请重试', 403);
  if (!type.startsWith(upload.type)) throw new Refusal('文件类型与申请的不一致', 400);
  if (size > kinds[kind].limit) throw new Refusal(kinds[kind].tooLarge, 413);
}

/** The device can have signed out since it got the signed URL. */
function requireSignedIn({ sql }: Store, { sender, phone }: Upload): void {
  if (!sql.get`SELECT 1 FROM signIns WHERE id = ${sender} AND phone = ${phone}`) throw notAllowed();
}

/** One at a time of each learner, since a few bytes can hold gigabytes. */
const inTurn = openQueues();

async function packText(sent: Buffer, isGzip: boolean, phone: string): Promise<Buffer> {
  if (isGzip) await inTurn(phone, () => checkPacked(sent));
  else if (!sent.length || !isUtf8(sent)) throw new Refusal(UNREADABLE, 400);
  return isGzip ? sent : promisify(gzip)(sent);
}

export async function receiveUpload(
  store: Store,
  upload: Upload,
  sent: Buffer,
  isGzip: boolean,
  { remake }: Remaker,
): Promise<void> {
  const { phone, secret, name, until } = upload;
  const { limit, tooLarge, longestSide } = kinds[kindOf(phone, name)!];
  if (sent.length > limit) throw new Refusal(tooLarge, 413);
  if (longestSide) count(store, 'picture', { phone, device: '', network: '' });
  const body = longestSide ? await remake(sent, longestSide, phone) : await packText(sent, isGzip, phone);
  if (!body) throw new Refusal('图片无法识别，或者像素太多，请换一张', 400);
  requireSignedIn(store, upload);

  const earlier = readFile(store, secret);
  // Idempotent: after a lost reply, the app sends the same content again.
  if (earlier && Buffer.compare(earlier.body, body)) throw new Refusal('该地址已上传过文件，请重试', 409);
  const type = longestSide ? REMADE_TYPE : 'application/json';
  if (!earlier) saveFile(store, phone, { ...upload, type, savedAt: Number(until) - ADDRESS_LIFE_MS }, body);
}

/** Enough for many devices, each with its own copy of the learner's data: 0.6 MB after two years, packed. */
export const MOST_BYTES_OF_LEARNER = 300 * MB;
/** Smaller files count as this size towards the learner's limit, so that nobody can store countless tiny files. */
export const LEAST_BYTES_OF_FILE = 50_000;
/** Unused copies of learning data are kept this long, since a device can still be uploading or downloading them. */
export const UNUSED_COPY_HOURS = 1;
const NO_ROOM = `你的云端空间已满，请 ${UNUSED_COPY_HOURS} 小时后重试；如仍无法保存，请联系客服。数据仍在设备上`;
const TOO_MANY_PICTURES = '你上传的图片太多，无法再保存，请联系客服';

/** Each device's last synced copy is kept for merging, for up to this many devices of a learner. */
const MOST_KNOWN_DEVICES = 10;
const DAY_MS = 86_400_000;

/** Forgets a learner's oldest devices, first those that were used on a single day, such as browsers at school. */
export function forgetOldDevices({ sql }: Store, phone: string): void {
  sql.run`DELETE FROM lastSyncs WHERE rowid IN (SELECT row FROM (
    SELECT row, cameBack, row_number() OVER (PARTITION BY collection ORDER BY syncedAt DESC) AS place,
      row_number() OVER (PARTITION BY collection, cameBack ORDER BY syncedAt DESC) AS placeOfKind
    FROM (SELECT rowid AS row, collection, syncedAt, coalesce(version - (earlierVersions ->> 0) > ${DAY_MS}, 0) AS cameBack
      FROM lastSyncs WHERE phone = ${phone}))
    WHERE place > ${MOST_KNOWN_DEVICES} AND (NOT cameBack OR placeOfKind > ${MOST_KNOWN_DEVICES}))`;
}

/** Refuses what exceeds the learner's limit. Pictures have their own, so that learning data can still be saved. */
function makeRoom(store: Store, phone: string, type: string, size: number): void {
  const { sql } = store;
  const isCopy = type === 'application/json' ? 1 : 0;
  const hasRoom = () => {
    const { used } = sql.get`SELECT total(max(octet_length(body), ${LEAST_BYTES_OF_FILE})) AS used
      FROM files WHERE phone = ${phone} AND (type = 'application/json') = ${isCopy}` as Fields;
    return Number(used) + size <= MOST_BYTES_OF_LEARNER;
  };
  if (hasRoom()) return;
  if (!isCopy) throw new Refusal(TOO_MANY_PICTURES, 413);
  sql.run`DELETE FROM files WHERE phone = ${phone} AND type = 'application/json' AND savedAt < ${Date.now() - 60_000}
    AND NOT EXISTS (SELECT 1 FROM cloudCopies WHERE file = files.id)
    AND NOT EXISTS (SELECT 1 FROM lastSyncs WHERE file = files.id)`;
  if (!hasRoom()) throw new Refusal(NO_ROOM, 413);
}

interface NewFile {
  name: string;
  type?: string;
  secret?: string;
  sender?: string;
  /** For an upload: the time when the device asked for its URL, so that a late upload can't replace newer data. */
  savedAt?: number;
}

export function saveFile(
  store: Store,
  phone: string,
  file: NewFile,
  body: string | Uint8Array,
): Pick<StoredFile, 'id' | 'secret'> {
  const { name, type = 'application/json', secret = newSecret(), sender = null, savedAt = Date.now() } = file;
  makeRoom(store, phone, type, Buffer.byteLength(body));
  const isText = type === 'application/json' && (typeof body === 'string' || !isPacked(body));
  const { lastInsertRowid } = store.sql.run`INSERT INTO files (secret, phone, sender, name, type, savedAt, body)
    VALUES (${secret}, ${phone}, ${sender}, ${name}, ${type}, ${savedAt},
      iif(${isText ? 1 : 0}, CAST(${body} AS TEXT), ${body}))`;
  return { id: Number(lastInsertRowid), secret };
}

export function readFile(store: Store, secret: string): StoredFile | undefined {
  return store.sql.get`SELECT id, secret, type, CAST(body AS BLOB) AS body FROM files WHERE secret = ${secret}` as
    StoredFile | undefined;
}

export function findUpload(
  store: Store,
  { id, phone }: SignIn,
  name: string,
): { id: number; secret: string; savedAt: number } | undefined {
  return store.sql.get`SELECT id, secret, savedAt FROM files
    WHERE phone = ${phone} AND name = ${name} AND sender = ${id} ORDER BY id DESC` as
    { id: number; secret: string; savedAt: number } | undefined;
}
