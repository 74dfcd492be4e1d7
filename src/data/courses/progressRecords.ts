/*
 * Brings raw progress into one normal form, then joins, extends and replaces it.
 * `normalizeProgressItem` also normalizes the answers and sessions within an item, and
 * `joinProgressItems` leaves one item per key. Single changes go through `changeProgress`, which
 * gives a new list, or the same one if nothing changed. The positions of a list's items are cached
 * at the first search, so a list must not be altered after that.
 */
import { shanghaiDay } from '@/app/values/days';
import { asList, asRecord, isRecord, type JsonRecord, toText, wholePercent } from '@/app/values/values';
import {
  getSessionMergeKey,
  mergeSessionItems,
  normalizeCourseProgressType,
  SESSIONS_KEPT,
} from '@/data/collections/merge';

// A learner's progress: one item for each course and way to practise. Items are never changed in place.

const PROGRESS_TYPES = ['word', 'dictation', 'copy', 'choose', 'learn', 'speaking', 'walkman'] as const;
export type ProgressType = (typeof PROGRESS_TYPES)[number];

/** A later version of the app on another device can store other types. */
export type StoredProgressType = ProgressType | (string & {});

type CompletedQuestion = JsonRecord & { accuracyRate: number };
export type CompletedQuestions = Record<string, CompletedQuestion>;

/** What a learner did on one day in a course, in one way to practise. */
export type ProgressSession = JsonRecord & {
  /** "<coursePackId>::<courseId>::<type>::<sessionDate>" */
  id: string;
  isCourseCompleted: boolean;
  coursePackId: string;
  courseId: string;
  type: StoredProgressType;
  sessionDate: string;
  startedAt: string;
  endedAt: string;
  durationSeconds: number;
  lessonTitle: string;
  lessonLabel: string;
  completedCount: number;
  /**
   * 0 means unknown: `completedCount` then has no upper limit.
   */
  totalCount: number;
  progressPercent: number;
  fromQuestionIndex: number;
  toQuestionIndex: number;
  lastQuestionKey: string;
  lastQuestionText: string;
  questionKeys: string[];
  mistakeQuestionKeys: string[];
  sessionCompletedCount: number;
  correctCount: number;
  mistakeCount: number;
};

export type ProgressItem = JsonRecord & {
  coursePackId: string;
  courseId: string;
  type: StoredProgressType;
  completionCount: number;
  /** Studied since the course was last finished. */
  learnDurationSeconds: number;
  lastCompletedAt: string | null;
  completedQuestions: CompletedQuestions;
  /** The newest first. */
  sessions: ProgressSession[];
};

// ---- Single values

export function normalizeCount(value: unknown): number {
  // "12.4" gives 12; -3, infinity and text that is no number give 0.
  const count = Number(value);
  return Number.isFinite(count) ? Math.max(0, Math.round(count)) : 0;
}

const clampCompletedCount = (completed: unknown, total: number): number =>
  total ? Math.min(normalizeCount(completed), total) : normalizeCount(completed);

const normalizePercent = (value: unknown): number => Math.min(100, normalizeCount(value));

/**
 * `total` must not be 0: the callers rule that out first.
 */
const percentOf = (completed: number, total: number): number => wholePercent(completed / total);

const timeOf = (value: unknown): number => (value ? new Date(value as string).getTime() || 0 : 0);

/**
 * `toISOString` throws on an invalid date, so `timeOf` is asked first; it gives 0 for empty and
 * unreadable values. The empty text lets callers go on to their next choice with `||`.
 */
const normalizeIsoDate = (value: unknown): string => (timeOf(value) ? new Date(value as string).toISOString() : '');

/** Unknown types become "dictation". */
export function normalizeProgressType(type: unknown, courseId: unknown = ''): ProgressType {
  const practice = normalizeCourseProgressType({ courseId, type });
  return PROGRESS_TYPES.find((known) => known === practice) ?? 'dictation';
}

export function normalizeAccuracyRate(value: unknown): number {
  const rate = Number(value);
  // An answer without a rate counts as fully right. null isn't caught here: `Number(null)` is 0.
  if (!Number.isFinite(rate)) return 1;
  return Math.round(Math.min(1, Math.max(0, rate)) * 1000) / 1000;
}

export const normalizeCompletedQuestions = (questions: unknown): CompletedQuestions =>
  Object.fromEntries(
    Object.entries(asRecord(questions)).flatMap(([key, answer]) =>
      key && isRecord(answer) ? [[key, { ...answer, accuracyRate: normalizeAccuracyRate(answer.accuracyRate) }]] : [],
    ),
  );

// ---- Sessions

const normalizeQuestionKeys = (keys: unknown): string[] => asList(keys).map(toText).filter(Boolean);

export function normalizeProgressSession(session: unknown, now: number, position = 0): ProgressSession | null {
  if (!isRecord(session)) return null;
  const coursePackId = toText(session.coursePackId);
  const courseId = toText(session.courseId);
  const type = normalizeCourseProgressType(session);

  // With `||`, a 0 or an empty text also gives way to the older field names.
  const durationSeconds = normalizeCount(session.durationSeconds || session.learnDurationSeconds || session.duration);
  const endedAt = normalizeIsoDate(session.endedAt || session.completedAt || session.time) || normalizeIsoDate(now);
  // Needs the end and the seconds from above: 90 seconds that ended at 04:00:00 began at 03:58:30.
  const startedAt = normalizeIsoDate(session.startedAt) || normalizeIsoDate(timeOf(endedAt) - durationSeconds * 1000);
  // A session that ended on 2 January at 20:00 UTC belongs to 3 January, as Shanghai is 8 hours
  // ahead.
  const sessionDate = toText(session.sessionDate) || shanghaiDay(timeOf(endedAt));

  const isCourseCompleted = session.isCourseCompleted === true;
  const totalCount = normalizeCount(session.totalCount);
  const isComplete = isCourseCompleted && totalCount > 0;
  // A finished course counts in full: 5 of 20 becomes 20. Otherwise the total is the limit: 25 of
  // 20 becomes 20.
  const completedCount = isComplete ? totalCount : clampCompletedCount(session.completedCount, totalCount);
  // A given percentage is kept unless the course is finished. A missing one is worked out, except
  // with a total of 0, where it becomes 0 without a division.
  const isPercentGiven = !isComplete && (session.progressPercent !== undefined || !totalCount);

  // Built from the normalized fields, so that a raw session and its normalized copy can be
  // recognized as one and aren't counted twice.
  const id = getSessionMergeKey({ ...session, coursePackId, courseId, type, sessionDate, endedAt }, position);
  if (!id) return null;

  // The spread comes first: fields that aren't known here survive, and the normalized ones replace
  // their raw values.
  return {
    ...session,
    id,
    isCourseCompleted,
    coursePackId,
    courseId,
    type,
    sessionDate,
    startedAt,
    endedAt,
    durationSeconds,
    lessonTitle: toText(session.lessonTitle || session.courseTitle),
    lessonLabel: toText(session.lessonLabel),
    completedCount,
    totalCount,
    progressPercent: isPercentGiven ? normalizePercent(session.progressPercent) : percentOf(completedCount, totalCount),
    fromQuestionIndex: normalizeCount(session.fromQuestionIndex),
    toQuestionIndex: normalizeCount(session.toQuestionIndex),
    lastQuestionKey: toText(session.lastQuestionKey),
    lastQuestionText: toText(session.lastQuestionText),
    questionKeys: normalizeQuestionKeys(session.questionKeys),
    mistakeQuestionKeys: normalizeQuestionKeys(session.mistakeQuestionKeys),
    sessionCompletedCount: normalizeCount(session.sessionCompletedCount),
    correctCount: normalizeCount(session.correctCount),
    mistakeCount: normalizeCount(session.mistakeCount),
  };
}

function mergeProgressSession(first: ProgressSession, second: ProgressSession): ProgressSession {
  const merged = mergeSessionItems({ mine: first, theirs: second }, false) as ProgressSession;
  const { isCourseCompleted, totalCount } = merged;
  if (!totalCount) return merged;
  // Worked out anew, since one of the two may have finished the course: 4 of 10 and a finish give
  // 10 and 100 percent.
  const completedCount = isCourseCompleted ? totalCount : clampCompletedCount(merged.completedCount, totalCount);
  return { ...merged, completedCount, progressPercent: percentOf(completedCount, totalCount) };
}

/** ISO times can be compared as texts. */
const newestFirst = (one: ProgressSession, other: ProgressSession): number =>
  one.endedAt === other.endedAt ? 0 : one.endedAt < other.endedAt ? 1 : -1;

function joinSessions(sessions: readonly ProgressSession[]): ProgressSession[] {
  const joined = new Map<string, ProgressSession>();
  for (const session of sessions) {
    const known = joined.get(session.id);
    joined.set(session.id, known ? mergeProgressSession(known, session) : session);
  }
  // Joining comes before the cut, so that sessions with one id take up one place; sorting comes
  // before it, so that the oldest are dropped.
  return [...joined.values()].sort(newestFirst).slice(0, SESSIONS_KEPT);
}

export const normalizeProgressSessions = (sessions: unknown, now: number): ProgressSession[] =>
  joinSessions(asList(sessions).flatMap((session, position) => normalizeProgressSession(session, now, position) ?? []));

/**
 * Joins the new session with the one of the same id, if there is one. A session that can't be
 * normalized gives back the same item, which `changeProgress` takes for no change.
 */
export function appendProgressSessionToItem(item: ProgressItem, session: unknown, now: number): ProgressItem {
  const added = normalizeProgressSession(session, now);
  return added ? { ...item, sessions: joinSessions([...item.sessions, added]) } : item;
}

// ---- Items

/** The fields that identify an item. */
export type ProgressPlace = Pick<ProgressItem, 'coursePackId' | 'courseId' | 'type'>;

export function progressPlace(coursePackId: unknown, courseId: unknown, type: unknown): ProgressPlace | null {
  const place = { coursePackId: toText(coursePackId), courseId: toText(courseId) };
  if (!place.coursePackId || !place.courseId) return null;
  return { ...place, type: normalizeProgressType(type, place.courseId) };
}

const progressKey = ({ coursePackId, courseId, type }: ProgressPlace): string =>
  [coursePackId, courseId, type].join('::');

export const freshProgressItem = (place: ProgressPlace): ProgressItem => ({
  ...place,
  completionCount: 0,
  learnDurationSeconds: 0,
  lastCompletedAt: null,
  completedQuestions: {},
  sessions: [],
});

/**
 * Gives null without a pack or course. The type is set twice: the one from `place` turns unknown
 * types into "dictation", so the type from the record itself is put over it.
 */
export function normalizeProgressItem(item: unknown, now: number): ProgressItem | null {
  const source = asRecord(item);
  const place = progressPlace(source.coursePackId, source.courseId, source.type || source.mode);
  return (
    place && {
      ...source,
      ...place,
      type: normalizeCourseProgressType(source),
      completionCount: typeof source.completionCount === 'number' ? source.completionCount : 0,
      learnDurationSeconds: normalizeCount(source.learnDurationSeconds),
      lastCompletedAt: (source.lastCompletedAt || null) as string | null,
      completedQuestions: normalizeCompletedQuestions(source.completedQuestions),
      sessions: normalizeProgressSessions(source.sessions, now),
    }
  );
}

/**
 * Sessions are sorted, so the first is the newest. The empty text comes before any time.
 */
const lastUsedAt = ({ lastCompletedAt, sessions }: ProgressItem): string =>
  lastCompletedAt || sessions[0]?.endedAt || '';

function mergeProgressItem(first: ProgressItem, second: ProgressItem): ProgressItem {
  const later = lastUsedAt(second) >= lastUsedAt(first) ? second : first;
  // If the later item was never finished, the completion time of the other is kept. Seconds add
  // up, but completions don't: counts of 2 and 1 give 2. For a question answered in both, the
  // second item's answer wins.
  return {
    ...first,
    ...second,
    completionCount: Math.max(normalizeCount(first.completionCount), normalizeCount(second.completionCount)),
    learnDurationSeconds: first.learnDurationSeconds + second.learnDurationSeconds,
    lastCompletedAt: later.lastCompletedAt || second.lastCompletedAt || first.lastCompletedAt,
    completedQuestions: { ...first.completedQuestions, ...second.completedQuestions },
    sessions: joinSessions([...first.sessions, ...second.sessions]),
  };
}

/** In the older form, one practice can have items of several types: these are merged. */
export function joinProgressItems(items: readonly ProgressItem[]): ProgressItem[] {
  const joined = new Map<string, ProgressItem>();
  for (const item of items) {
    const known = joined.get(progressKey(item));
    joined.set(progressKey(item), known ? mergeProgressItem(known, item) : item);
  }
  return [...joined.values()];
}

type Positions = ReadonlyMap<string, number>;

/**
 * Keyed by the list itself: the cache doesn't keep a list alive that nobody else holds.
 */
const knownPositions = new WeakMap<readonly ProgressItem[], Positions>();

function positionsIn(list: readonly ProgressItem[]): Positions {
  // If two items had the same key, only the last would be found, so a list must be joined before
  // it's searched.
  const known = knownPositions.get(list) ?? new Map(list.map((item, index) => [progressKey(item), index]));
  knownPositions.set(list, known);
  return known;
}

export const findProgressIndex = (list: readonly ProgressItem[], place: ProgressPlace): number =>
  positionsIn(list).get(progressKey(place)) ?? -1;

/** If the function returns undefined, nothing changes. */
export type ProgressUpdate = (item: ProgressItem | undefined) => ProgressItem | undefined;

export function changeProgress(
  list: readonly ProgressItem[],
  place: ProgressPlace,
  update: ProgressUpdate,
): readonly ProgressItem[] {
  const index = findProgressIndex(list, place);
  // For an unknown place the index is -1 and `list[-1]` is undefined: the update decides whether a
  // new item begins.
  const changed = update(list[index]);
  if (!changed || changed === list[index]) return list;
  if (index < 0) return [...list, changed];
  const replaced = list.slice();
  replaced[index] = changed;
  // No item has moved, so the positions are handed on instead of being built again. That holds
  // only if the update keeps the item's pack, course and type.
  knownPositions.set(replaced, positionsIn(list));
  return replaced;
}
