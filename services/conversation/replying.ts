import { answerTasks } from '../workerPool.ts';
import { reply } from './conversation.ts';
import { sessionFeedback } from './feedback.ts';

// This file runs in worker threads: if a text takes for ever, only the learner who wrote it has to wait.

const works = { reply, sessionFeedback };

export type Works = typeof works;
export type Task = [work: keyof Works, ...given: unknown[]];

answerTasks(async ([work, ...given]: Task) => (works[work] as (...given: unknown[]) => unknown)(...given));
