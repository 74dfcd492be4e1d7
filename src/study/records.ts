import { shanghaiDay } from '@/app/values/days';
import { asRecord, isRecord, type JsonRecord, toText, wholePercent } from '@/app/values/values';
import { isMistake } from '@/data/courses/practiceTypes';
import { type CompletedQuestions, normalizeAccuracyRate, type ProgressType } from '@/data/courses/progressRecords';
import { MAX_MISSED_SECONDS } from '@/data/time/studyDays';

// Makes and sums up the records of a learner's answers.

/** A question asked at `s` and answered at `e` (ms), after `time` seconds. `accuracyRate`: 0 is wrong, 1 is right. */
export type QuestionRecord = JsonRecord & { s: number; e: number; time: number; accuracyRate: number };

export type Answers = Readonly<Record<string, QuestionRecord>>;

const roundTo = (value: number, decimals: number): number => Math.round(value * 10 ** decimals) / 10 ** decimals;

type Answered = { startedAt: number; now: number; accuracyRate: number };

export function createRecord({ startedAt, now, accuracyRate }: Answered): QuestionRecord {
  const rate = Number.isFinite(accuracyRate) ? Math.min(1, Math.max(0, accuracyRate)) : 1;
  const start = Math.min(startedAt, now);
  // The computer may have slept between question and answer.
  const seconds = Math.min((now - start) / 1000, MAX_MISSED_SECONDS);
  return { s: start, e: now, time: roundTo(seconds, 2), accuracyRate: roundTo(rate, 4) };
}

const numberOf = (value: unknown): number => (Number.isFinite(Number(value)) ? Math.max(0, Number(value)) : 0);

/** Only the answers: under keys with "__" at the start, practices store other data beside them. */
export const recordsOf = (stored: CompletedQuestions | null | undefined): Record<string, QuestionRecord> =>
  Object.fromEntries(
    Object.entries(asRecord(stored)).flatMap(([key, value]) => {
      if (!key || key.startsWith('__') || !isRecord(value)) return [];
      const [s, e] = [numberOf(value.s), numberOf(value.e)];
      const accuracyRate = normalizeAccuracyRate(value.accuracyRate);
      return [[key, { ...value, s, e, time: numberOf(value.time), accuracyRate }]];
    }),
  );

/** Today's answers, from `since` on. Answers of early versions without a time are included. */
export const answersOfToday = (stored: unknown, now: number, since = 0): CompletedQuestions =>
  Object.fromEntries(
    Object.entries(asRecord(stored) as CompletedQuestions).filter(([, answer]) => {
      const answeredAt = numberOf(asRecord(answer).e);
      return !answeredAt || (answeredAt >= since && shanghaiDay(answeredAt) === shanghaiDay(now));
    }),
  );

/** The seconds spent on all answers that were started before a moment. */
export const secondsBefore = (answers: Answers, moment: number): number =>
  Math.round(Object.values(answers).reduce((sum, { s, time }) => sum + (s < moment ? numberOf(time) : 0), 0));

export type Sums = {
  totalCount: number;
  correctCount: number;
  mistakeCount: number;
  /** The average with 4 decimals; null without answers. */
  accuracyRate: number | null;
  seconds: number;
  mistakeKeys: string[];
};

export function sumRecords(answers: Answers, type: ProgressType): Sums {
  const entries = Object.entries(answers);
  const rates = entries.map(([, { accuracyRate }]) => normalizeAccuracyRate(accuracyRate));
  const mistakeKeys = entries.flatMap(([key], position) => (isMistake(type, rates[position]!) ? [key] : []));
  return {
    totalCount: entries.length,
    correctCount: entries.length - mistakeKeys.length,
    mistakeCount: mistakeKeys.length,
    accuracyRate: rates.length ? roundTo(rates.reduce((sum, rate) => sum + rate, 0) / rates.length, 4) : null,
    seconds: Math.round(entries.reduce((sum, [, { time }]) => sum + numberOf(time), 0)),
    mistakeKeys,
  };
}

export type Visit = {
  coursePackId: string;
  courseId: string;
  type: ProgressType;
  lessonTitle: string;
  lessonLabel: string;
  /** When this visit began. */
  startedAt: number;
  /** The seconds studied since this visit was last saved: each save makes a session of its own. */
  durationSeconds: number;
  answers: Answers;
  totalCount: number;
  index: number;
  lastQuestionText: string;
  isCourseCompleted: boolean;
  now: number;
};

/** Makes the session that the progress stores for a visit, or for a part of it. */
export function createSession(visit: Visit): JsonRecord {
  const { answers, startedAt, now, totalCount, isCourseCompleted } = visit;
  const all = Object.entries(answers);
  const ofVisit = all.filter(([, { s, e }]) => (s || e) >= startedAt);
  const counted = ofVisit.length ? ofVisit : all;
  const sums = sumRecords(Object.fromEntries(counted), visit.type);
  const last = counted.reduce<readonly [string, QuestionRecord] | undefined>(
    (latest, entry) => (latest && (latest[1].e || latest[1].s) > (entry[1].e || entry[1].s) ? latest : entry),
    undefined,
  );
  const completedCount = isCourseCompleted && totalCount ? totalCount : all.length;
  return {
    id: `${now}-${visit.type}-${visit.courseId || 'course'}`,
    type: visit.type,
    isCourseCompleted,
    startedAt: new Date(startedAt).toISOString(),
    endedAt: new Date(now).toISOString(),
    durationSeconds: Math.max(0, Math.round(visit.durationSeconds)),
    coursePackId: visit.coursePackId,
    courseId: visit.courseId,
    lessonTitle: toText(visit.lessonTitle),
    lessonLabel: toText(visit.lessonLabel),
    completedCount,
    totalCount,
    progressPercent: totalCount ? wholePercent(completedCount / totalCount) : 0,
    fromQuestionIndex: 0,
    toQuestionIndex: visit.index,
    lastQuestionKey: last?.[0] ?? '',
    lastQuestionText: visit.lastQuestionText,
    questionKeys: counted.map(([key]) => key),
    mistakeQuestionKeys: sums.mistakeKeys,
    sessionCompletedCount: sums.totalCount,
    correctCount: sums.correctCount,
    mistakeCount: sums.mistakeCount,
  };
}
