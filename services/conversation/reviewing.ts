import { answerTasks } from '../workerPool.ts';
import { review, warmUpFeedback } from './feedback.ts';

// A thread of its own: the grammar program takes seconds to load.

void warmUpFeedback();
answerTasks(review);
