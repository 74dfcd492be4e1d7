import { shanghaiDay } from '@/app/values/days';
import { asRecord } from '@/app/values/values';
import { lastDueDay } from '@/data/books/reviewRules';
import type { CompletedQuestions } from '@/data/courses/progressRecords';

// A review book is due several times. This finds the answers that belong to the current review.

export const REVIEW_BOOK_COURSE_PACK_ID = 'review-book';

/** A review that goes on after midnight still counts as one review, unless the learner pauses for longer than this. */
export const LONGEST_REST_MS = 30 * 60_000;

const answeredAt = (answer: unknown): number => Number(asRecord(answer).e) || 0;

/**
 * The answers since the day on which the book was last due, and those from the evening before if the learner went on
 * past midnight without a long pause. Answers without a time, from early versions of the app, are included.
 */
export function answersSinceDue(stored: unknown, courseId: string, now: number): CompletedQuestions {
  const answers = asRecord(stored) as CompletedQuestions;
  const bookDay = /\d{4}-\d\d-\d\d$/.exec(courseId)?.[0];
  const dueDay = bookDay ? lastDueDay(bookDay, now) : shanghaiDay(now);
  let first = now;
  for (const moment of Object.values(answers)
    .map(answeredAt)
    .sort((one, other) => other - one)) {
    if (shanghaiDay(moment) < dueDay && first - moment > LONGEST_REST_MS) break;
    first = Math.min(first, moment);
  }
  return Object.fromEntries(
    Object.entries(answers).filter(([, answer]) => !answeredAt(answer) || answeredAt(answer) >= first),
  );
}
