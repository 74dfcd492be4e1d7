import { answerTasks } from '../workerPool.ts';
import { reply } from './conversation.ts';
import { sessionFeedback } from './feedback.ts';

// Runs in worker threads, so that a text that takes very long to process delays only its writer.

const works = { reply, sessionFeedback };

export type Works = typeof works;
export type Task = [work: keyof Works, ...given: unknown[]];

answerTasks(async ([work, ...given]: Task) => (works[work] as (...given: unknown[]) => unknown)(...given));
