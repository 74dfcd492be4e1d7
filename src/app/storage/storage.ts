/*
 * Turns stored texts into values and values into texts, and answers a failure with a fallback or
 * `false`. A read yields a `Stored` state, which `valueOf` maps to the value, to the fallback or
 * to a throw that `answered` catches. `get` also looks under a key's former name and moves what it
 * finds there, while `multiGet` reads only the given keys. Writes make their texts first and then
 * hand them over in one call.
 */
import { STORAGE_KEYS } from '@/app/config/constants';
import {
  isProtected,
  readAllStored,
  readStored,
  removeAllTexts,
  removeTexts,
  type Stored,
  storedKeys,
  toStoredText,
  writeTexts,
} from './storedValue';

/** The older keys of the sign-in data. */
export const FORMER_KEYS: Readonly<Record<string, string>> = {
  [STORAGE_KEYS.TOKEN]: 'auth_token',
  [STORAGE_KEYS.REFRESH_TOKEN]: 'refresh_token',
  [STORAGE_KEYS.USER_INFO]: 'user_info',
};

/** Returns `fallback` if the operation fails, and logs the error. */
export async function answered<Result, Fallback>(
  tag: string,
  operation: () => Promise<Result>,
  fallback: Fallback,
): Promise<Result | Fallback> {
  try {
    // Without `await`, a rejected promise would leave the `try` block uncaught.
    return await operation();
  } catch (error) {
    console.error(`${tag} error:`, error);
    return fallback;
  }
}

export const succeeds = (tag: string, operation: () => Promise<void>): Promise<boolean> =>
  answered(tag, () => operation().then(() => true), false);

function valueOf(key: string, stored: Stored, otherwise: unknown): unknown {
  if (stored.state === 'value') return stored.value;
  if (stored.state === 'absent') return otherwise;
  // A protected text that isn't JSON counts as absent. A failed decryption or a failed read still
  // throws, so the error gets logged.
  if (stored.state === 'damaged' && stored.cause === 'json' && isProtected(key)) return otherwise;
  throw stored.error;
}

async function takeFormerValue(key: string, fallback: unknown): Promise<unknown> {
  const formerKey = FORMER_KEYS[key];
  if (!formerKey) return fallback;
  const value = valueOf(formerKey, await readStored(formerKey), undefined);
  // JSON has no `undefined`, so this means that nothing usable was found. A stored null goes on
  // and is moved.
  if (value === undefined) return fallback;
  // The former text goes only after the new one is written, so a failed write leaves it for the
  // next read.
  if (await storage.set(key, value)) await removeTexts([formerKey]);
  return value ?? fallback;
}

async function getValue(key: string, fallback: unknown): Promise<unknown> {
  const stored = await readStored(key);
  return stored.state === 'absent' ? takeFormerValue(key, fallback) : valueOf(key, stored, fallback);
}

/** A value removed only under its present key would be read again from its former key. */
const withFormerKeys = (keys: readonly string[]): string[] =>
  keys.flatMap((key) => (FORMER_KEYS[key] ? [key, FORMER_KEYS[key]] : [key]));

/** Stores JSON values by key. No operation throws an error. */
export const storage = {
  // `undefined` has no JSON text: `toStoredText` throws before anything is written, and the result
  // is `false`.
  set: (key: string, value: unknown): Promise<boolean> =>
    succeeds('[Storage] Set', async () => writeTexts([[key, toStoredText(key, value)]])),

  get: ((key: string, fallback: unknown = null) =>
    answered('[Storage] Get', () => getValue(key, fallback), fallback)) as {
    <Value = unknown>(key: string): Promise<Value | null>;
    <Value>(key: string, fallback: Value): Promise<Value>;
  },

  remove: (key: string): Promise<boolean> => succeeds('[Storage] Remove', () => removeTexts(withFormerKeys([key]))),

  // All texts exist before the single write, so [['a', 1], ['b', undefined]] stores neither value.
  multiSet: (pairs: readonly (readonly [string, unknown])[]): Promise<boolean> =>
    succeeds('[Storage] MultiSet', async () =>
      writeTexts(pairs.map(([key, value]) => [key, toStoredText(key, value)])),
    ),

  // A missing key gives null, but one entry that makes `valueOf` throw turns the whole answer into
  // {}.
  multiGet: (keys: readonly string[]): Promise<Record<string, unknown>> =>
    answered(
      '[Storage] MultiGet',
      async () => {
        const found = await readAllStored(keys);
        return Object.fromEntries(
          found.map((stored, index) => {
            const key = keys[index] ?? '';
            // An unprotected text such as hello, which isn't JSON, is returned as it stands. `get`
            // would give its fallback.
            const isPlainText = stored.state === 'damaged' && stored.cause === 'json' && !isProtected(key);
            return [key, isPlainText ? stored.text : valueOf(key, stored, null)];
          }),
        );
      },
      {},
    ),

  multiRemove: (keys: readonly string[]): Promise<boolean> =>
    succeeds('[Storage] MultiRemove', () => removeTexts(withFormerKeys(keys))),

  getAllKeys: (): Promise<string[]> => answered('[Storage] GetAllKeys', storedKeys, []),

  clear: (): Promise<boolean> => succeeds('[Storage] Clear', removeAllTexts),
};
