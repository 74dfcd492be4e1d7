import { shanghaiDay } from '@/app/values/days';
import { asRecord } from '@/app/values/values';
import { lastDueDay } from '@/data/books/reviewRules';
import type { CompletedQuestions } from '@/data/courses/progressRecords';

// A review book falls due several times. Which answers belong to the present time, for its figures and its lesson alike.

export const REVIEW_BOOK_COURSE_PACK_ID = 'review-book';

/** Whoever reviews over midnight rests no longer than this between two answers. */
export const LONGEST_REST_MS = 30 * 60_000;

const answeredAt = (answer: unknown): number => Number(asRecord(answer).e) || 0;

/**
 * What was answered since the day on which the book fell due: a review that was left half-way on an earlier one begins
 * anew. One that goes on over midnight doesn't. Early records don't say when it was, and count.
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
