import { shanghaiDay } from '@/app/values/days';
import { asRecord, isRecord, type JsonRecord, toText, wholePercent } from '@/app/values/values';
import { isMistake } from '@/data/courses/practiceTypes';
import { type CompletedQuestions, normalizeAccuracyRate, type ProgressType } from '@/data/courses/progressRecords';
import { MAX_MISSED_SECONDS } from '@/data/time/studyDays';

/** Asked at `s` and answered at `e`, in ms. `time` is the seconds between, up to `MAX_MISSED_SECONDS`. */
export type QuestionRecord = JsonRecord & { s: number; e: number; time: number; accuracyRate: number };

export type Answers = Readonly<Record<string, QuestionRecord>>;

const roundTo = (value: number, decimals: number): number => Math.round(value * 10 ** decimals) / 10 ** decimals;

type Answered = { startedAt: number; now: number; accuracyRate: number };

export function createRecord({ startedAt, now, accuracyRate }: Answered): QuestionRecord {
  const rate = Number.isFinite(accuracyRate) ? Math.min(1, Math.max(0, accuracyRate)) : 1;
  const start = Math.min(startedAt, now);
  // The computer can have slept between question and answer.
  const seconds = Math.min((now - start) / 1000, MAX_MISSED_SECONDS);
  return { s: start, e: now, time: roundTo(seconds, 2), accuracyRate: roundTo(rate, 4) };
}

const numberOf = (value: unknown): number => (Number.isFinite(Number(value)) ? Math.max(0, Number(value)) : 0);

/** Keys with "__" at the start contain other data than answers. */
export const recordsOf = (stored: CompletedQuestions | null | undefined): Record<string, QuestionRecord> =>
  Object.fromEntries(
    Object.entries(asRecord(stored)).flatMap(([key, value]) => {
      if (!key || key.startsWith('__') || !isRecord(value)) return [];
      const [s, e] = [numberOf(value.s), numberOf(value.e)];
      const accuracyRate = normalizeAccuracyRate(value.accuracyRate);
      return [[key, { ...value, s, e, time: numberOf(value.time), accuracyRate }]];
    }),
  );

const PRACTICE_DAY_BEGINS_MS = 4 * 3_600_000;

/** Begins at 4:00, so that a practice goes on after midnight. */
export const practiceDay = (now: number): string => shanghaiDay(now - PRACTICE_DAY_BEGINS_MS);

/** Answers of the older form have no time. They count as today's, so that nothing is asked again. */
export const answersOfToday = (stored: unknown, now: number): CompletedQuestions =>
  Object.fromEntries(
    Object.entries(asRecord(stored) as CompletedQuestions).filter(([, answer]) => {
      const answeredAt = numberOf(asRecord(answer).e);
      return !answeredAt || practiceDay(answeredAt) === practiceDay(now);
    }),
  );

export const secondsStudiedBefore = (answers: Answers, moment: number): number =>
  Math.round(Object.values(answers).reduce((sum, { s, time }) => sum + (s < moment ? numberOf(time) : 0), 0));

export type Sums = {
  totalCount: number;
  correctCount: number;
  mistakeCount: number;
  /** The average, or null without answers. */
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
  startedAt: number;
  /** Since the last save, as each save makes a new session. */
  durationSeconds: number;
  answers: Answers;
  /** The first score of each question in this visit, also of those that were missed and are still open. */
  firstRates?: Readonly<Record<string, number>>;
  totalCount: number;
  index: number;
  lastQuestionText: string;
  isCourseCompleted: boolean;
  now: number;
};

export function createSession(visit: Visit): JsonRecord {
  const { answers, firstRates = {}, startedAt, now, totalCount, isCourseCompleted } = visit;
  const all = Object.entries(answers);
  const ofVisit = all.filter(([, { s, e }]) => (s || e) >= startedAt);
  const counted = ofVisit.length ? ofVisit : all;
  const sums = sumRecords(Object.fromEntries(counted), visit.type);
  const missed = Object.keys(firstRates).filter((key) => isMistake(visit.type, firstRates[key]!));
  const mistakeQuestionKeys = [...new Set([...sums.mistakeKeys, ...missed])];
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
    // A finished lesson's answers are deleted, so its session is the only one that knows which questions it had.
    questionKeys: (isCourseCompleted ? all : counted).map(([key]) => key),
    mistakeQuestionKeys,
    sessionCompletedCount: sums.totalCount,
    correctCount: sums.correctCount,
    mistakeCount: mistakeQuestionKeys.length,
  };
}
