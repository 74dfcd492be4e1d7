import { cacheStorage } from '@/app/storage';
import { DAY } from '@/app/values/days';
import { createQueue } from '@/app/values/queue';
import { fetchKeptFile } from './staticFiles';

/** The dictionary is too large to keep: these are some 5 MB of what a learner opened lately. */
export const MAX_KEPT_WORDS = 600;

const LIST = 'opened_words';
const LIST_KEPT_MS = 365 * DAY;

const turns = createQueue();
/** Addresses, the one unused longest first. */
let opened: Set<string> | undefined;

async function note(address: string): Promise<void> {
  opened ??= new Set(await cacheStorage.get<string[]>(LIST, []));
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

/** A dictionary page. One that was opened lately is there without a network too. */
export async function fetchWordFile(address: string): Promise<unknown> {
  const file = await fetchKeptFile(address);
  void turns.run(() => note(address));
  return file;
}
