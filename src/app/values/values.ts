import { CODE_LENGTH } from './smsCode.ts';

// For values of any type, which were stored, downloaded or entered.

export type JsonRecord = Record<string, unknown>;

/** Whether the value is an object, but neither null nor a list. */
export const isRecord = (value: unknown): value is JsonRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

export const asRecord = (value: unknown): JsonRecord => (isRecord(value) ? value : {});

export const asList: {
  <Item>(value: readonly Item[] | undefined): Item[];
  (value: unknown): unknown[];
} = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

/** Returns "" for null, undefined, false and 0. */
export const toText = (value: unknown): string => (value ? String(value).trim() : '');

/** The first value whose trimmed text isn't empty, as that text. */
export function firstNonEmpty(...values: unknown[]): string {
  for (const value of values) {
    const text = toText(value);
    if (text) return text;
  }
  return '';
}

/** Anything but a whole number of 0 or more counts as 0. */
export function toCount(value: unknown): number {
  const count = Math.floor(Number(value));
  return Number.isFinite(count) && count > 0 ? count : 0;
}

/** `localeCompare` would delay the start by 100 ms on a cheap phone. */
export const compareTexts = (one: string, other: string): number => (one === other ? 0 : one < other ? -1 : 1);

export const clamp = (value: number, least: number, most: number): number => Math.min(most, Math.max(least, value));

/** Only a complete share gives 100: 99.6 % becomes 99. */
export const wholePercent = (share: number): number =>
  share >= 1 ? 100 : Math.min(99, Math.round(100 * Math.max(0, share)));

/** Ids of favourites have "_" instead of "-". */
export const createId = (prefix: string, joint: '-' | '_' = '-', now = Date.now(), random = Math.random()): string =>
  [prefix, now, random.toString(36).slice(2, 11)].join(joint);

/** The same text always gives the same number. */
export function getStableHash(text: string): number {
  let hash = 0;
  for (let place = 0; place < text.length; place += 1) hash = (Math.imul(31, hash) + text.charCodeAt(place)) | 0;
  return Math.abs(hash);
}

/** Most keyboards can type "café" only as "cafe". */
export const withoutAccents = (text: string): string => text.normalize('NFD').replace(/\p{M}/gu, '');

/** Chinese keyboards can write digits in full width: "１３８". */
export const digitsOf = (text: string): string => text.normalize('NFKC').replace(/\D/g, '');

export const normalizePhoneNumber = (phone: unknown): string => digitsOf(String(phone ?? ''));

export const readCode = (text: string): string => digitsOf(text).slice(0, CODE_LENGTH);

/** Learners recognise "138****5678" as their own number, but nobody can call it. */
export const maskPhone = <Phone>(phone: Phone): Phone | string =>
  typeof phone === 'string' ? phone.replace(/^(\d{3})\d{4}(\d{4})$/, '$1****$2') : phone;
