import type { TeacherFeedback } from '../../src/app/values/contract.ts';
import { answerTasks } from '../workerPool.ts';
import type { Reply } from './conversation.ts';
import { teacherFeedback } from './feedback.ts';
import { review, type Review, warmUpReview } from './review.ts';
import type { Phrase } from './sceneSource.ts';

// Runs in a worker thread, since the grammar check takes seconds to load.

export type Said = { text: string; meaning: Reply['meaning']; modelAnswer?: Phrase };
export type Reviewed = { review: Review; feedback: TeacherFeedback | undefined };

// Warm-up: the first review takes long, since it reads the dictionary and the rules.
await Promise.allSettled([
  warmUpReview(),
  review('Nice to meet you! My brother and I have two cats, and we like them because they are funny.'),
]);

answerTasks(async ({ text, meaning, modelAnswer }: Said): Promise<Reviewed> => {
  const found = await review(text);
  return { review: found, feedback: teacherFeedback(found, meaning, modelAnswer) };
});
