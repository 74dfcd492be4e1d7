import { storage } from '@/app/storage';
import { asList, asRecord } from '@/app/values/values';
import { createQueue } from '@/app/values/queue';

// Which collections of the learner this device holds as the cloud believes it does. The cloud remembers the copy that a
// device last took: what is missing in the next upload counts as removed here. So a collection goes up only when it has
// arrived, that is, when the copy that came down last is on the disk.
//
// A download: `expectArrival`, fetch, save, `markArrived`. Killed in between, it's simply not there yet: the next upload
// brings the collection down again first. An upload: only when `hasArrived`.

const KEY = '@arrived_collections';

export type Arrival = 'mistakes' | 'favorites' | 'reviews' | 'mastered' | 'progress' | 'learningTime' | 'settings';

const turns = createQueue();

async function read(userId: string): Promise<Arrival[]> {
  const stored = asRecord(await storage.get(KEY));
  return stored.userId === userId ? (asList(stored.collections) as Arrival[]) : [];
}

export const hasArrived = (userId: string, collection: Arrival): Promise<boolean> =>
  turns.run(async () => (await read(userId)).includes(collection));

/** Gives false when the device refused: the collection then comes down once more. */
export const markArrived = (userId: string, collection: Arrival): Promise<boolean> =>
  turns.run(async () => {
    const collections = await read(userId);
    return collections.includes(collection) || storage.set(KEY, { userId, collections: [...collections, collection] });
  });

/** To be called before each download. Rejects when the device refuses: the download must not begin then. */
export const expectArrival = (userId: string, collection: Arrival): Promise<void> =>
  turns.run(async () => {
    const collections = await read(userId);
    if (!collections.includes(collection)) return;
    const others = collections.filter((other) => other !== collection);
    if (!(await storage.set(KEY, { userId, collections: others })))
      throw new Error('学习数据保存失败，请检查存储空间后重试');
  });

/** After a new sign-in the cloud knows nothing of what this device holds. */
export const forgetArrivals = (): Promise<boolean> => turns.run(() => storage.remove(KEY));
