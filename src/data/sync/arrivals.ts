import { storage } from '@/app/storage';
import { asList, asRecord } from '@/app/values/values';
import { createQueue } from '@/app/values/queue';
import { getCurrentDeviceId } from '@/data/user/deviceInfo';

// Which collections of the learner this device holds as the cloud believes it does. The cloud remembers the copy that a
// device last took: what is missing in the next upload counts as removed here. So a collection goes up only when it has
// arrived, that is, when the copy that came down last is on the disk.
//
// A download: `expectArrival`, fetch, save, `markArrived`. Killed in between, it's simply not there yet: the next upload
// brings the collection down again first. An upload: only when `hasArrived`.

const KEY = '@arrived_collections';

export type Arrival = 'mistakes' | 'favorites' | 'reviews' | 'mastered' | 'progress' | 'learningTime' | 'settings';

const turns = createQueue();

/** A browser is another device to the cloud after it has been cleared, even when a learner's data come back there. */
const holder = async (userId: string) => ({ userId, deviceId: await getCurrentDeviceId() });

async function read(userId: string): Promise<Arrival[]> {
  const [stored, { deviceId }] = [asRecord(await storage.get(KEY)), await holder(userId)];
  const isHeldHere = stored.userId === userId && stored.deviceId === deviceId;
  return isHeldHere ? (asList(stored.collections) as Arrival[]) : [];
}

const write = async (userId: string, collections: readonly Arrival[]): Promise<boolean> =>
  storage.set(KEY, { ...(await holder(userId)), collections });

export const hasArrived = (userId: string, collection: Arrival): Promise<boolean> =>
  turns.run(async () => (await read(userId)).includes(collection));

/** Gives false when the device refused: the collection then comes down once more. */
export const markArrived = (userId: string, collection: Arrival): Promise<boolean> =>
  turns.run(async () => {
    const collections = await read(userId);
    return collections.includes(collection) || write(userId, [...collections, collection]);
  });

/** To be called before each download. Rejects when the device refuses: the download must not begin then. */
export const expectArrival = (userId: string, collection: Arrival): Promise<void> =>
  turns.run(async () => {
    const collections = await read(userId);
    if (!collections.includes(collection)) return;
    const others = collections.filter((other) => other !== collection);
    if (!(await write(userId, others))) throw new Error('学习数据保存失败，请检查存储空间后重试');
  });
