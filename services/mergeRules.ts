import { isDeepStrictEqual } from 'node:util';
import { countOf, isFields, listOf, textOf, type Fields } from './values.ts';

/**
 * Two devices never wipe each other: what a device added, changed or removed since `base`, the copy that it last sent
 * or took, is applied to the cloud's copy. Without a `base` nothing counts as removed.
 */
export interface Copies<Content> {
  base: Content | undefined;
  device: Content;
  cloud: Content;
}

type Entries<Entry> = Map<string, Entry>;

/**
 * `settle` is asked when both sides changed an entry. What one side removed stays when the other has changed it since:
 * `rest` gives what is left of it then.
 */
function mergeEntries<Entry>(
  { base = new Map(), device, cloud }: Copies<Entries<Entry>>,
  settle: (entry: Copies<Entry>) => Entry = (entry) => entry.device,
  rest: (changed: Entry, before: Entry) => Entry = (changed) => changed,
): Entries<Entry> {
  const merged: Entries<Entry> = new Map();
  for (const key of new Set([...cloud.keys(), ...device.keys()])) {
    const before = base.get(key);
    const here = device.get(key);
    const there = cloud.get(key);
    if (here === undefined || there === undefined) {
      const left = (here ?? there)!;
      if (!isDeepStrictEqual(left, before)) merged.set(key, before === undefined ? left : rest(left, before));
    } else if (isDeepStrictEqual(here, before)) merged.set(key, there);
    else if (isDeepStrictEqual(there, before)) merged.set(key, here);
    else merged.set(key, settle({ base: before, device: here, cloud: there }));
  }
  return merged;
}

function mergeFields({ base, device, cloud }: Copies<Fields>, settle?: (entry: Copies<unknown>) => unknown): Fields {
  const entries = { base: base && fieldsOf(base), device: fieldsOf(device), cloud: fieldsOf(cloud) };
  return Object.fromEntries(mergeEntries(entries, settle));
}

const fieldsOf = (record: unknown): Entries<unknown> => new Map(isFields(record) ? Object.entries(record) : []);

/** The settings document, key by key down to the single setting. What says when it was saved holds whole. */
export function mergeSettings(copies: Copies<Fields>): Fields {
  return mergeFields(copies, ({ base, device, cloud }) => {
    if (!isFields(device) || !isFields(cloud)) return device;
    if (device.savedAt) return countOf(device.savedAt) >= countOf(cloud.savedAt) ? device : cloud;
    return mergeSettings({ base: isFields(base) ? base : undefined, device, cloud });
  });
}

// ---- Books

/** A word is the same word whatever its id: each device gives ids of its own. */
function wordKey(item: Fields): string {
  return textOf(item.english || item.word).toLowerCase() || `#${textOf(item.id)}`;
}

function byKey(list: unknown, keyOf: (entry: Fields) => string): Entries<Fields> {
  const entries: Entries<Fields> = new Map();
  for (const entry of listOf(list).filter(isFields)) {
    let key = keyOf(entry);
    while (entries.has(key)) key += '+'; // Two alike in one list stay two.
    entries.set(key, entry);
  }
  return entries;
}

interface BookRules {
  bookKey: (book: Fields) => string;
  /** The app counts after each upload that nothing it sent is missing. */
  sentItemsStay?: boolean;
}

function mergeBooks({ base, device, cloud }: Copies<unknown[]>, { bookKey, sentItemsStay }: BookRules): Fields[] {
  const before = byKey(base, bookKey);
  const here = byKey(device, bookKey);
  const there = byKey(cloud, bookKey);
  const merged: Fields[] = [];
  for (const key of new Set([...there.keys(), ...here.keys()])) {
    const books = { base: before.get(key), device: here.get(key), cloud: there.get(key) };
    const itemsOf = (book: Fields | undefined) => byKey(book?.items, wordKey);
    const items = mergeEntries({
      base: itemsOf(books.base),
      device: itemsOf(books.device),
      cloud: itemsOf(books.cloud),
    });
    if (sentItemsStay) for (const [word, item] of itemsOf(books.device)) if (!items.has(word)) items.set(word, item);
    // A book that the other side removed stays only for what was put into it since.
    const removed = books.base && !(books.device && books.cloud);
    if (removed && items.size === 0) continue;
    merged.push({ ...mergeBookFields(books), items: [...items.values()] });
  }
  return merged;
}

function mergeBookFields({ base, device, cloud }: { base?: Fields; device?: Fields; cloud?: Fields }): Fields {
  if (!device || !cloud) return { ...(device ?? cloud) };
  const updatedAt = later(device.updatedAt, cloud.updatedAt);
  return { ...mergeFields({ base, device, cloud }), ...(updatedAt && { updatedAt }) };
}

export function mergeFavouriteBooks(copies: Copies<unknown[]>): Fields[] {
  return mergeBooks(copies, { bookKey: (book) => textOf(book.id || book.name) });
}

export function mergeReviewBooks(copies: Copies<unknown[]>): Fields[] {
  return mergeBooks(copies, { bookKey: dateOf, sentItemsStay: true }).sort(newestFirst(dateOf));
}

const dateOf = (book: Fields) => textOf(book.date);

/** One word of the mistake books with the day it stands under. */
interface Mistake {
  date: string;
  item: Fields;
}

/** A word sits only in its latest mistake book, and its misses add up over devices too. */
export function mergeMistakeBooks({ base, device, cloud }: Copies<unknown[]>): Fields[] {
  const copies = { base: base && mistakesOf(base), device: mistakesOf(device), cloud: mistakesOf(cloud) };
  const mistakes = mergeEntries(
    copies,
    (word) => withMisses(word.device.date >= word.cloud.date ? word.device : word.cloud, base, word),
    (word, before) => withMisses(word, base, { base: before, device: word, cloud: undefined }),
  );
  const [before, here, there] = [base, device, cloud].map((books) => byKey(books, dateOf));
  const unforgiven = mistakes.values().filter(({ item }) => item.wrongCount !== 0);
  const days = Map.groupBy(unforgiven, ({ date }) => date);
  const merged = [...days].map(([date, mistakesOfDay]): Fields => {
    // Books of earlier versions hold their words under "items".
    const { items: _, ...book } = mergeBookFields({
      base: before?.get(date),
      device: here?.get(date),
      cloud: there?.get(date),
    });
    return { ...book, mistakes: mistakesOfDay.map(({ item }) => item) };
  });
  return merged.sort(newestFirst(dateOf));
}

/** Each miss has a name; of those that earlier versions recorded, only the number is known. */
function missesOf(word: Mistake | undefined): { named: string[]; unnamed: number } {
  if (!word) return { named: [], unnamed: 0 };
  const count = countOf(word.item.wrongCount) || 1;
  const named = listOf(word.item.misses).map(textOf).slice(-count);
  return { named, unnamed: count - named.length };
}

/** The word with the misses of both sides, but for those that either has forgiven since `base`. */
function withMisses(word: Mistake, base: unknown, copies: Copies<Mistake | undefined>): Mistake {
  const namesOf = (copy: Mistake | undefined) => new Map(missesOf(copy).named.map((name) => [name, name]));
  const names = mergeEntries({
    base: namesOf(copies.base),
    device: namesOf(copies.device),
    cloud: namesOf(copies.cloud),
  });
  const wrongCount = names.size + addedUp(base, copies, (copy) => missesOf(copy).unnamed);
  return { ...word, item: { ...word.item, misses: [...names.keys()].sort(), wrongCount } };
}

function mistakesOf(books: unknown[]): Entries<Mistake> {
  const mistakes: Entries<Mistake> = new Map();
  for (const book of books.filter(isFields)) {
    const date = dateOf(book);
    for (const item of listOf(book.mistakes ?? book.items).filter(isFields)) {
      const kept = mistakes.get(wordKey(item));
      if (!kept || kept.date < date) mistakes.set(wordKey(item), { date, item });
    }
  }
  return mistakes;
}

// ---- Mastered list

/** Newest first; each English text and each word id once. */
export function mergeMastered({ base, device, cloud }: Copies<unknown[]>): Fields[] {
  const contentOf = (element: Fields) => (isFields(element.content) ? element.content : element);
  const elementsOf = (list: unknown[]) => byKey(list, (element) => wordKey({ id: element.id, ...contentOf(element) }));
  const masteredAt = (element: Fields) => textOf(element.masteredAt);
  const merged = mergeEntries(
    { base: base && elementsOf(base), device: elementsOf(device), cloud: elementsOf(cloud) },
    (element) => (masteredAt(element.device) >= masteredAt(element.cloud) ? element.device : element.cloud),
  );
  const wordIds = new Set<string>();
  return [...merged.values()].sort(newestFirst(masteredAt)).filter((element) => {
    const wordId = textOf(contentOf(element).wid);
    const isNew = !wordIds.has(wordId);
    if (wordId) wordIds.add(wordId);
    return isNew;
  });
}

// ---- Course progress

export function mergeCourseProgress({ base, device, cloud }: Copies<unknown[]>): Fields[] {
  const itemsOf = (list: unknown[]) =>
    byKey(list, ({ coursePackId, courseId, type }) => [coursePackId, courseId, type].map(textOf).join('::'));
  const merged = mergeEntries(
    { base: base && itemsOf(base), device: itemsOf(device), cloud: itemsOf(cloud) },
    (item) => ({
      ...mergeFields(item),
      completionCount: addedUp(base, item, ({ completionCount }) => completionCount),
      learnDurationSeconds: addedUp(base, item, ({ learnDurationSeconds }) => learnDurationSeconds, isOtherPass),
      lastCompletedAt: later(item.device.lastCompletedAt, item.cloud.lastCompletedAt) || null,
      completedQuestions: mergeFields({
        base: fieldsIn(item.base, 'completedQuestions'),
        device: fieldsIn(item.device, 'completedQuestions'),
        cloud: fieldsIn(item.cloud, 'completedQuestions'),
      }),
      sessions: mergeSessions({
        base: base && listOf(item.base?.sessions),
        device: listOf(item.device.sessions),
        cloud: listOf(item.cloud.sessions),
      }),
    }),
  );
  return [...merged.values()];
}

/** Each completion begins a new pass, and its seconds at 0. Seconds as before are those of the last pass still. */
const isOtherPass = (item: Fields, before: Fields): boolean =>
  countOf(item.completionCount) !== countOf(before.completionCount) &&
  countOf(item.learnDurationSeconds) !== countOf(before.learnDurationSeconds);

const sessionsKept = 50;

/** Both devices may have studied one lesson on one day: that is one session, and the time adds up. */
function mergeSessions({ base, device, cloud }: Copies<unknown[]>): Fields[] {
  const sessionsOf = (list: unknown[]) => byKey(list, ({ id }) => textOf(id));
  const endedAt = (session: Fields) => textOf(session.endedAt);
  const merged = mergeEntries(
    { base: base && sessionsOf(base), device: sessionsOf(device), cloud: sessionsOf(cloud) },
    (session) => {
      const both = [session.cloud, session.device].sort(newestFirst(endedAt));
      const each = (fields: string[], join: (field: string) => unknown) =>
        Object.fromEntries(fields.map((field) => [field, join(field)]));
      return {
        ...both[0],
        startedAt: both
          .map(({ startedAt }) => textOf(startedAt))
          .filter(Boolean)
          .sort()[0],
        isCourseCompleted: both.some(({ isCourseCompleted }) => isCourseCompleted === true),
        ...each(['durationSeconds', 'sessionCompletedCount', 'correctCount', 'mistakeCount'], (field) =>
          addedUp(base, session, (copy) => copy[field]),
        ),
        ...each(['completedCount', 'totalCount', 'progressPercent'], (field) =>
          Math.max(...both.map((copy) => countOf(copy[field]))),
        ),
        ...each(['questionKeys', 'mistakeQuestionKeys'], (field) => [
          ...new Set(both.flatMap((copy) => listOf(copy[field]))),
        ]),
      };
    },
  );
  return [...merged.values()].sort(newestFirst(endedAt)).slice(0, sessionsKept);
}

// ---- Learning time

/** Seconds by day. A device sends what it counted or what it took from the cloud, whichever is more: the larger holds. */
export function mergeLearningTime({ device, cloud }: Copies<Fields>): Fields {
  const largerOfEachDay = (field: string) => {
    const [here, there] = [fieldsIn(device, field), fieldsIn(cloud, field)];
    return Object.fromEntries(
      Object.keys({ ...there, ...here }).map((day) => [day, Math.max(countOf(here[day]), countOf(there[day]))]),
    );
  };
  return {
    learningTimeHistory: largerOfEachDay('learningTimeHistory'),
    aiTalkTimeHistory: largerOfEachDay('aiTalkTimeHistory'),
  };
}

// ---- Shared by the rules above

function fieldsIn(record: Fields | undefined, field: string): Fields {
  const fields = record?.[field];
  return isFields(fields) ? fields : {};
}

/**
 * What both sides counted since `base`, unless both have begun anew since. When nobody knows what the device had before,
 * the larger count is the safe one.
 */
function addedUp<Entry>(
  base: unknown,
  { base: before, device, cloud }: Copies<Entry>,
  count: (entry: Entry) => unknown,
  isNew: (entry: Entry, before: Entry) => boolean = () => false,
): number {
  const [here, there] = [countOf(count(device)), countOf(count(cloud))];
  if (!base) return Math.max(here, there);
  const isCommon = before !== undefined && !(isNew(device, before) && isNew(cloud, before));
  return Math.max(0, here + there - (isCommon ? countOf(count(before)) : 0));
}

/** Times are ISO texts, so the later one is the larger text. */
function later(one: unknown, other: unknown): string {
  return textOf(one) > textOf(other) ? textOf(one) : textOf(other);
}

function newestFirst(timeOf: (entry: Fields) => string): (one: Fields, other: Fields) => number {
  return (one, other) => (timeOf(one) === timeOf(other) ? 0 : timeOf(one) > timeOf(other) ? -1 : 1);
}
