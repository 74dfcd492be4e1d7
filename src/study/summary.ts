/*
 * Builds the result of a lesson and hands it over in two parts: `summaryRouteParams` caches the
 * whole payload and puts its key in the route, and `resolveSummaryRouteParams` uses that key to
 * join them again. The cache is kept in memory on `globalThis` and holds a few recent payloads, so
 * a reader has to cope with a missing one.
 */
import { asRecord, isRecord, type JsonRecord, toText } from '@/app/values/values';
import type { ProgressType } from '@/data/courses/progressRecords';
import type { NextCourse } from './courseRows';
import { type Answers, sumRecords } from './records';

// Passes a practice's result to the result page. Answers are too large for route parameters, so they are cached.

const MOST_PAYLOADS_KEPT = 8;

export type SummaryRoutePayload = JsonRecord & { summarySource: 'lesson' | 'word-learn' };

declare global {
  var __lexivoSummaryRouteCache: Map<string, JsonRecord> | undefined;
}

const cache = (): Map<string, JsonRecord> => (globalThis.__lexivoSummaryRouteCache ??= new Map());

function storeSummaryRoutePayload(payload: JsonRecord = {}): string {
  // The random part keeps two payloads stored in the same millisecond apart.
  const key = `summary-${Date.now()}-${Math.random().toString(36).slice(2)}`;
  cache().set(key, payload);
  // A Map yields its keys in the order they were added, so the oldest go first. With a ninth
  // payload, one is deleted and the loop stops at eight. The new one is last and stays.
  for (const oldest of cache().keys()) {
    if (cache().size <= MOST_PAYLOADS_KEPT) break;
    cache().delete(oldest);
  }
  return key;
}

/** Adds the lesson's result to the route's parameters, if it's still in the memory. */
export function resolveSummaryRouteParams(params: unknown = {}): JsonRecord {
  const given = asRecord(params);
  const payload = cache().get(toText(given.summaryPayloadKey));
  // The route's own parameters win over cached ones of the same name. If the payload is gone, they
  // are returned alone, without `completedQuestions`.
  return isRecord(payload) ? { ...payload, ...given } : given;
}

type FinishedLesson = {
  routeParams: JsonRecord;
  type: ProgressType;
  isSentenceMode: boolean;
  answers: Answers;
  /** Includes the time on skipped questions. */
  seconds: number;
  nextCourse: NextCourse | null;
  effect: { answerCompletionEffectEnabled: boolean; answerCompletionEffectStyle: string };
};

/**
 * The duration is the larger of the two times: 90 seconds on the clock and 75 in the answers give
 * 90.
 */
export function lessonSummary({
  routeParams,
  type,
  isSentenceMode,
  answers,
  seconds,
  nextCourse,
  effect,
}: FinishedLesson) {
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
    nextCourseId: nextCourse?.id ?? '',
    nextCourseTitle: nextCourse?.title ?? '',
    originRouteParams: routeParams,
  } satisfies SummaryRoutePayload;
}

export function summaryRouteParams(payload: JsonRecord): JsonRecord {
  // Only the route's copy loses the answers. The cached payload keeps them.
  const { completedQuestions: _answers, ...flat } = payload;
  return { ...flat, summaryPayloadKey: storeSummaryRoutePayload(payload) };
}
