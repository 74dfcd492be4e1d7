import { asRecord, isRecord, type JsonRecord, toText } from '@/app/values/values';
import type { ProgressType } from '@/data/courses/progressRecords';
import type { NextCourse } from './courseRows';
import { type Answers, sumRecords } from './records';

// What a finished practice hands over to the page of its result. The answers are too much for a route, so they wait in a
// cache under the key that the route carries.

const MOST_PAYLOADS_KEPT = 8;

export type SummaryRoutePayload = JsonRecord & { summarySource: 'lesson' | 'word-learn' };

declare global {
  var __lexivoSummaryRouteCache: Map<string, JsonRecord> | undefined;
}

const cache = (): Map<string, JsonRecord> => (globalThis.__lexivoSummaryRouteCache ??= new Map());

function storeSummaryRoutePayload(payload: JsonRecord = {}): string {
  const key = `summary-${Date.now()}-${Math.random().toString(36).slice(2)}`;
  cache().set(key, payload);
  for (const oldest of cache().keys()) {
    if (cache().size <= MOST_PAYLOADS_KEPT) break;
    cache().delete(oldest);
  }
  return key;
}

/** The parameters with all that waits under their key; without it they stand by themselves. */
export function resolveSummaryRouteParams(params: unknown = {}): JsonRecord {
  const given = asRecord(params);
  const payload = cache().get(toText(given.summaryPayloadKey));
  return isRecord(payload) ? { ...payload, ...given } : given;
}

/** How a learner is told that a practice went well, or didn't. */
type Sentences = { passed: string; failed: string };

export const HEADLINE: Sentences = { passed: '太棒了！', failed: '继续加油！' };

export const ALL_MASTERED = '这些内容你都已标记为掌握';

export const TRY_AGAIN = '学习贵在坚持，再来一次会更好';

export const WORD_PRACTICE_SENTENCES: Sentences = { passed: '你完成了这次单词学习', failed: TRY_AGAIN };
export const LESSON_SENTENCES: Sentences = { passed: '你完成了本课练习', failed: '继续巩固，你会越来越好' };

/** After a lesson over one of their books, by the lesson's source. */
export const REVIEW_SENTENCES = new Map<string, Sentences>([
  ['mistake-book', { passed: '错题复习完成，继续保持！', failed: '错题还需要多练习几次哦' }],
  ['review-book', { passed: '复习任务完成，记忆更牢固！', failed: '复习需要反复巩固，再来一次' }],
]);

type FinishedLesson = {
  routeParams: JsonRecord;
  type: ProgressType;
  isSentenceMode: boolean;
  answers: Answers;
  /** Studied in all; the answers' own times leave out what was skipped. */
  seconds: number;
  next: NextCourse | null;
  effect: { answerCompletionEffectEnabled: boolean; answerCompletionEffectStyle: string };
};

export function lessonSummary({ routeParams, type, isSentenceMode, answers, seconds, next, effect }: FinishedLesson) {
  const sums = sumRecords(answers, type);
  const { source, courseId, coursePackId, coursePackName, courseTitle } = routeParams;
  return {
    summarySource: 'lesson',
    source,
    courseId,
    coursePackId,
    progressType: type,
    coursePackName,
    courseTitle,
    isSentenceMode,
    totalCount: sums.totalCount,
    mistakeCount: sums.mistakeCount,
    correctCount: sums.correctCount,
    summaryAccuracyRate: sums.accuracyRate,
    learnDurationSeconds: Math.max(seconds, sums.seconds),
    ...effect,
    completedQuestions: answers,
    nextCourseId: next?.id ?? '',
    nextCourseTitle: next?.title ?? '',
    originRouteParams: routeParams,
  } satisfies SummaryRoutePayload;
}

/** The parameters of the result's route: everything but the answers, and the key under which they wait. */
export function summaryRouteParams(payload: JsonRecord): JsonRecord {
  const { completedQuestions: _answers, ...flat } = payload;
  return { ...flat, summaryPayloadKey: storeSummaryRoutePayload(payload) };
}
