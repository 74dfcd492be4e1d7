import { keyValueStore } from '@/platform/keyValueStore';
import { STORAGE_KEYS } from '@/app/config/constants';
import { forgetStored, isProtected, parseStored, readStored, toStoredText, writeTexts } from './storedValue';

/** Where a value may still stand that was written before its key got its present name. */
export const FORMER_KEYS: Readonly<Record<string, string>> = {
  [STORAGE_KEYS.TOKEN]: 'auth_token',
  [STORAGE_KEYS.REFRESH_TOKEN]: 'refresh_token',
  [STORAGE_KEYS.USER_INFO]: 'user_info',
};

/** Runs an operation of the layer: a failure is logged with its tag and answered by `fallback`. */
export async function answered<Result, Fallback>(
  tag: string,
  operation: () => Promise<Result>,
  fallback: Fallback,
): Promise<Result | Fallback> {
  try {
    return await operation();
  } catch (error) {
    console.error(`${tag} error:`, error);
    return fallback;
  }
}

async function moveFormerValue<Value>(key: string, fallback: Value | null): Promise<Value | null> {
  const formerKey = FORMER_KEYS[key];
  const text = formerKey ? await keyValueStore.get(formerKey) : null;
  if (!formerKey || text === null) return fallback;
  const value = JSON.parse(text) as Value | null;
  if (await storage.set(key, value)) await keyValueStore.removeMany([formerKey]);
  return value ?? fallback;
}

async function getValue<Value>(key: string, fallback: Value | null): Promise<Value | null> {
  const stored = await readStored(key);
  switch (stored.state) {
    case 'value':
      return stored.value as Value | null;
    case 'absent':
      return moveFormerValue(key, fallback);
    case 'damaged':
      if (stored.cause === 'json' && isProtected(key)) return fallback;
      throw stored.error;
    case 'failed':
      throw stored.error;
  }
}

/** JSON values by key. No operation throws: a failure is logged and answered by the default, false or nothing. */
export const storage = {
  set: (key: string, value: unknown): Promise<boolean> =>
    answered(
      '[Storage] Set',
      async () => {
        await writeTexts([[key, await toStoredText(key, value)]]);
        return true;
      },
      false,
    ),

  get: (async (key: string, fallback: unknown = null) =>
    answered('[Storage] Get', () => getValue(key, fallback), fallback)) as {
    <Value = unknown>(key: string): Promise<Value | null>;
    <Value>(key: string, fallback: Value): Promise<Value>;
  },

  remove: (key: string): Promise<boolean> =>
    answered(
      '[Storage] Remove',
      async () => {
        await keyValueStore.removeMany([key]);
        return true;
      },
      false,
    ),

  multiSet: (pairs: readonly (readonly [string, unknown])[]): Promise<boolean> =>
    answered(
      '[Storage] MultiSet',
      async () => {
        await writeTexts(
          await Promise.all(pairs.map(async ([key, value]) => [key, await toStoredText(key, value)] as const)),
        );
        return true;
      },
      false,
    ),

  multiGet: (keys: readonly string[]): Promise<Record<string, unknown>> =>
    answered(
      '[Storage] MultiGet',
      async () => {
        const texts = await keyValueStore.getMany(keys);
        const found: Record<string, unknown> = {};
        for (const [index, key] of keys.entries()) {
          const text = texts[index] ?? null;
          const stored = await parseStored(key, text);
          if (stored.state === 'damaged' && stored.cause === 'cipher') throw stored.error;
          found[key] = stored.state === 'value' ? stored.value : isProtected(key) ? null : text;
        }
        return found;
      },
      {},
    ),

  multiRemove: (keys: readonly string[]): Promise<boolean> =>
    answered(
      '[Storage] MultiRemove',
      async () => {
        await keyValueStore.removeMany(keys);
        return true;
      },
      false,
    ),

  getAllKeys: (): Promise<string[]> => answered('[Storage] GetAllKeys', () => keyValueStore.keys(), []),

  clear: (): Promise<boolean> =>
    answered(
      '[Storage] Clear',
      async () => {
        await keyValueStore.clear();
        forgetStored();
        return true;
      },
      false,
    ),
};
