// Merges two copies of a learner's collection, given the last copy that both sides had (three-way merge).
//
// The services use this file, too. It must import nothing, as they can't resolve the app's paths.

export type Fields = Record<string, unknown>;

export type Copies<Copy> = {
  /** The last copy that both sides had; undefined before the first sync. */
  base?: Copy | undefined;
  mine: Copy;
  theirs: Copy;
};

export type ItemRow = { book: string; item: Fields };
type BookRow = { book: string; fields: Fields };
export type Row = ItemRow | BookRow;

/** Keys come from the content, such as an English word, since ids differ between devices. */
export type Rows = Map<string, Row>;

/** A list without books counts as a single book with the name "". */
type Book = { name: string; fields?: Fields; items: readonly Fields[] };

export type Rule = {
  booksOf(list: readonly unknown[]): Book[];
  keyOf(item: Fields, book: string): string;
  listOf(books: readonly Book[]): Fields[];
  restoreFields?(name: string): Fields;
  keepsEmptyBooks?: boolean;
  hasEachWordOnce?: boolean;
  /** For an item that both sides have changed. Without this function, `mine` wins. */
  resolveConflict?(copies: Copies<ItemRow>, isFirstSync: boolean): ItemRow | null;
  withoutOutdated?(old: ItemRow, newer: ItemRow): ItemRow;
  /** For an item that one side has removed and the other has changed. Returns null if it stays removed. */
  resolveDeleteConflict?(changed: ItemRow, base: ItemRow): ItemRow | null;
};

// ---- Reading values of any type

const isFields = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
const fieldsIn = (value: unknown): Fields => (isFields(value) ? value : {});
const listIn = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);
const textIn = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value).trim() : '';
const countIn = (value: unknown): number => {
  const count = Number(value ?? 0);
  return Number.isFinite(count) && count > 0 ? count : 0;
};

/** As in JSON, an undefined field counts as missing. */
export function isEqual(one: unknown, other: unknown): boolean {
  if (one === other) return true;
  if (Array.isArray(one))
    return Array.isArray(other) && one.length === other.length && one.every((value, at) => isEqual(value, other[at]));
  if (!isFields(one) || !isFields(other)) return false;
  const hasSame = (names: string[]) => names.every((name) => isEqual(one[name], other[name]));
  return hasSame(Object.keys(one)) && hasSame(Object.keys(other).filter((name) => !Object.hasOwn(one, name)));
}

const laterIsoTime = (one: unknown, other: unknown): string =>
  textIn(one) > textIn(other) ? textIn(one) : textIn(other);

const newestFirst =
  <Entry>(timeOf: (entry: Entry) => string) =>
  (one: Entry, other: Entry): number =>
    timeOf(one) === timeOf(other) ? 0 : timeOf(one) > timeOf(other) ? -1 : 1;

// ---- Records, field by field

/** Keeps a field that one side has removed but the other has changed. */
function mergeMembers(
  { base = {}, mine, theirs }: Copies<Fields>,
  resolveConflict: (copies: Copies<unknown>) => unknown = ({ mine: value }) => value,
): Fields {
  const merged = { ...theirs };
  for (const name of new Set([...Object.keys(base), ...Object.keys(mine)])) {
    const [before, here, there] = [base[name], mine[name], theirs[name]];
    if (isEqual(here, before)) continue;
    if (here === undefined) {
      if (isEqual(there, before)) delete merged[name];
    } else if (there === undefined || isEqual(there, before)) merged[name] = here;
    else merged[name] = resolveConflict({ base: before, mine: here, theirs: there });
  }
  return merged;
}

/** Merges nested fields, too. But of two records with a `savedAt`, the later one wins. */
export const mergeFields = (copies: Copies<Fields>): Fields =>
  mergeMembers(copies, ({ base, mine, theirs }) => {
    if (!isFields(mine) || !isFields(theirs)) return mine;
    if (mine.savedAt) return countIn(theirs.savedAt) > countIn(mine.savedAt) ? theirs : mine;
    return mergeFields({ base: fieldsIn(base), mine, theirs });
  });

/**
 * Adds up what both sides have counted since the last sync. At the first sync, both can have counted the same answers,
 * so the larger count wins.
 */
const addUp = (base: unknown, mine: unknown, theirs: unknown, isFirstSync: boolean): number =>
  isFirstSync ? Math.max(countIn(mine), countIn(theirs)) : Math.max(0, countIn(mine) + countIn(theirs) - countIn(base));

// ---- Books of words

/** Words that are others in small letters: "May" is a month. A test finds them in the dictionary. */
const OTHER_IN_SMALL_LETTERS = new Set(
  'AD AM China DOS Frank HR IT March May PIN Pole Polish RAM RIP Turkey US WHO'.split(' '),
);

/** The text by which a learner's words are compared: "Apple" and "apple" are one word, "May" and "may" are two. */
export const foldCase = (text: string): string => (OTHER_IN_SMALL_LETTERS.has(text) ? text : text.toLowerCase());

export function wordOf(item: Fields): string {
  const { english, word } = item.content ? fieldsIn(item.content) : item;
  return foldCase(textIn(english) || textIn(word));
}

const toItemKey = (item: Fields): string => wordOf(item) || `#${textIn(item.id)}`;

// With these maps, a merge returns unchanged books as the same objects.
const fieldsOfBook = new WeakMap<Fields, Fields>();
const bookOfFields = new WeakMap<Fields, Fields>();

function ownFields(book: Fields, field: string): Fields {
  let fields = fieldsOfBook.get(book);
  if (!fields) {
    fields = { ...book, [field]: [] };
    fieldsOfBook.set(book, fields);
    bookOfFields.set(fields, book);
  }
  return fields;
}

function withItems({ fields = {}, items }: Book, field: string): Fields {
  const before = bookOfFields.get(fields);
  const known = listIn(before?.[field]);
  const isSame = before && known.length === items.length && items.every((item, at) => item === known[at]);
  return isSame ? before : { ...fields, [field]: items };
}

const booksWith = (field: string, nameOf: (book: Fields) => string): Pick<Rule, 'booksOf' | 'keyOf' | 'listOf'> => ({
  booksOf: (list) =>
    list.filter(isFields).map((book) => ({
      name: nameOf(book),
      fields: ownFields(book, field),
      items: listIn(book[field]).filter(isFields),
    })),
  keyOf: (item, book) => `${book}/${toItemKey(item)}`,
  listOf: (books) => books.map((book) => withItems(book, field)),
});

const dateOf = (book: Fields): string => textIn(book.date);

const dailyBooksWith = (field: string, id: string): Omit<Rule, 'resolveConflict'> => {
  const rule = booksWith(field, dateOf);
  return {
    ...rule,
    listOf: (books) => rule.listOf(books).sort(newestFirst(dateOf)),
    restoreFields: (date) => ({ id: `${id}-${date}`, date }),
  };
};

// ---- Misses: a word's wrong answers

type Misses = {
  ids: readonly string[];
  /** In the older form, wrong answers are only counted. */
  countWithoutId: number;
};

export function missesOf(item: Fields | undefined): Misses {
  if (!item) return { ids: [], countWithoutId: 0 };
  const count = countIn(item.wrongCount) || 1;
  const ids = listIn(item.misses).map(textIn).slice(-count);
  return { ids, countWithoutId: count - ids.length };
}

/** Keeps the wrong answers of both sides, except those that one side has removed. */
function withMisses(
  word: ItemRow,
  base: Fields | undefined,
  mine: Fields,
  theirs: Fields | undefined,
  isFirstSync: boolean,
): ItemRow | null {
  const [before, here, there] = [missesOf(base), missesOf(mine), missesOf(theirs)];
  const [known, ours, others] = [new Set(before.ids), new Set(here.ids), new Set(there.ids)];
  const stays = (id: string) => !known.has(id) || (ours.has(id) && others.has(id));
  const misses = [...new Set([...ours, ...others])].filter(stays).sort();
  const wrongCount =
    misses.length + addUp(before.countWithoutId, here.countWithoutId, there.countWithoutId, isFirstSync);
  return wrongCount ? { ...word, item: { ...word.item, misses, wrongCount } } : null;
}

// ---- Course progress

/** Only the latest sessions of each course and practice mode are stored. */
export const SESSIONS_KEPT = 50;

const endOf = (session: Fields): string => textIn(session.endedAt);

const CHINA_MS = 8 * 3_600_000;

const isoTime = (value: unknown, addedMs = 0): string => {
  const time = new Date((value || Number.NaN) as string).getTime();
  return Number.isNaN(time) ? '' : new Date(time + addedMs).toISOString();
};

const isWordUnitCourseId = (courseId: unknown): boolean => /unit/i.test(textIn(courseId));

/** Word courses are always practised as "word". */
export const normalizeCourseProgressType = ({ courseId, type, mode }: Fields): string =>
  isWordUnitCourseId(courseId) ? 'word' : textIn(type || mode) || 'dictation';

const toCourseProgressKey = (item: Fields): string =>
  [textIn(item.coursePackId), textIn(item.courseId), normalizeCourseProgressType(item)].join('::');

/** A day's sessions in the same course and practice mode get one id on all devices, so that they're merged into one. */
export function getSessionMergeKey(session: Fields, position: number): string {
  const { coursePackId, courseId, endedAt, completedAt, time, sessionDate, id } = session;
  const practice = normalizeCourseProgressType(session);
  const end = endedAt || completedAt || time;
  const day = textIn(sessionDate) || isoTime(end, CHINA_MS).slice(0, 10);
  const parts = [textIn(coursePackId), textIn(courseId), practice, day];
  return parts.every(Boolean) ? parts.join('::') : String(id || [isoTime(end), practice, position].join('-')).trim();
}

/** In the older form, the duration is in other fields. */
const withSeconds = (session: Fields): Fields =>
  'durationSeconds' in session
    ? session
    : { ...session, durationSeconds: session.learnDurationSeconds || session.duration };

const mergeQuestionKeys = (...lists: unknown[]): string[] => [
  ...new Set(lists.flatMap((list) => listIn(list).map(textIn)).filter(Boolean)),
];

/** Merges what a learner did on one day, on one device or on two. */
export function mergeSessionItems({ base = {}, mine, theirs }: Copies<Fields>, isFirstSync: boolean): Fields {
  const [later, earlier] = [theirs, mine].sort(newestFirst(endOf)) as [Fields, Fields];
  const largest = (field: string) => Math.max(countIn(mine[field]), countIn(theirs[field]));
  const latest = (field: string) => textIn(later[field]) || textIn(earlier[field]);
  const questionKeys = mergeQuestionKeys(earlier.questionKeys, later.questionKeys);
  const mistakeQuestionKeys = mergeQuestionKeys(earlier.mistakeQuestionKeys, later.mistakeQuestionKeys);
  const starts = [later, earlier].map(({ startedAt }) => textIn(startedAt)).filter(Boolean);
  return {
    ...earlier,
    ...later,
    startedAt: starts.sort()[0],
    isCourseCompleted: later.isCourseCompleted === true || earlier.isCourseCompleted === true,
    durationSeconds: addUp(base.durationSeconds, mine.durationSeconds, theirs.durationSeconds, isFirstSync),
    completedCount: largest('completedCount'),
    totalCount: largest('totalCount'),
    progressPercent: largest('progressPercent'),
    questionKeys,
    mistakeQuestionKeys,
    // These aren't added up, because the same question can have been answered twice.
    sessionCompletedCount: Math.max(largest('sessionCompletedCount'), questionKeys.length),
    correctCount: largest('correctCount'),
    mistakeCount: mistakeQuestionKeys.length || largest('mistakeCount'),
    lastQuestionKey: latest('lastQuestionKey'),
    lastQuestionText: latest('lastQuestionText'),
  };
}

function mergeProgressSessions(copies: Copies<Fields>, isFirstSync: boolean): Fields[] {
  const sessionsOf = (item: Fields | undefined): Fields =>
    Object.fromEntries(
      listIn(item?.sessions).flatMap((session, at) =>
        isFields(session) ? [[getSessionMergeKey(session, at), withSeconds(session)]] : [],
      ),
    );
  const { base, mine, theirs } = copies;
  const merged = mergeMembers(
    { base: sessionsOf(base), mine: sessionsOf(mine), theirs: sessionsOf(theirs) },
    (session) => mergeSessionItems(session as Copies<Fields>, isFirstSync),
  );
  return (Object.values(merged) as Fields[]).sort(newestFirst(endOf)).slice(0, SESSIONS_KEPT);
}

const questionsOf = (item: Fields | undefined): Fields => fieldsIn(item?.completedQuestions);

function answeredAt(answer: unknown): number {
  const { s: start, e: end = start } = fieldsIn(answer);
  return countIn(end);
}

const laterAnswer = ({ mine, theirs }: Copies<unknown>): unknown =>
  answeredAt(theirs) > answeredAt(mine) ? theirs : mine;

/** The seconds that one device (`item`) has counted since another one (`other`) finished the course. */
function secondsSinceCompletion(base: Fields | undefined, item: Fields, other: Fields): number {
  const seconds = countIn(item.learnDurationSeconds);
  const sessions = listIn(item.sessions).map(fieldsIn);
  if (!sessions.length) return seconds; // the time of study is unknown
  const before = new Map(listIn(base?.sessions).map((session) => [fieldsIn(session).id, fieldsIn(session)]));
  const studiedSince = sessions
    .filter((session) => endOf(session) > textIn(other.lastCompletedAt))
    .reduce(
      (sum, { id, durationSeconds }) => sum + countIn(durationSeconds) - countIn(before.get(id)?.durationSeconds),
      0,
    );
  return Math.max(seconds - countIn(base?.learnDurationSeconds), Math.min(seconds, studiedSince));
}

/** The end of the last lesson in a course. */
const lastLessonOf = (item: Fields | undefined): string =>
  [textIn(item?.lastCompletedAt), ...listIn(item?.sessions).map((session) => endOf(fieldsIn(session)))].sort().at(-1)!;

/**
 * Whether both sides have counted the same lesson, although `base` lacks it. The cloud had it from this device, but the
 * reply was lost. Then the cloud was restored from a backup, and another device has brought the lesson back.
 */
function haveCountedSameLesson({ base, mine, theirs }: Copies<Fields>): boolean {
  const last = lastLessonOf(mine);
  return last !== '' && last === lastLessonOf(theirs) && last !== lastLessonOf(base);
}

function mergeProgress({ base, mine, theirs }: Copies<Fields>, isFirstSync: boolean): Fields {
  const [earlier, here, there] = [base, mine, theirs].map((item) => countIn(item?.completionCount)) as [
    number,
    number,
    number,
  ];

  const seconds = countIn(base?.learnDurationSeconds);
  const haveBothCountedFromZero = [mine, theirs].every(
    (item) => countIn(item.completionCount) !== earlier && countIn(item.learnDurationSeconds) !== seconds,
  );
  const completionCount = addUp(earlier, here, there, isFirstSync);
  return {
    ...mergeMembers({ base, mine, theirs }),
    completionCount,
    learnDurationSeconds: haveBothCountedFromZero
      ? addUp(0, secondsSinceCompletion(base, mine, theirs), secondsSinceCompletion(base, theirs, mine), isFirstSync)
      : addUp(seconds, mine.learnDurationSeconds, theirs.learnDurationSeconds, isFirstSync),
    lastCompletedAt: (completionCount && laterIsoTime(mine.lastCompletedAt, theirs.lastCompletedAt)) || null,
    completedQuestions: mergeMembers(
      { base: questionsOf(base), mine: questionsOf(mine), theirs: questionsOf(theirs) },
      laterAnswer,
    ),
    sessions: mergeProgressSessions({ base, mine, theirs }, isFirstSync),
  };
}

function withoutFinishedPass(old: Fields, newer: Fields): Fields {
  if (countIn(newer.completionCount) <= countIn(old.completionCount)) return old;
  const completedAt = Date.parse(textIn(newer.lastCompletedAt)) || 0;
  const answeredSince = Object.entries(questionsOf(old)).filter(([, answer]) => answeredAt(answer) > completedAt);
  return { ...old, learnDurationSeconds: 0, completedQuestions: Object.fromEntries(answeredSince) };
}

// ---- The collections

const plainList: Pick<Rule, 'booksOf' | 'listOf'> = {
  booksOf: (list) => [{ name: '', items: list.filter(isFields) }],
  listOf: (books) => books.flatMap(({ items }) => items),
};

const mistakeBooks = dailyBooksWith('mistakes', 'book');
const reviewBooks = dailyBooksWith('items', 'review');

/** The book comes first, as some words have no time. */
const missedAt = ({ book, item }: ItemRow): string => book + textIn(item.addedAt);

const DEFAULT_BOOK_ID = 'default';

/** Pairs the favourite books of two devices, since a book's id changes when another one becomes the default book. */
const firstIdOf = ({ firstId, id, name }: Fields): string => textIn(firstId || id || name);

const favoriteBooks = booksWith('items', firstIdOf);

/**
 * Two devices can choose different default books, or one removes the book that the other one chooses. Then the book
 * changed last stays the default book, or the first one becomes it again.
 */
function withOneDefaultBook(books: Fields[]): Fields[] {
  const isFirst = (book: Fields) => firstIdOf(book) === DEFAULT_BOOK_ID;
  const chosenAt = (book: Fields) => (isFirst(book) ? '' : textIn(book.updatedAt));
  const defaults = books.filter(({ id }) => id === DEFAULT_BOOK_ID).sort(newestFirst(chosenAt));
  if (defaults.length === 1) return books;
  const kept = defaults[0] ?? books.find(isFirst);
  return books.map((book) => {
    if (book !== kept && book.id !== DEFAULT_BOOK_ID) return book;
    const firstId = firstIdOf(book);
    const id = book === kept ? DEFAULT_BOOK_ID : isFirst(book) ? 'book_old_default' : firstId;
    return { ...book, id, firstId };
  });
}

const masteredAt = (element: Fields): string => textIn(element.masteredAt);

export const RULES = {
  mistakeBook: {
    ...mistakeBooks,
    booksOf: (list) =>
      mistakeBooks.booksOf(
        // In the older form, a book's words are its `items`.
        list.map((book) => {
          if (!isFields(book) || book.mistakes || !book.items) return book;
          const { items, ...others } = book;
          return { ...others, mistakes: items };
        }),
      ),
    keyOf: (item) => `/${toItemKey(item)}`,
    hasEachWordOnce: true,
    resolveConflict: ({ base, mine, theirs }, isFirstSync) =>
      withMisses(missedAt(mine) >= missedAt(theirs) ? mine : theirs, base?.item, mine.item, theirs.item, isFirstSync),
    resolveDeleteConflict: (changed, base) => withMisses(changed, base.item, changed.item, undefined, false),
  },

  reviewBook: {
    ...reviewBooks,
    /** A book has the words of a UTC day. In Shanghai, midnight is at 16:00 UTC: a word can be learned before and after. */
    keyOf: (item, book) => reviewBooks.keyOf(item, textIn(item.addedAt).slice(11) < '16' ? book : `${book}/next`),
  },

  favoriteBook: {
    ...favoriteBooks,
    listOf: (books) => withOneDefaultBook(favoriteBooks.listOf(books)),
    restoreFields: (id) => ({ id, name: id }),
    keepsEmptyBooks: true,
  },

  masteredWord: {
    ...plainList,
    keyOf: toItemKey,
    /** Of elements with the same word id, only the newest stays. */
    listOf(books) {
      const ids = new Set<string>();
      const elements = books.flatMap(({ items }) => items).sort(newestFirst(masteredAt));
      return elements.filter(({ content, wid }) => {
        const id = textIn(fieldsIn(content).wid || wid);
        const isNew = !ids.has(id);
        if (id) ids.add(id);
        return isNew;
      });
    },
    resolveConflict: ({ mine, theirs }) => (masteredAt(mine.item) >= masteredAt(theirs.item) ? mine : theirs),
  },

  courseProgress: {
    ...plainList,
    keyOf: toCourseProgressKey,
    resolveConflict({ base, mine, theirs }, isFirstSync) {
      const items = { base: base?.item, mine: mine.item, theirs: theirs.item };
      return { ...mine, item: mergeProgress(items, isFirstSync || haveCountedSameLesson(items)) };
    },
    withoutOutdated: (old, newer) => ({ ...old, item: withoutFinishedPass(old.item, newer.item) }),
  },
} satisfies Record<string, Rule>;

// ---- Lists and rows

/** Devices store these keys, such as "cat++" for a third "cat", so the format must not change. */
function freeKey(key: string, rows: Rows, copies: Map<string, number>): string {
  let free = key;
  while (rows.has(free)) {
    const copy = (copies.get(key) ?? 1) + 1;
    copies.set(key, copy);
    free = key + (copy < 10 ? '+'.repeat(copy - 1) : `+${copy}`);
  }
  return free;
}

export function rowsOf(
  { booksOf, keyOf, hasEachWordOnce }: Rule,
  list: readonly unknown[],
  isLeftOut: (item: Fields, book: string) => boolean = () => false,
): Rows {
  const rows: Rows = new Map();
  const copies = new Map<string, number>();
  for (const { name, fields, items } of booksOf(list)) {
    if (fields) rows.set(`@${name}`, { book: name, fields });
    for (const item of items) {
      if (isLeftOut(item, name)) continue;
      const key = keyOf(item, name);
      if (hasEachWordOnce && (rows.get(key)?.book ?? '') > name) continue;
      rows.set(hasEachWordOnce ? key : freeKey(key, rows, copies), { book: name, item });
    }
  }
  return rows;
}

export function listOf<Entry>(rule: Rule, rows: Rows): Entry[] {
  const books = new Map<string, Book & { items: Fields[] }>();
  for (const row of rows.values()) {
    const book = books.get(row.book) ?? { name: row.book, items: [] };
    books.set(row.book, book);
    if ('fields' in row) book.fields = row.fields;
    else book.items.push(row.item);
  }
  const filled = [...books.values()].filter(({ items }) => items.length || rule.keepsEmptyBooks);
  return rule.listOf(filled.map((book) => ({ fields: rule.restoreFields?.(book.name), ...book }))) as Entry[];
}

export const isSameRow = (one: Row, other: Row, isSame: typeof isEqual): boolean =>
  one.book === other.book &&
  ('item' in one
    ? 'item' in other && isSame(one.item, other.item)
    : 'fields' in other && isSame(one.fields, other.fields));

function mergeBookFields({ base, mine, theirs }: Copies<BookRow>): BookRow {
  const fields = mergeFields({ base: base?.fields, mine: mine.fields, theirs: theirs.fields });
  const updatedAt = laterIsoTime(mine.fields.updatedAt, theirs.fields.updatedAt);
  return { ...mine, fields: { ...fields, ...(updatedAt && { updatedAt }) } };
}

// ---- Merging two lists

export type MergeOptions = {
  /** Entries of `mine` stay, even if they were removed in `theirs`. */
  keepsMine?: boolean;
  /** If true, `theirs` wins conflicts, since `mine` can be an old copy, for example from a restored backup. */
  isMineOutdated?: boolean;
  /** A faster comparison than `isEqual`. */
  isSame?: typeof isEqual;
};

export type Merged<Entry> = {
  /** In the order of `theirs`. Unchanged books and items stay the same objects. */
  entries: Entry[];
  /** Each entry that the merge has changed, as it was in `theirs`; null if it wasn't there. */
  changes: Map<string, Row | null>;
};

/** Without a `base`, nothing counts as removed. */
export function merge<Entry>(
  rule: Rule,
  { base, mine, theirs }: Copies<readonly Entry[]>,
  { keepsMine = false, isMineOutdated = false, isSame = isEqual }: MergeOptions = {},
): Merged<Entry> {
  const [before, here, there] = [rowsOf(rule, base ?? []), rowsOf(rule, mine), rowsOf(rule, theirs)];
  const [merged, changes, removedBooks] = [new Map() as Rows, new Map<string, Row | null>(), new Set<string>()];

  /** Decides about an entry that only one side has: the other has removed it, or never had it. */
  function keepOrDrop(key: string, left: Row, was: Row | undefined): Row | null {
    if (!was || (keepsMine && here.has(key))) return left;
    if (!('item' in left && 'item' in was)) {
      removedBooks.add(key);
      return left;
    }
    if (isSameRow(left, was, isSame)) return null;
    return rule.resolveDeleteConflict ? rule.resolveDeleteConflict(left, was) : left;
  }

  function unite(ours: Row, other: Row, was: Row | undefined): Row | null {
    if (was && isSameRow(other, was, isSame)) return ours;
    if (was && isSameRow(ours, was, isSame)) return other;
    // With a `base`, equal rows are merged too: two counts that rose from 0 to 1 make 2.
    if (!base && isSameRow(ours, other, isSame)) return ours;
    const [winner, rest] = isMineOutdated ? [other, ours] : [ours, other];
    if ('item' in winner && 'item' in rest) {
      if (!rule.resolveConflict) return winner;
      const left = isMineOutdated ? (rule.withoutOutdated?.(rest, winner) ?? rest) : rest;
      return rule.resolveConflict({ base: was && 'item' in was ? was : undefined, mine: winner, theirs: left }, !base);
    }
    if ('item' in winner || 'item' in rest) return winner;
    return mergeBookFields({ base: was && 'fields' in was ? was : undefined, mine: winner, theirs: rest });
  }

  function join(key: string): Row | null {
    const [was, ours, other] = [before.get(key), here.get(key), there.get(key)];
    return ours && other ? unite(ours, other, was) : keepOrDrop(key, (ours ?? other)!, was);
  }

  for (const key of new Set([...there.keys(), ...here.keys()])) {
    const [row, other] = [join(key) ?? undefined, there.get(key)];
    if (row) merged.set(key, row);
    if (row !== other && !(row && other && isSameRow(row, other, isSame))) changes.set(key, other ?? null);
  }

  // A removed book stays if the other side has added items to it.
  const filled = new Set([...merged.values()].flatMap((row) => ('item' in row ? [row.book] : [])));
  for (const [key, row] of merged) {
    if ('item' in row || filled.has(row.book) || (rule.keepsEmptyBooks && !removedBooks.has(key))) continue;
    merged.delete(key);
    changes.delete(key);
    if (there.has(key)) changes.set(key, there.get(key)!);
  }
  return { entries: listOf<Entry>(rule, merged), changes };
}
