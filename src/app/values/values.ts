import { CODE_LENGTH } from './smsCode.ts';

// Small questions about values that come from outside: stored, downloaded, typed.

export type JsonRecord = Record<string, unknown>;

/** A JSON object: neither null nor a list. */
export const isRecord = (value: unknown): value is JsonRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** The value when it is a record, else an empty one. */
export const asRecord = (value: unknown): JsonRecord => (isRecord(value) ? value : {});

export const asList = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

/** The trimmed text of a value; "" for nothing, false and 0 alike. */
export const toText = (value: unknown): string => (value ? String(value).trim() : '');

/** The first value whose trimmed text isn't empty, as that text. */
export function firstText(...values: unknown[]): string {
  for (const value of values) {
    const text = toText(value);
    if (text) return text;
  }
  return '';
}

/** A whole number of 0 or more; anything else counts as 0. */
export function toCount(value: unknown): number {
  const count = Math.floor(Number(value));
  return Number.isFinite(count) && count > 0 ? count : 0;
}

/**
 * Sorts ids, keys and ISO dates. (The first `localeCompare` of a page loads the rules of all languages: on a cheap phone
 * that holds the start up for 100 ms.)
 */
export const compareTexts = (one: string, other: string): number => (one === other ? 0 : one < other ? -1 : 1);

export const clamp = (value: number, least: number, most: number): number => Math.min(most, Math.max(least, value));

/** 0 to 100 for a share of 0 to 1: 100 only for all of it, 99.6 is 99. */
export const wholePercent = (share: number): number =>
  share >= 1 ? 100 : Math.min(99, Math.round(100 * Math.max(0, share)));

/** "<prefix>-<ms>-<up to 9 base-36 characters>"; favourites join with "_". */
export const createId = (prefix: string, joint: '-' | '_' = '-', now = Date.now(), random = Math.random()): string =>
  [prefix, now, random.toString(36).slice(2, 11)].join(joint);

/** From 0 to 2 ** 31, always the same for a text. */
export function getStableHash(text: string): number {
  let hash = 0;
  for (let place = 0; place < text.length; place += 1) hash = (Math.imul(31, hash) + text.charCodeAt(place)) | 0;
  return Math.abs(hash);
}

/** "café" is typed as "cafe" on most keyboards. */
export const withoutAccents = (text: string): string => text.normalize('NFD').replace(/\p{M}/gu, '');

/** The digits of what was typed or pasted: a Chinese keyboard may write them "１３８". */
export const digitsOf = (text: string): string => text.normalize('NFKC').replace(/\D/g, '');

export const phoneDigits = (phone: unknown): string => digitsOf(String(phone ?? ''));

/** The digits of a code that came by SMS, however they were typed or pasted. */
export const readCode = (text: string): string => digitsOf(text).slice(0, CODE_LENGTH);

/**
 * "138****5678": enough to know one's own number or to find a case in a log, too little to call somebody. Anything but a
 * mainland number stays as it is.
 */
export const maskPhone = <Phone>(phone: Phone): Phone | string =>
  typeof phone === 'string' ? phone.replace(/^(\d{3})\d{4}(\d{4})$/, '$1****$2') : phone;
