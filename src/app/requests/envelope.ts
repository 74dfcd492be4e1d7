import { cbc } from '@noble/ciphers/aes.js';
import { utf8ToBytes } from '@noble/ciphers/utils.js';
import { env } from '@/app/config/env';
import { fromBase64, fromUtf8, toBase64 } from '@/app/values/bytes';
import { isRecord, type JsonRecord } from '@/app/values/values';
import { isMarkup, parseJson, postJson, type Reply, type RequestOptions } from './request';

const cipher = () => cbc(utf8ToBytes(env.ENVELOPE_AES_KEY), utf8ToBytes(env.ENVELOPE_AES_IV));

/** The cipher that the account, feedback, invite and device endpoints share with the app. */
export const AESUtil = {
  encrypt: (text: string): string => toBase64(cipher().encrypt(utf8ToBytes(text))),
  decrypt: (text: string): string => fromUtf8(cipher().decrypt(fromBase64(text))),
};

export type EnvelopeReply = {
  success?: unknown;
  code?: unknown;
  message?: string;
  msg?: string;
  data?: unknown;
  [field: string]: unknown;
};

/** POSTs a payload as an encrypted envelope: a JSON string that holds the Base64 ciphertext of the payload's JSON. */
export const postEnvelope = (address: string, payload: JsonRecord, options?: RequestOptions): Promise<Reply> =>
  postJson(address, AESUtil.encrypt(JSON.stringify(payload)), options);

/** The JSON value of a text, or the text itself. */
function readText(text: string): unknown {
  const value = parseJson(text);
  return value === undefined ? text : value;
}

/** A text may be encrypted, may hold JSON, or may be just a text. */
export function decodeAesPayload(value: unknown): unknown {
  if (typeof value !== 'string' || !value) return value;
  try {
    const plain = AESUtil.decrypt(value);
    return plain ? readText(plain) : value;
  } catch {
    return value; // a plain text: replies may come without encryption
  }
}

export function normalizeEncryptedResponse(reply: JsonRecord): EnvelopeReply {
  const data = decodeAesPayload(reply.data);
  const message = decodeAesPayload(reply.message);
  const messageText =
    typeof message === 'string'
      ? message
      : (isRecord(message) && message.message) || (reply.success || typeof data !== 'string' ? reply.message : data);
  return { ...reply, data, message: messageText as string | undefined };
}

/** JSON that broke off on its way. The rest may have said that the request was refused. */
const isCutJson = (text: string): boolean => /^\s*["{[]/.test(text) && parseJson(text) === undefined;

/** JSON that isn't the service's, such as that of a hotel's Wi-Fi that wants a sign-in. */
const isForeign = (reply: JsonRecord): boolean => {
  const fields = Object.keys(reply);
  return fields.length > 0 && !fields.some((field) => ['success', 'code', 'message', 'msg', 'data'].includes(field));
};

/**
 * A reply that may be encrypted as a whole or in parts. A page or a plain text doesn't come from the service, even
 * with the status 200.
 */
export function parseMaybeEncryptedJsonResponse(text: string): unknown {
  if (!text) return {};
  if (isMarkup(text) || isCutJson(text)) return { success: false };
  const body = readText(text);
  if (isRecord(body)) return isForeign(body) ? { ...body, success: false } : normalizeEncryptedResponse(body);
  const decoded = decodeAesPayload(body);
  if (typeof body === 'string' && decoded === body) return { success: false, message: body };
  const reply = typeof decoded === 'string' ? readText(decoded) : decoded;
  return typeof reply === 'string' ? { message: reply } : reply;
}

export function isBusinessResponseSuccess({ success, code }: EnvelopeReply): boolean {
  if (success !== undefined && success !== null && success !== '')
    return [true, 'true', 1, '1'].includes(success as never);
  return code === undefined || code === null || !String(code).trim() || [0, 200].includes(Number(code));
}
