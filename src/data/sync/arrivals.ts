import { storage } from '@/app/storage';
import { asList, asRecord } from '@/app/values/values';

// Which collections have ever come down for the learner on this device. One that never did may hold a few new items
// only: sent up whole it would stand in place of years in the cloud. So it is not uploaded before it has arrived.

const KEY = '@arrived_collections';

export type Arrival = 'mistakes' | 'favorites' | 'reviews' | 'mastered' | 'progress' | 'learningTime' | 'settings';

async function read(userId: string): Promise<Arrival[]> {
  const stored = asRecord(await storage.get(KEY));
  return stored.userId === userId ? (asList(stored.collections) as Arrival[]) : [];
}

let turn: Promise<unknown> = Promise.resolve();

export const hasArrived = async (userId: string, collection: Arrival): Promise<boolean> => {
  await turn;
  return (await read(userId)).includes(collection);
};

export function markArrived(userId: string, collection: Arrival): Promise<void> {
  const done = turn.then(async () => {
    const collections = await read(userId);
    if (!collections.includes(collection))
      await storage.set(KEY, { userId, collections: [...collections, collection] });
  });
  turn = done;
  return done;
}
