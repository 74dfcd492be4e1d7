import { shanghaiDay } from '@/app/values/days';
import { asRecord } from '@/app/values/values';
import { lastDueDay } from '@/data/books/reviewRules';
import type { CompletedQuestions } from '@/data/courses/progressRecords';

// Each book is reviewed several times, so this file finds out which answers belong to the current review.

export const REVIEW_BOOK_COURSE_PACK_ID = 'review-book';

/**
 * After midnight, the learner can finish a review that began the day before, unless they pause for longer than this.
 */
export const LONGEST_PAUSE_MS = 30 * 60_000;

const answeredAt = (answer: unknown): number => Number(asRecord(answer).e) || 0;

/** Includes all answers of the older form, which have no time. */
export function answersOfCurrentReview(stored: unknown, courseId: string, now: number): CompletedQuestions {
  const answers = asRecord(stored) as CompletedQuestions;
  const bookDay = /\d{4}-\d\d-\d\d$/.exec(courseId)?.[0];
  const dueDay = bookDay ? lastDueDay(bookDay, now) : shanghaiDay(now);
  let first = now;
  for (const moment of Object.values(answers)
    .map(answeredAt)
    .sort((one, other) => other - one)) {
    if (shanghaiDay(moment) < dueDay && first - moment > LONGEST_PAUSE_MS) break;
    first = Math.min(first, moment);
  }
  return Object.fromEntries(
    Object.entries(answers).filter(([, answer]) => !answeredAt(answer) || answeredAt(answer) >= first),
  );
}
