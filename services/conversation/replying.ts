import { answerTasks } from '../workerPool.ts';
import { reply } from './conversation.ts';
import { sessionFeedback } from './feedback.ts';

// A thread of its own: however long a text keeps it busy, only who wrote it waits.

const works = { reply, sessionFeedback };

export type Works = typeof works;
export type Task = [work: keyof Works, ...given: unknown[]];

answerTasks(async ([work, ...given]: Task) => (works[work] as (...given: unknown[]) => unknown)(...given));
