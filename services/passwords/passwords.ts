import { randomBytes, timingSafeEqual } from 'node:crypto';
import { availableParallelism } from 'node:os';
import { openWorkerPool } from '../workerPool.ts';
import type { Task } from './worker.ts';

/** A school of 1,000 pupils may be one caller. */
const MOST_WAITING = 1000;

/**
 * Each takes 50 ms of a processor. Node's own threads do it, too, but files are read and compressed there: with 3,000 wrong
 * passwords everybody would wait for their words and recordings. So they have threads of their own, where callers take turns.
 */
const hasher = openWorkerPool<Task, string>('./passwords/worker.ts', {
  mostWorkers: Math.min(4, availableParallelism()),
  mostWaiting: MOST_WAITING,
});

/** With its salt. `sender` is whom the network tells apart. */
export async function hashPassword(password: string, sender: string): Promise<string> {
  const salt = randomBytes(16).toString('hex');
  return `${salt}:${await hasher.run({ password, salt }, { id: sender })}`;
}

export async function isPassword(password: string, stored: string, sender: string): Promise<boolean> {
  const [salt = '', expected = ''] = stored.split(':');
  const given = await hasher.run({ password, salt }, { id: sender });
  return timingSafeEqual(Buffer.from(given), Buffer.from(expected));
}
