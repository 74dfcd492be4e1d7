/*
 * Answers each hashing task with the 32-byte scrypt key as 64 hex digits.
 */
import { scryptSync } from 'node:crypto';
import { answerTasks } from '../workerPool.ts';

/** `salt` is hex. */
export type Task = { password: string; salt: string };

answerTasks(async ({ password, salt }: Task) => scryptSync(password, Buffer.from(salt, 'hex'), 32).toString('hex'));
