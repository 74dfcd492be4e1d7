import { answerTasks } from '../workerPool.ts';
import { review, warmUpFeedback } from './feedback.ts';

// A thread of its own: the grammar program takes seconds to load.

void warmUpFeedback();
answerTasks(review);
// The first sentence has the dictionary read and the rules compiled: better not the learner's.
void review('Nice to meet you! My brother and I have two cats, and we like them because they are funny.');
