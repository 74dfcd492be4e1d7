import { CACHE_EXPIRY, STORAGE_KEYS } from '@/app/config/constants';
import { DAY } from '@/app/values/days';
import { isCopy } from '@/platform/copies';
import { nextTurn } from '@/platform/idle';
import { answered, storage } from './storage';

type CacheEntry = { value: unknown; expiry: number; createdAt: number };

const cacheKey = (key: string) => STORAGE_KEYS.CACHE_PREFIX + key;

const cacheKeys = async () => (await storage.getAllKeys()).filter(isCopy);

/** If even the newest value seems older than this, the device's clock is probably wrong, so expired values stay. */
const MAX_PAUSE_MS = 21 * DAY;

const startedAt = Date.now();

const isStale = (entry: CacheEntry) => Date.now() > entry.expiry;

async function getFresh<Value>(key: string, fallback: Value | null): Promise<Value | null> {
  const entry = await storage.get<CacheEntry>(cacheKey(key));
  if (!entry) return fallback;
  if (!isStale(entry)) return entry.value as Value;
  await storage.remove(cacheKey(key));
  return fallback;
}

/** Values expire. No operation throws an error. */
export const cacheStorage = {
  set: (key: string, value: unknown, life: number = CACHE_EXPIRY.MEDIUM): Promise<boolean> => {
    const now = Date.now();
    return storage.set(cacheKey(key), { value, expiry: now + life, createdAt: now } satisfies CacheEntry);
  },

  get: <Value = unknown>(key: string, fallback: Value | null = null): Promise<Value | null> =>
    answered('[CacheStorage] Get', () => getFresh(key, fallback), fallback),

  /** Also returns an expired value. */
  getLast: async <Value = unknown>(key: string): Promise<Value | null> =>
    ((await storage.get<CacheEntry>(cacheKey(key)))?.value ?? null) as Value | null,

  remove: (key: string): Promise<boolean> => storage.remove(cacheKey(key)),

  /** Removes nothing if the device's clock seems to be wrong. */
  clearExpired: (): Promise<boolean> =>
    answered(
      '[CacheStorage] ClearExpired',
      async () => {
        const stale: string[] = [];
        let wasUsedLately = false;
        for (const key of await cacheKeys()) {
          const entry = await storage.get<CacheEntry>(key);
          if (entry && isStale(entry)) stale.push(key);
          if (entry && entry.createdAt < startedAt && Date.now() - entry.createdAt < MAX_PAUSE_MS) wasUsedLately = true;
          await nextTurn(); // lets the app draw: on a slow phone, reading a large value takes long
        }
        return !wasUsedLately || storage.multiRemove(stale);
      },
      false,
    ),

  clearAll: (): Promise<boolean> =>
    answered('[CacheStorage] ClearAll', async () => storage.multiRemove(await cacheKeys()), false),
};
