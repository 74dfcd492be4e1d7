import { answerTasks } from '../helper.ts';
import { review, type Review, warmUpFeedback } from './feedback.ts';

// A thread of its own: the grammar program takes seconds to load.

export type Task = { id: number; text: string };
export type Result = { id: number; review?: Review; error?: string };

void warmUpFeedback();
answerTasks<Task, Result>(async ({ text }) => ({ review: await review(text) }));
