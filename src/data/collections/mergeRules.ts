/*
 * Merges two lists of the same kind, the device's given first and the cloud's second, into a new
 * list without changing either input. Books, course progress and mastered words go through
 * `mergeByKey`, each with its own key and join; sessions and learning days fold into maps of their
 * own. Course progress is normalized first, because its keys are read from the normalized fields,
 * and the sessions of a shared item are then merged in turn. Two entries are the same only if
 * their text keys are equal, so a change to a key function changes what is joined or dropped.
 */
import { deviceDay } from '@/app/values/days';
import { asList, asRecord, compareTexts, isRecord, type JsonRecord, toCount, toText } from '@/app/values/values';

// The first meeting of a device's collections with the cloud's, when nobody knows what they have in common: nothing is
// lost on either side. The cloud's entries come first, then those that only the device has.

type Entry = JsonRecord;

const lowerText = (value: unknown): string => toText(value).toLowerCase();

/** The time of a date in ms; 0 when it can't be read. */
const toDateMs = (value: unknown): number => new Date((value || 0) as string).getTime() || 0;

const records = (list: unknown): Entry[] => asList(list).filter(isRecord);

/**
 * Lays the cloud's entries down by key, then folds the device's in: a new key is appended, a taken one is joined.
 * Entries without a key are dropped.
 */
function mergeByKey<Kind extends Entry>(
  mine: readonly Kind[],
  cloud: readonly Kind[],
  keyOf: (entry: Kind) => string,
  join: (cloud: Kind, mine: Kind) => Kind,
): Kind[] {
  // A map keeps the place where a key first came in, so a joined entry stays at the cloud's
  // position. Of several cloud entries with one key the last holds; `join` runs only for the
  // device's entries.
  const merged = new Map(cloud.map((entry) => [keyOf(entry), entry]));
  for (const entry of mine) {
    const known = merged.get(keyOf(entry));
    merged.set(keyOf(entry), known ? join(known, entry) : entry);
  }
  // Entries without a key have gathered under the empty one, so a single delete removes those of
  // both sides.
  merged.delete('');
  return [...merged.values()];
}

// ---- Books

export function toItemKey(item: unknown): string {
  const { originalId, id, wid, english, word, courseId } = asRecord(item);
  // The last form contains '|' and is thus never empty, so `mergeByKey` doesn't drop an item that
  // has neither id nor text. An id 7 and a wid 7 give the same key.
  return lowerText(originalId || id) || lowerText(wid) || `${lowerText(english || word)}|${lowerText(courseId)}`;
}

function mergeBooks<Book extends Entry>(
  mine: readonly Book[],
  cloud: readonly Book[],
  bookKey: (book: Book) => string,
  field: string,
  itemKey: (item: Entry) => string,
): Book[] {
  // Runs before the merge because a book that only one side has never reaches the join below, yet
  // must come out with a list too.
  const withItems = (book: Book): Book => ({ ...book, [field]: asList(book[field]) });
  // The join returns its first argument, the cloud's item, so the device adds only items with new
  // keys.
  const joinItems = (theirs: unknown, ours: unknown) =>
    mergeByKey(records(ours), records(theirs), itemKey, (item) => item);
  // The device's fields go over the cloud's. The item list must come last, or the device's list
  // would replace the joined one.
  return mergeByKey(mine.map(withItems), cloud.map(withItems), bookKey, (theirs, ours) => ({
    ...theirs,
    ...ours,
    [field]: joinItems(theirs[field], ours[field]),
  }));
}

/** Dated books, the newest first. */
export const mergeByDate = <Book extends Entry>(
  mine: readonly Book[] = [],
  cloud: readonly Book[] = [],
  field = 'items',
): Book[] =>
  mergeBooks(mine, cloud, ({ date }) => String(date || ''), field, toItemKey).sort((one, other) =>
    compareTexts(String(other.date), String(one.date)),
  );

/**
 * Unlike in `toItemKey`, the case of letters counts in an id: 'X' and 'x' are two entries. Without
 * an id it is ignored, so 'Cat' and 'cat' both become 'cat||'.
 */
const toFavoriteKey = ({ id, english, word, courseId, coursePackName, packName }: Entry): string =>
  id ? String(id) : [english || word, courseId, coursePackName || packName].map(lowerText).join('|');

export const mergeFavoriteBooks = <Book extends Entry>(
  mine: readonly Book[] = [],
  cloud: readonly Book[] = [],
): Book[] => mergeBooks(mine, cloud, ({ id, name }) => String(id || name || ''), 'items', toFavoriteKey);

// ---- Course progress

/** Lessons whose id says "unit" are word lessons. Practice types of later versions stay as they are. */
const normalizeCourseProgressType = (type: unknown, courseId: unknown): string =>
  lowerText(courseId).includes('unit') ? 'word' : toText(type) || 'dictation';

const typeOf = ({ type, mode, courseId }: Entry): string => normalizeCourseProgressType(type || mode, courseId);

export function normalizeCourseProgressItem(item: Entry): Entry {
  const [coursePackId, courseId] = [toText(item.coursePackId), toText(item.courseId)];
  // A session may leave out its pack and course. They are filled in from the item, since
  // `getSessionMergeKey` sees the session alone.
  const sessions = records(item.sessions).map((session) => {
    const own = {
      ...session,
      coursePackId: toText(session.coursePackId || coursePackId),
      courseId: toText(session.courseId || courseId),
    };
    // The item's type must be asked before the default applies: a session without a type in a quiz
    // is a quiz, where `typeOf(session)` would say 'dictation'.
    const type = session.type || session.mode || item.type || item.mode;
    return { ...own, type: normalizeCourseProgressType(type, own.courseId) };
  });
  return { ...item, coursePackId, courseId, type: typeOf(item), sessions };
}

const toCourseProgressKey = ({ coursePackId, courseId, type }: Entry): string =>
  coursePackId && courseId ? [coursePackId, courseId, type].join('::') : '';

/**
 * Equal times go to the device, and so do two dates that can't be read, as both are 0. If the
 * device has no date, the cloud's is taken.
 */
const laterOf = (theirs: unknown, mine: unknown): unknown =>
  mine && toDateMs(mine) >= toDateMs(theirs) ? mine : theirs || mine;

/**
 * The completion count is the larger one, not the sum, because both sides may have counted the
 * same completions. Of a question that both have answered, the device's answer holds, as it does
 * for fields that the join doesn't name.
 */
export const mergeCourseProgress = <Item extends Entry>(
  mine: readonly Item[] = [],
  cloud: readonly Item[] = [],
): Item[] =>
  mergeByKey(
    mine.map(normalizeCourseProgressItem),
    cloud.map(normalizeCourseProgressItem),
    toCourseProgressKey,
    (theirs, ours) => ({
      ...theirs,
      ...ours,
      completionCount: Math.max(Number(theirs.completionCount) || 0, Number(ours.completionCount) || 0),
      lastCompletedAt: laterOf(theirs.lastCompletedAt, ours.lastCompletedAt),
      completedQuestions: { ...asRecord(theirs.completedQuestions), ...asRecord(ours.completedQuestions) },
      sessions: mergeProgressSessions(records(ours.sessions), records(theirs.sessions)),
    }),
  ) as Item[];

// ---- Sessions

const SESSIONS_KEPT = 50;

/**
 * A date before 1970 is a negative number and would pass as a time. `Math.max` turns it into 0, so
 * that `startedAt` gets its turn.
 */
const getSessionTimeMs = ({ endedAt, startedAt }: Entry): number =>
  Math.max(0, toDateMs(endedAt)) || Math.max(0, toDateMs(startedAt));

/** The device's day on which a session ended, else began, else today. */
function sessionDay({ endedAt, startedAt }: Entry): string {
  // Now stands in only when both dates are missing. A date that is there but can't be read gives
  // '', and `getSessionMergeKey` then turns to the id unless the session has a `sessionDate`.
  const time = new Date((endedAt || startedAt || Date.now()) as string);
  return Number.isNaN(time.getTime()) ? '' : deviceDay(time);
}

/**
 * Sessions of the same pack, course, type and day are one, whatever their ids, as in
 * 'p::c::dictation::2026-01-02'. The id serves only if one of these parts is missing, and
 * `position` only if the id is missing too, to keep such sessions of one list apart.
 */
export function getSessionMergeKey(session: Entry, position = 0): string {
  const { coursePackId, courseId, sessionDate, id, endedAt, startedAt } = session;
  const parts = [toText(coursePackId), toText(courseId), typeOf(session), toText(sessionDate) || sessionDay(session)];
  return parts.every(Boolean) ? parts.join('::') : toText(id) || `${endedAt || startedAt || 'session'}-${position}`;
}

/** One session of two that are the same: `second` was placed later. */
export function mergeSessionItems(first: Entry, second: Entry): Entry {
  // On a tie `second` wins, which is the device's when one session comes from each side.
  const later = getSessionTimeMs(second) >= getSessionTimeMs(first) ? second : first;
  const larger = (field: string) => Math.max(toCount(first[field]), toCount(second[field]));
  const latest = (field: string) => later[field] || second[field] || first[field];
  // `starts[0]` as the start value of the `reduce` below makes an empty list give undefined;
  // without it, `reduce` would throw.
  const starts = [first.startedAt, second.startedAt].filter(Boolean);
  // The set keeps the order of first sight: ['a', ''] and ['b', ' a '] give ['a', 'b'].
  const questionKeys = [
    ...new Set([first, second].flatMap((session) => asList(session.questionKeys).map(toText)).filter(Boolean)),
  ];
  const [completedCount, totalCount] = [larger('completedCount'), larger('totalCount')];
  // `later` is spread last so that its fields win, while a field that it lacks stays from the
  // other. The fields listed after it override all three spreads. With a total of 0 there is
  // nothing to divide by, so the larger stored percentage is taken.
  return {
    ...first,
    ...second,
    ...later,
    id: getSessionMergeKey(second) || getSessionMergeKey(first),
    sessionDate: second.sessionDate || first.sessionDate || sessionDay(later),
    startedAt: starts.reduce((one, other) => (toDateMs(other) < toDateMs(one) ? other : one), starts[0]),
    endedAt: latest('endedAt'),
    durationSeconds: larger('durationSeconds'),
    completedCount,
    totalCount,
    correctCount: larger('correctCount'),
    mistakeCount: larger('mistakeCount'),
    questionKeys,
    sessionCompletedCount: Math.max(larger('sessionCompletedCount'), questionKeys.length),
    progressPercent: totalCount ? Math.round((completedCount / totalCount) * 100) : larger('progressPercent'),
    lastQuestionKey: latest('lastQuestionKey') || '',
    lastQuestionText: latest('lastQuestionText') || '',
  };
}

export function mergeProgressSessions(mine: readonly unknown[] = [], cloud: readonly unknown[] = []): Entry[] {
  // The key is written into `id` before any join, as `mergeSessionItems` asks for the key again
  // without a position and must find the same one.
  const keyed = (sessions: readonly unknown[]) =>
    sessions.flatMap((session, position) =>
      isRecord(session) ? [{ ...session, id: getSessionMergeKey(session, position), type: typeOf(session) }] : [],
    );
  const merged = new Map<string, Entry>();
  // Unlike in `mergeByKey`, two cloud sessions with the same key are joined as well.
  for (const session of [...keyed(cloud), ...keyed(mine)]) {
    const known = merged.get(session.id);
    merged.set(session.id, known ? mergeSessionItems(known, session) : session);
  }
  // The sort must come before the cut, so that the latest remain. Sessions without a readable time
  // count as 0 and are cut first.
  return [...merged.values()]
    .sort((one, other) => getSessionTimeMs(other) - getSessionTimeMs(one))
    .slice(0, SESSIONS_KEPT);
}

// ---- Learning time

type Day = { date: string; duration: number };

/** Of each day the longer time, the oldest day first. Times are never added: both sides may have counted the same. */
export function mergeLearningDailyTimeList(mine: readonly Day[] = [], cloud: readonly Day[] = []): Day[] {
  const days = new Map<string, number>();
  for (const { date, duration } of [...cloud, ...mine]) {
    // A duration that can't be read or is negative counts as 0, and its day is listed all the
    // same.
    if (date) days.set(date, Math.max(days.get(date) ?? 0, Number(duration) || 0));
  }
  return [...days]
    .map(([date, duration]) => ({ date, duration }))
    .sort((one, other) => compareTexts(one.date, other.date));
}

// ---- Mastered list

function toMasteredKey(element: Entry): string {
  const { wid, english } = asRecord(element.content);
  // The record's own id comes last, since two records of one word can have different ids: 'mine'
  // and 'theirs', both with the wid 1, meet under the key '1'.
  return (
    lowerText(wid || element.wid) || lowerText(english || element.word || element.english) || lowerText(element.id)
  );
}

/** Of a word that both have mastered, the later record holds. */
export const mergeMasteredElements = <Element extends Entry>(
  mine: readonly Element[] = [],
  cloud: readonly Element[] = [],
): Element[] =>
  mergeByKey(mine, cloud, toMasteredKey, (theirs, ours) =>
    toDateMs(ours.masteredAt) >= toDateMs(theirs.masteredAt) ? { ...theirs, ...ours } : { ...ours, ...theirs },
  );
