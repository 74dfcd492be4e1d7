import { isGone, requestError } from '@/app/requests/errorWording';
import { isMarkup, request } from '@/app/requests/request';
import { cacheStorage } from '@/app/storage';
import { smartDecryptJSON } from '@/app/storage/encryption';
import { DAY } from '@/app/values/days';
import { withTimeout } from '@/app/values/withTimeout';

// Downloads JSON files, plain or encrypted, from the content host.

const CACHE_DURATION_MS = 60 * DAY;

/** After this time, a cached copy is used instead of waiting for the network. */
export const FRESH_FILE_TIMEOUT_MS = 5000;

/** Shorter after a failed download, since the network is probably still bad. */
export const NEXT_FRESH_FILE_TIMEOUT_MS = 1000;

/** Refuses names that would lead to another folder. */
export function segment(name: string): string {
  if (['', '.', '..'].includes(name)) throw requestError('请求的内容不存在或已失效', { status: 404 });
  return name;
}

/** Ids can come from links: a slash in them would lead to another folder. */
export const fileName = (id: unknown): string => segment(encodeURIComponent(String(id ?? '').trim()));

async function download(address: string, failureText: string): Promise<{ text: string; file: unknown }> {
  const { ok, status, text } = await request(address, { headers: { Accept: 'application/json' } });
  if (!ok) {
    const error = requestError(`${failureText}: ${status}`, { status });
    // Some object stores answer 403 instead of 404 for a missing file.
    throw isGone(error) ? Object.assign(error, { status: 404 }) : error;
  }
  // A public Wi-Fi's sign-in page, not a file from the content host.
  if (isMarkup(text)) throw new Error('network error');
  return { text, file: await smartDecryptJSON(text) };
}

export async function readCached(address: string): Promise<unknown> {
  const copy = await cacheStorage.getLast<string>(address);
  return copy === null ? null : smartDecryptJSON(copy);
}

const answeredFromCache = new Set<string>();

export const wasAnsweredFromCache = (address: string): boolean => answeredFromCache.has(address);

/** Downloads a file; without a network its cached copy is used. */
export async function fetchKeptFile(address: string, failureText = 'HTTP错误'): Promise<unknown> {
  const fresh = download(address, failureText).then(({ text, file }) => {
    answeredFromCache.delete(address);
    void cacheStorage.set(address, text, CACHE_DURATION_MS);
    return file;
  });
  try {
    return await withTimeout(wasAnsweredFromCache(address) ? NEXT_FRESH_FILE_TIMEOUT_MS : FRESH_FILE_TIMEOUT_MS, fresh);
  } catch (error) {
    const copy = isGone(error) ? null : await readCached(address);
    if (copy === null) return fresh;
    answeredFromCache.add(address);
    return copy;
  }
}

const memoryCaches: Map<string, Promise<unknown>>[] = [];

/** Needed after the disk's cache is deleted, so that files are downloaded again. */
export function forgetDownloads(): void {
  for (const held of memoryCaches) held.clear();
}

/** Keeps up to `limit` files in memory. Simultaneous requests for a file share one download. */
export function sharedDownloads(
  start: (name: string) => Promise<unknown>,
  limit = Infinity,
  isWorthKeeping: (name: string) => boolean = () => true,
) {
  const held = new Map<string, Promise<unknown>>();
  memoryCaches.push(held);
  return (name: string): Promise<unknown> => {
    const file = held.get(name) ?? start(name);
    const forget = () => held.get(name) === file && held.delete(name);
    if (!held.has(name)) file.then(() => isWorthKeeping(name) || forget(), forget);
    held.delete(name);
    held.set(name, file);
    for (const oldest of held.keys()) {
      if (held.size <= limit) break;
      held.delete(oldest);
    }
    return file;
  };
}
