import { randomBytes, timingSafeEqual } from 'node:crypto';
import { availableParallelism } from 'node:os';
import { openWorkerPool } from '../workerPool.ts';
import type { Task } from './worker.ts';

/** High, since a whole school can share one network. */
const MOST_WAITING_OF_NETWORK = 1000;

/** Node's asynchronous `scrypt` would occupy the thread pool, which also reads files. */
const hasher = openWorkerPool<Task, string>('./passwords/worker.ts', {
  mostWorkers: Math.min(4, availableParallelism()),
  mostWaiting: MOST_WAITING_OF_NETWORK,
});

/** Returns "salt:hash". */
export async function hashPassword(password: string, network: string): Promise<string> {
  const salt = randomBytes(16).toString('hex');
  return `${salt}:${await hasher.run({ password, salt }, { id: network })}`;
}

export async function isPassword(password: string, stored: string, network: string): Promise<boolean> {
  const [salt = '', expected = ''] = stored.split(':');
  const given = await hasher.run({ password, salt }, { id: network });
  return timingSafeEqual(Buffer.from(given), Buffer.from(expected));
}
