import { textWorks } from '../collections.ts';
import { answerTasks } from '../workerPool.ts';
import type { Task } from './joiner.ts';

answerTasks(async ([work, texts]: Task) => textWorks[work](texts as never));
