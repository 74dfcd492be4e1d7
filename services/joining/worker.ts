/*
 * Merges collections in a worker thread, one `runHere` call per task.
 */
import { runHere } from '../collections.ts';
import { answerTasks } from '../workerPool.ts';
import type { Task } from './joiner.ts';

answerTasks(async (task: Task) => runHere(...task));
