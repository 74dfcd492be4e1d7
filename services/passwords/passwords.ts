import { randomBytes, timingSafeEqual } from 'node:crypto';
import { availableParallelism } from 'node:os';
import { openWorkerPool } from '../workerPool.ts';
import type { Task } from './worker.ts';

/** A school of 1,000 pupils may share one network address, and so count as one caller. */
const MOST_WAITING = 1000;

/**
 * Hashes passwords in separate threads, since each password takes 50 ms. In Node's own thread pool, many wrong
 * passwords would delay reading files for everybody.
 */
const hasher = openWorkerPool<Task, string>('./passwords/worker.ts', {
  mostWorkers: Math.min(4, availableParallelism()),
  mostWaiting: MOST_WAITING,
});

/**
 * Returns "salt:hash". `sender` is the caller's network address, so that many requests from one address don't delay
 * those from others.
 */
export async function hashPassword(password: string, sender: string): Promise<string> {
  const salt = randomBytes(16).toString('hex');
  return `${salt}:${await hasher.run({ password, salt }, { id: sender })}`;
}

export async function isPassword(password: string, stored: string, sender: string): Promise<boolean> {
  const [salt = '', expected = ''] = stored.split(':');
  const given = await hasher.run({ password, salt }, { id: sender });
  return timingSafeEqual(Buffer.from(given), Buffer.from(expected));
}
