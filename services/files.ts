import { randomBytes } from 'node:crypto';
import { isSigned, sign, type SignIn } from './accounts.ts';
import { notAllowed, Refusal } from './refusal.ts';
import type { Store } from './store.ts';

const MB = 1024 * 1024;

/** What may be uploaded under which name. */
const kinds = {
  json: {
    type: /^application\/json$/,
    limit: 32 * MB,
    tooLarge: '学习数据过大，无法上传',
    isBody: (body: Buffer) => body.length > 0,
    wrongBody: '上传的内容为空',
  },
  picture: {
    type: /^image\/(?!svg)[\w.+-]+$/, // A vector picture may carry scripts.
    limit: 5 * MB,
    tooLarge: '图片不能超过 5MB',
    isBody: isPicture,
    wrongBody: '图片无法识别，请换一张',
  },
};
const collectionKinds = 'mistakeBook|reviewBook|favoriteBook|masteredWord|courseProgress|learningTime';
/** Each name holds the phone number of the learner whose file it is. */
const names: [pattern: RegExp, kind: keyof typeof kinds][] = [
  [new RegExp(`^web/user/(?:${collectionKinds})/(\\d+)_\\d+\\.json$`), 'json'],
  [/^web\/user\/avatar\/temp_(\d+)_\d+\.jpg$/, 'picture'],
  [/^web\/user\/uploadsBook\/(\d+)_./s, 'picture'],
];
export const largestUpload = Math.max(...Object.values(kinds).map(({ limit }) => limit));

const ADDRESS_LIFE_MS = 10 * 60_000;

/** Stands whole and signed in the upload's address: whoever holds the address needs no other proof. */
interface Upload {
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
  body: string | Uint8Array;
}

const newSecret = () => randomBytes(24).toString('base64url');
const kindOf = (phone: string, name: string) => names.find(([pattern]) => pattern.exec(name)?.[1] === phone)?.[1];

/** Where the learner may upload this one file for the next minutes. Without its query it is where the file is served. */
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
  return `${origin}/files/${secret}?${new URLSearchParams({ ...query, signature: sign(store, signedText(upload)) })}`;
}

const signedText = ({ secret, phone, sender, name, type, until }: Upload) =>
  JSON.stringify([secret, phone, sender, name, type, until]);

export function receiveUpload(store: Store, upload: Upload, signature: string, type: string, body: Buffer): void {
  if (!isSigned(store, signedText(upload), signature)) throw notAllowed();
  const kind = kindOf(upload.phone, upload.name);
  if (!kind) throw notAllowed();
  if (Number(upload.until) < Date.now()) throw new Refusal('上传地址已过期，请重试', 403);
  if (!type.startsWith(upload.type)) throw new Refusal('文件类型与申请的不一致', 400);
  const { limit, tooLarge, isBody, wrongBody } = kinds[kind];
  if (body.length > limit) throw new Refusal(tooLarge, 413);
  if (!isBody(body)) throw new Refusal(wrongBody, 400);

  const earlier = readFile(store, upload.secret);
  // The answer to the first attempt may have been lost; other content needs an address of its own.
  if (earlier && !Buffer.from(earlier.body).equals(body)) throw new Refusal('该地址已上传过文件，请重试', 409);
  const savedAt = Number(upload.until) - ADDRESS_LIFE_MS;
  if (!earlier) saveFile(store, upload.phone, { ...upload, savedAt }, kind === 'json' ? body.toString() : body);
}

interface NewFile {
  name: string;
  type?: string;
  secret?: string;
  sender?: string;
  /** Of an upload: when the device asked for its address. */
  savedAt?: number;
}

export function saveFile(store: Store, phone: string, file: NewFile, body: string | Uint8Array): StoredFile {
  const { name, type = 'application/json', secret = newSecret(), sender = null, savedAt = Date.now() } = file;
  const { lastInsertRowid } = store.sql.run`INSERT INTO files (secret, phone, sender, name, type, savedAt, body)
    VALUES (${secret}, ${phone}, ${sender}, ${name}, ${type}, ${savedAt}, ${body})`;
  return { id: Number(lastInsertRowid), secret, type, body };
}

export function readFile(store: Store, secret: string): StoredFile | undefined {
  return store.sql.get`SELECT id, secret, type, body FROM files WHERE secret = ${secret}` as StoredFile | undefined;
}

export function findUpload(
  store: Store,
  { id, phone }: SignIn,
  name: string,
): (StoredFile & { savedAt: number }) | undefined {
  return store.sql.get`SELECT id, secret, type, body, savedAt FROM files
    WHERE phone = ${phone} AND name = ${name} AND sender = ${id} ORDER BY id DESC` as
    (StoredFile & { savedAt: number }) | undefined;
}

/** Told by the first bytes: a name and a type can say anything. */
function isPicture(body: Buffer): boolean {
  const begin = body.subarray(0, 12).toString('latin1');
  return /^(\xff\xd8\xff|\x89PNG|GIF8|RIFF....WEBP|....ftyp(hei|mif1|avif))/s.test(begin);
}
