/*
 * Fetches dictionary pages and limits how many stay on the disk, removing those unused for
 * longest.
 */
import { cacheStorage } from '@/app/storage';
import { DAY } from '@/app/values/days';
import { createQueue } from '@/app/values/queue';
import { fetchKeptFile } from './staticFiles';

/** 600 dictionary pages take about 5 MB. */
export const MAX_KEPT_WORDS = 600;

const LIST = 'opened_words';
const LIST_KEPT_MS = 365 * DAY;

const turns = createQueue();
/** Addresses of the cached pages, the least recently used first. */
let opened: Set<string> | undefined;

async function noteOpened(address: string): Promise<void> {
  opened ??= new Set(await cacheStorage.get<string[]>(LIST, []));
  // Deleting before adding moves a known address to the end, as a Set keeps insertion order. That
  // new order reaches the disk with the next unknown address.
  const isKnown = opened.delete(address);
  opened.add(address);
  if (isKnown) return;
  for (const oldest of opened) {
    if (opened.size <= MAX_KEPT_WORDS) break;
    opened.delete(oldest);
    await cacheStorage.remove(oldest);
  }
  await cacheStorage.set(LIST, [...opened], LIST_KEPT_MS);
}

export async function fetchWordFile(address: string): Promise<unknown> {
  const file = await fetchKeptFile(address);
  // The caller gets its page without waiting for this.
  void turns.run(() => noteOpened(address));
  return file;
}
