import { isGone, requestError } from '@/app/requests/errorWording';
import { isMarkup, request } from '@/app/requests/request';
import { cacheStorage } from '@/app/storage';
import { smartDecryptJSON } from '@/app/storage/encryption';
import { DAY } from '@/app/values/days';
import { withTimeout } from '@/app/values/withTimeout';

// The JSON files of the content host, plain or protected.

/** How long what was opened once opens without a network. */
const KEPT_MS = 60 * DAY;

/** After that a copy from an earlier day is better than waiting on. */
export const FRESH_FILE_TIMEOUT_MS = 5000;

/** Shorter for a file whose copy answered the last time too: on a bus, each look at a book would take as long again. */
export const NEXT_FRESH_FILE_TIMEOUT_MS = 1000;

/** A percent-encoded name as a segment of an address. */
export function segment(name: string): string {
  if (['', '.', '..'].includes(name)) throw requestError('请求的内容不存在或已失效', { status: 404 });
  return name;
}

/** An id may come from a link: it stays one segment of the address, whatever it holds. */
export const fileName = (id: unknown): string => segment(encodeURIComponent(String(id ?? '').trim()));

async function download(address: string, failureText: string): Promise<{ text: string; file: unknown }> {
  const { ok, status, text } = await request(address, { headers: { Accept: 'application/json' } });
  if (!ok) {
    const error = requestError(`${failureText}: ${status}`, { status });
    // An object store that doesn't list its files answers 403 for one that isn't there.
    throw isGone(error) ? Object.assign(error, { status: 404 }) : error;
  }
  // HTML: a hotel's sign-in page has answered in place of the content host.
  if (isMarkup(text)) throw new Error('network error');
  return { text, file: await smartDecryptJSON(text) };
}

/** The last copy of a file; null without one. */
export async function readCopy(address: string): Promise<unknown> {
  const copy = await cacheStorage.getLast<string>(address);
  return copy === null ? null : smartDecryptJSON(copy);
}

/** Addresses whose copy has answered, as their file didn't come. */
const standIns = new Set<string>();

export const isStandIn = (address: string): boolean => standIns.has(address);

/** A file that a learner needs for studying: without a network its last copy answers. */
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

/** What every `sharedDownloads` holds. */
const allHeld: Map<string, Promise<unknown>>[] = [];

/** The copies on the device are gone: whoever asks for a file next downloads it, and with it comes a new copy. */
export function forgetDownloads(): void {
  for (const held of allHeld) held.clear();
}

/**
 * Shares one download among all who ask for the same file. A failed one is forgotten at once, and so is one that isn't
 * `worthHolding` once it has come; beyond `limit` files the one that nobody has asked for longest goes.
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
