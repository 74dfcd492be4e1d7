import { keyValueStore } from '@/platform/keyValueStore';
import { STORAGE_KEYS } from '@/app/config/constants';
import { encryptText, smartDecrypt } from './encryption';

/**
 * What stands under a key. "Absent" and "unreadable" are two answers:
 * - `damaged`: there is a text, but it can't be understood; it is set aside before anything replaces it;
 * - `failed`: the device gave no answer; nothing may be written on the strength of it.
 */
export type Stored =
  | { state: 'value'; value: unknown }
  | { state: 'absent' }
  | { state: 'damaged'; error: unknown; cause: 'cipher' | 'json' }
  | { state: 'failed'; error: unknown };

export const SET_ASIDE_PREFIX = '@set_aside_';

const PROTECTED_KEYS = new Set<string>([STORAGE_KEYS.TOKEN, STORAGE_KEYS.REFRESH_TOKEN]);

export const isProtected = (key: string) => PROTECTED_KEYS.has(key) || key.startsWith('@learning_daily_time_');

/** Keys whose present text was seen to be readable, absent or already set aside. */
const safeToReplace = new Set<string>();

export async function toStoredText(key: string, value: unknown): Promise<string> {
  const text = JSON.stringify(value);
  if (text === undefined) throw new TypeError(`nothing to store under ${key}`);
  return isProtected(key) ? encryptText(text) : text;
}

export async function readStored(key: string): Promise<Stored> {
  let text: string | null;
  try {
    text = await keyValueStore.get(key);
  } catch (error) {
    return { state: 'failed', error };
  }
  const stored = await parseStored(key, text);
  if (stored.state === 'damaged') safeToReplace.delete(key);
  else safeToReplace.add(key);
  return stored;
}

export async function parseStored(key: string, text: string | null): Promise<Stored> {
  if (text === null) return { state: 'absent' };
  let plain = text;
  try {
    if (isProtected(key)) plain = await smartDecrypt(text);
  } catch (error) {
    return { state: 'damaged', error, cause: 'cipher' };
  }
  try {
    return { state: 'value', value: JSON.parse(plain) };
  } catch (error) {
    return { state: 'damaged', error, cause: 'json' };
  }
}

/** Writes texts in one batch; a damaged text that one of them replaces is set aside in the same batch. */
export async function writeTexts(pairs: readonly (readonly [string, string])[]): Promise<void> {
  const setAside: [string, string][] = [];
  for (const [key] of pairs) {
    if (safeToReplace.has(key)) continue;
    const present = await keyValueStore.get(key);
    const { state } = await parseStored(key, present);
    if (state === 'damaged') setAside.push([`${SET_ASIDE_PREFIX}${key}_${Date.now()}`, present ?? '']);
  }
  const [only] = pairs;
  if (pairs.length === 1 && only && !setAside.length) await keyValueStore.set(...only);
  else await keyValueStore.setMany([...setAside, ...pairs]);
  for (const [key] of pairs) safeToReplace.add(key);
}

/** After the whole store was emptied by somebody else, nothing is known of it. */
export const forgetStored = () => safeToReplace.clear();
