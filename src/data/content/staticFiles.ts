import { isGone, requestError } from '@/app/requests/errorWording';
import { isMarkup, request } from '@/app/requests/request';
import { cacheStorage } from '@/app/storage';
import { smartDecryptJSON } from '@/app/storage/encryption';
import { DAY } from '@/app/values/days';
import { withTimeout } from '@/app/values/withTimeout';

// Downloads JSON files, plain or encrypted, from the content host.

/** How long a downloaded file stays in the cache, for use without a network. */
const KEPT_MS = 60 * DAY;

/** After this time a cached copy is used instead of waiting for the network. */
export const FRESH_FILE_TIMEOUT_MS = 5000;

/** The timeout for a file whose cached copy had to be used the last time: the network is probably still bad. */
export const NEXT_FRESH_FILE_TIMEOUT_MS = 1000;

/** Refuses names that would lead to another folder. */
export function segment(name: string): string {
  if (['', '.', '..'].includes(name)) throw requestError('请求的内容不存在或已失效', { status: 404 });
  return name;
}

/** An id as a file's name. It may come from a link, so it's escaped: a slash would lead to another folder. */
export const fileName = (id: unknown): string => segment(encodeURIComponent(String(id ?? '').trim()));

async function download(address: string, failureText: string): Promise<{ text: string; file: unknown }> {
  const { ok, status, text } = await request(address, { headers: { Accept: 'application/json' } });
  if (!ok) {
    const error = requestError(`${failureText}: ${status}`, { status });
    // Some object stores answer 403 instead of 404 for a missing file.
    throw isGone(error) ? Object.assign(error, { status: 404 }) : error;
  }
  // HTML isn't from the content host: a Wi-Fi's sign-in page has answered, as in hotels.
  if (isMarkup(text)) throw new Error('network error');
  return { text, file: await smartDecryptJSON(text) };
}

/** The cached copy of a file; null without one. */
export async function readCopy(address: string): Promise<unknown> {
  const copy = await cacheStorage.getLast<string>(address);
  return copy === null ? null : smartDecryptJSON(copy);
}

/** Addresses of files whose cached copy was used, as the download failed or took too long. */
const standIns = new Set<string>();

export const isStandIn = (address: string): boolean => standIns.has(address);

/** Downloads a file; without a network its cached copy is used. */
export async function fetchKeptFile(address: string, failureText = 'HTTP错误'): Promise<unknown> {
  const fresh = download(address, failureText).then(({ text, file }) => {
    standIns.delete(address);
    void cacheStorage.set(address, text, KEPT_MS);
    return file;
  });
  try {
    return await withTimeout(isStandIn(address) ? NEXT_FRESH_FILE_TIMEOUT_MS : FRESH_FILE_TIMEOUT_MS, fresh);
  } catch (error) {
    const copy = isGone(error) ? null : await readCopy(address);
    if (copy === null) return fresh;
    standIns.add(address);
    return copy;
  }
}

/** All files that are held in memory, to clear them. */
const allHeld: Map<string, Promise<unknown>>[] = [];

/** Clears the files in memory once the cache on the disk is deleted: so they are downloaded and cached again. */
export function forgetDownloads(): void {
  for (const held of allHeld) held.clear();
}

/**
 * Keeps downloaded files in memory, so that several requests for a file share one download. A failed download isn't
 * kept, nor a file that isn't `worthHolding`. Beyond `limit` files, the least recently used one is dropped.
 */
export function sharedDownloads(
  start: (name: string) => Promise<unknown>,
  limit = Infinity,
  worthHolding: (name: string) => boolean = () => true,
) {
  const held = new Map<string, Promise<unknown>>();
  allHeld.push(held);
  return (name: string): Promise<unknown> => {
    const file = held.get(name) ?? start(name);
    const forget = () => held.get(name) === file && held.delete(name);
    if (!held.has(name)) file.then(() => worthHolding(name) || forget(), forget);
    held.delete(name);
    held.set(name, file);
    for (const oldest of held.keys()) {
      if (held.size <= limit) break;
      held.delete(oldest);
    }
    return file;
  };
}
