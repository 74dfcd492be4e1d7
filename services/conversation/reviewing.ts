import { answerTasks } from '../workerPool.ts';
import type { Reply } from './conversation.ts';
import { teacherFeedback, type TeacherFeedback } from './feedback.ts';
import { review, type Review, warmUpReview } from './review.ts';
import type { Phrase } from './sceneSource.ts';

// This file runs in a worker thread, since the grammar check takes seconds to load.

/** `model` is an answer that fits the coach's question. */
export type Said = { text: string; meaning: Reply['meaning']; model?: Phrase };
export type Reviewed = { review: Review; feedback: TeacherFeedback | undefined };

// Warm-up: the first review reads the dictionary and compiles the rules, so no learner should wait for it. An error
// here comes again with a learner's sentence, and is logged then.
await Promise.allSettled([
  warmUpReview(),
  review('Nice to meet you! My brother and I have two cats, and we like them because they are funny.'),
]);

answerTasks(async ({ text, meaning, model }: Said): Promise<Reviewed> => {
  const found = await review(text);
  return { review: found, feedback: teacherFeedback(found, meaning, model) };
});
