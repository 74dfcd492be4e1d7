/*
 * Encrypts what goes to the services and turns what comes back into plain fields. On the way out,
 * `envelopeTo` pairs a payload with an address and `postEnvelope` encrypts and sends it. On the
 * way back, `parseMaybeEncryptedJsonResponse` accepts a text in several forms, and
 * `isBusinessResponseSuccess` judges the resulting fields. Nothing is kept between calls.
 */
import { cbc } from '@noble/ciphers/aes.js';
import { utf8ToBytes } from '@noble/ciphers/utils.js';
import { configured, env } from '@/app/config/env';
import { fromBase64, fromUtf8, toBase64 } from '@/app/values/bytes';
import type { Envelopes, Payload } from '@/app/values/contract';
import { isRecord, type JsonRecord } from '@/app/values/values';
import { isMarkup, parseJson, postJson, type Reply, type RequestOptions } from './request';

/**
 * A cipher object of this library refuses a second `encrypt`, so each operation builds a new one.
 */
const cipher = () => cbc(utf8ToBytes(env.ENVELOPE_AES_KEY), utf8ToBytes(env.ENVELOPE_AES_IV));

/** Encrypts requests to the account, feedback, invite and device services, and decrypts their replies. */
export const AESUtil = {
  encrypt: (text: string): string => toBase64(cipher().encrypt(utf8ToBytes(text))),
  // Throws if the bytes are no whole number of blocks or the padding is wrong; `decodeAesPayload`
  // relies on that to recognise plain text.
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

/**
 * Keeps scheme, host and port but drops the function's own path and query. A base without a scheme
 * is kept whole, apart from slashes at its end, so `path` must start with a slash.
 */
function resolveAuthAddress(path: string): string {
  const base = env.AUTH_CLOUD_FUNCTION_URL;
  const origin = /^[a-z][a-z\d+.-]*:\/\/[^/?#]+/i.exec(base)?.[0];
  return (origin ?? base.replace(/\/+$/, '')) + path;
}

export type Envelope = { address: string; payload: JsonRecord };

/**
 * The name doubles as the path on the auth host when no address is configured for it.
 */
export function envelopeTo<Name extends keyof Envelopes>(name: Name, payload: Payload<Envelopes[Name]>): Envelope {
  return { address: configured(name) ?? resolveAuthAddress(name), payload };
}

/** Sends the payload encrypted, as a JSON string. */
export const postEnvelope = ({ address, payload }: Envelope, options?: RequestOptions): Promise<Reply> =>
  postJson(address, AESUtil.encrypt(JSON.stringify(payload)), options);

function parseIfJson(text: string): unknown {
  const value = parseJson(text);
  // Compares with `undefined` so that a valid JSON `null`, `0` or `false` stays a value.
  return value === undefined ? text : value;
}

/** The value can be encrypted, JSON or plain text. */
export function decodeAesPayload(value: unknown): unknown {
  if (typeof value !== 'string' || !value) return value;
  try {
    const plain = AESUtil.decrypt(value);
    return plain ? parseIfJson(plain) : value;
  } catch {
    return value; // a plain text: replies may come without encryption
  }
}

/**
 * Looks for the message in this order: decoded text, the `message` inside a decoded object, then,
 * for a failure, `data` if that is text. So `{ success: false, data: '过期' }` gets the message 过期,
 * but with `success: true` the message stays undefined.
 */
export function normalizeEncryptedResponse(reply: JsonRecord): EnvelopeReply {
  const data = decodeAesPayload(reply.data);
  const message = decodeAesPayload(reply.message);
  const messageText =
    typeof message === 'string'
      ? message
      : (isRecord(message) && message.message) || (reply.success || typeof data !== 'string' ? reply.message : data);
  return { ...reply, data, message: messageText as string | undefined };
}

/**
 * Recognises JSON that broke off, such as `{"success":false,"mess`, which would otherwise be shown
 * to the learner as a plain message.
 */
const isCutJson = (text: string): boolean => /^\s*["{[]/.test(text) && parseJson(text) === undefined;

/** JSON from elsewhere, for example from a hotel's Wi-Fi that wants a sign-in. */
const isForeign = (reply: JsonRecord): boolean => {
  const fields = Object.keys(reply);
  // One known field is enough to count as ours, and so is an empty object.
  return fields.length > 0 && !fields.some((field) => ['success', 'code', 'message', 'msg', 'data'].includes(field));
};

/** HTML and plain text count as failures, since our services never send them. */
export function parseMaybeEncryptedJsonResponse(text: string): unknown {
  // An empty body has neither `success` nor `code`, which `isBusinessResponseSuccess` takes as a
  // success.
  if (!text) return {};
  if (isMarkup(text) || isCutJson(text)) return { success: false };
  const body = parseIfJson(text);
  if (isRecord(body)) return isForeign(body) ? { ...body, success: false } : normalizeEncryptedResponse(body);
  const decoded = decodeAesPayload(body);
  // Getting the same string back means that nothing was decrypted, so the text is a plain one.
  if (typeof body === 'string' && decoded === body) return { success: false, message: body };
  // Decoding has already parsed JSON once; this second pass opens an object that was turned into a
  // JSON string before encryption.
  const reply = typeof decoded === 'string' ? parseIfJson(decoded) : decoded;
  return typeof reply === 'string' ? { message: reply } : reply;
}

export function isBusinessResponseSuccess({ success, code }: EnvelopeReply): boolean {
  if (success !== undefined && success !== null && success !== '')
    return [true, 'true', 1, '1'].includes(success as never);
  // `Number` lets '200' pass like 200. The blank check comes first and treats ' ' as a missing
  // code.
  return code === undefined || code === null || !String(code).trim() || [0, 200].includes(Number(code));
}
