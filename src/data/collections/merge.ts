// A three-way merge of a learner's collection: joins two copies, given the last copy that both sides had. The services
// use this file too, but can't resolve the paths of the app's imports: so it has none.

export type Fields = Record<string, unknown>;

export type Copies<Copy> = {
  /** The last copy that both sides had; undefined if they have never synchronised. */
  base?: Copy | undefined;
  mine: Copy;
  theirs: Copy;
};

/** One entry of a collection: an item and its book's name, or a book's own fields. */
export type ItemRow = { book: string; item: Fields };
type BookRow = { book: string; fields: Fields };
export type Row = ItemRow | BookRow;

/** Entries by key. Keys come from the content, such as an English word, as ids differ between devices. */
export type Rows = Map<string, Row>;

/** A list without books counts as one book without a name and fields. */
type Book = { name: string; fields?: Fields; items: readonly Fields[] };

export type Rule = {
  booksOf(list: readonly unknown[]): Book[];
  keyOf(item: Fields, book: string): string;
  listOf(books: readonly Book[]): Fields[];
  /** Makes a book's own fields when a damaged disk has lost them. */
  newBook?(name: string): Fields;
  /** Whether a book stays when its last item is removed. */
  keepsEmptyBooks?: boolean;
  /** Whether a merge keeps a word only in the latest book that contains the word. */
  isInOneBook?: boolean;
  /** Merges an item that both sides have changed since `base`; null removes it. Without this function `mine` wins. */
  resolveConflict?(copies: Copies<ItemRow>, isFirstMeeting: boolean): ItemRow | null;
  /** If `newer` has finished a course again, removes the answers that `old` has from before that. */
  withoutOutdated?(old: ItemRow, newer: ItemRow): ItemRow;
  /** Decides what is left of an item that one side has removed and the other has changed; null removes it. */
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

/** Compares two JSON values. A field that is undefined counts as missing. */
export function isEqual(one: unknown, other: unknown): boolean {
  if (one === other) return true;
  if (Array.isArray(one))
    return Array.isArray(other) && one.length === other.length && one.every((value, at) => isEqual(value, other[at]));
  if (!isFields(one) || !isFields(other)) return false;
  const hasSame = (names: string[]) => names.every((name) => isEqual(one[name], other[name]));
  return hasSame(Object.keys(one)) && hasSame(Object.keys(other).filter((name) => !Object.hasOwn(one, name)));
}

/** The later of two ISO times, which can be compared as texts. */
const laterOf = (one: unknown, other: unknown): string => (textIn(one) > textIn(other) ? textIn(one) : textIn(other));

const newestFirst =
  <Entry>(timeOf: (entry: Entry) => string) =>
  (one: Entry, other: Entry): number =>
    timeOf(one) === timeOf(other) ? 0 : timeOf(one) > timeOf(other) ? -1 : 1;

// ---- Records, field by field

/** Applies the changes of `mine` since `base` to `theirs`. What one side removed and the other changed stays. */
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

/** Merges settings, nested ones field by field. Of two records with a `savedAt` the later one wins as a whole. */
export const mergeFields = (copies: Copies<Fields>): Fields =>
  mergeMembers(copies, ({ base, mine, theirs }) => {
    if (!isFields(mine) || !isFields(theirs)) return mine;
    if (mine.savedAt) return countIn(theirs.savedAt) > countIn(mine.savedAt) ? theirs : mine;
    return mergeFields({ base: fieldsIn(base), mine, theirs });
  });

// ---- Counts

/**
 * Adds up what both sides have counted since `base`. Without a base both may have counted the same things, so the
 * larger count wins.
 */
const addUp = (base: unknown, mine: unknown, theirs: unknown, isFirstMeeting: boolean): number =>
  isFirstMeeting
    ? Math.max(countIn(mine), countIn(theirs))
    : Math.max(0, countIn(mine) + countIn(theirs) - countIn(base));

// ---- Books of words

/** A word's English in lower case, by which it's found on every device. */
export function wordOf(item: Fields): string {
  const { english, word } = item.content ? fieldsIn(item.content) : item;
  return (textIn(english) || textIn(word)).toLowerCase();
}

const wordKey = (item: Fields): string => wordOf(item) || `#${textIn(item.id)}`;

/** For each book, a copy without its items. */
const fieldsOfBook = new WeakMap<Fields, Fields>();
/** The original book of each copy in `fieldsOfBook`: a merge returns an unchanged book as the same object. */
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
  keyOf: (item, book) => `${book}/${wordKey(item)}`,
  listOf: (books) => books.map((book) => withItems(book, field)),
});

const dateOf = (book: Fields): string => textIn(book.date);

/** Makes the merge rule for lists with one book for each day. Merged lists begin with the newest book. */
const datedBooksWith = (field: string, id: string): Omit<Rule, 'resolveConflict'> => {
  const rule = booksWith(field, dateOf);
  return {
    ...rule,
    listOf: (books) => rule.listOf(books).sort(newestFirst(dateOf)),
    newBook: (date) => ({ id: `${id}-${date}`, date }),
  };
};

// ---- Misses: a word's wrong answers

/** A word's wrong answers: their random ids, and the number of those that early versions stored without an id. */
type Misses = { named: readonly string[]; unnamed: number };

export function missesOf(item: Fields | undefined): Misses {
  if (!item) return { named: [], unnamed: 0 };
  const count = countIn(item.wrongCount) || 1;
  const named = listIn(item.misses).map(textIn).slice(-count);
  return { named, unnamed: count - named.length };
}

/** Adds up a word's wrong answers on both sides, except those that either side has removed since `base`. */
function withMisses(
  word: ItemRow,
  base: Fields | undefined,
  mine: Fields,
  theirs: Fields | undefined,
  isFirstMeeting: boolean,
): ItemRow | null {
  const [before, here, there] = [missesOf(base), missesOf(mine), missesOf(theirs)];
  const [known, ours, others] = [new Set(before.named), new Set(here.named), new Set(there.named)];
  const stays = (name: string) => !known.has(name) || (ours.has(name) && others.has(name));
  const misses = [...new Set([...ours, ...others])].filter(stays).sort();
  const wrongCount = misses.length + addUp(before.unnamed, here.unnamed, there.unnamed, isFirstMeeting);
  return wrongCount ? { ...word, item: { ...word.item, misses, wrongCount } } : null;
}

// ---- Course progress

/** How many past sessions are kept for each course and way to practise. */
export const SESSIONS_KEPT = 50;

/** How a session's fields are merged: added up, the larger one, or the lists joined. */
const SESSION_FIELDS = {
  added: ['durationSeconds', 'sessionCompletedCount', 'correctCount', 'mistakeCount'],
  largest: ['completedCount', 'totalCount', 'progressPercent'],
  united: ['questionKeys', 'mistakeQuestionKeys'],
} as const;

const endOf = (session: Fields): string => textIn(session.endedAt);

const CHINA_MS = 8 * 3_600_000;

/** A time as ISO text, moved by `later` ms; "" if there is none. */
const isoTime = (value: unknown, later = 0): string => {
  const time = new Date((value || Number.NaN) as string).getTime();
  return Number.isNaN(time) ? '' : new Date(time + later).toISOString();
};

/** How a lesson was practised: always "word" for word courses, which have "unit" in their id. */
export const practiceOf = ({ courseId, type, mode }: Fields): string =>
  /unit/i.test(textIn(courseId)) ? 'word' : textIn(type || mode) || 'dictation';

/**
 * Makes a session's id from pack, course, way to practise and day, so that all devices give a session the same id.
 * Early records that lack one of these fields keep their own id.
 */
export function sessionIdOf(session: Fields, position: number): string {
  const { coursePackId, courseId, endedAt, completedAt, time, sessionDate, id } = session;
  const practice = practiceOf(session);
  const end = endedAt || completedAt || time;
  const day = textIn(sessionDate) || isoTime(end, CHINA_MS).slice(0, 10);
  const parts = [textIn(coursePackId), textIn(courseId), practice, day];
  return parts.every(Boolean) ? parts.join('::') : String(id || [isoTime(end), practice, position].join('-')).trim();
}

/**
 * Gives early records the field `durationSeconds`. If `base` lacked the field, a merge would count the seconds of
 * `base` twice.
 */
const withSeconds = (session: Fields): Fields =>
  'durationSeconds' in session
    ? session
    : { ...session, durationSeconds: session.learnDurationSeconds || session.duration };

/** Merges the sessions of two devices on which the same lesson was studied on the same day. */
function mergeSession({ base = {}, mine, theirs }: Copies<Fields>, isFirstMeeting: boolean): Fields {
  const both = [theirs, mine].sort(newestFirst(endOf));
  const each = (fields: readonly string[], join: (field: string) => unknown) =>
    Object.fromEntries(fields.map((field) => [field, join(field)]));
  const starts = both.map(({ startedAt }) => textIn(startedAt)).filter(Boolean);
  return {
    ...both[1],
    ...both[0],
    startedAt: starts.sort()[0],
    isCourseCompleted: both.some(({ isCourseCompleted }) => isCourseCompleted === true),
    ...each(SESSION_FIELDS.added, (field) => addUp(base[field], mine[field], theirs[field], isFirstMeeting)),
    ...each(SESSION_FIELDS.largest, (field) => Math.max(countIn(mine[field]), countIn(theirs[field]))),
    ...each(SESSION_FIELDS.united, (field) => [
      ...new Set(both.flatMap((session) => listIn(session[field]).map(textIn)).filter(Boolean)),
    ]),
  };
}

function mergeSessions(copies: Copies<Fields>, isFirstMeeting: boolean): Fields[] {
  const sessionsOf = (item: Fields | undefined): Fields =>
    Object.fromEntries(
      listIn(item?.sessions).flatMap((session, at) =>
        isFields(session) ? [[sessionIdOf(session, at), withSeconds(session)]] : [],
      ),
    );
  const { base, mine, theirs } = copies;
  const merged = mergeMembers(
    { base: sessionsOf(base), mine: sessionsOf(mine), theirs: sessionsOf(theirs) },
    (session) => mergeSession(session as Copies<Fields>, isFirstMeeting),
  );
  return (Object.values(merged) as Fields[]).sort(newestFirst(endOf)).slice(0, SESSIONS_KEPT);
}

const questionsOf = (item: Fields | undefined): Fields => fieldsIn(item?.completedQuestions);

/** When a question was answered, in epoch ms. */
function answeredAt(answer: unknown): number {
  const { s, e = s } = fieldsIn(answer);
  return countIn(e);
}

/** The later answer wins: a tablet that was offline for days must not overwrite newer answers from the phone. */
const laterAnswer = ({ mine, theirs }: Copies<unknown>): unknown =>
  answeredAt(theirs) > answeredAt(mine) ? theirs : mine;

/**
 * How many seconds of `item` were studied after `other` had finished the course. Earlier ones belong to the finished
 * round.
 */
function secondsAnew(base: Fields | undefined, item: Fields, other: Fields): number {
  const seconds = countIn(item.learnDurationSeconds);
  const sessions = listIn(item.sessions).map(fieldsIn);
  if (!sessions.length) return seconds; // without sessions nobody knows when these were studied
  const before = new Map(listIn(base?.sessions).map((session) => [fieldsIn(session).id, fieldsIn(session)]));
  const studiedSince = sessions
    .filter((session) => endOf(session) > textIn(other.lastCompletedAt))
    .reduce(
      (sum, { id, durationSeconds }) => sum + countIn(durationSeconds) - countIn(before.get(id)?.durationSeconds),
      0,
    );
  return Math.max(seconds - countIn(base?.learnDurationSeconds), Math.min(seconds, studiedSince));
}

function mergeProgress({ base, mine, theirs }: Copies<Fields>, isFirstMeeting: boolean): Fields {
  // Earlier versions stored `base` without sessions. Then both devices may have counted the same seconds and answers,
  // so the merge takes the larger figures instead of adding them up.
  const isSessionsBaseUnknown = base !== undefined && !base.sessions;
  const sessions = mergeSessions({ base, mine, theirs }, isFirstMeeting || isSessionsBaseUnknown);
  const [earlier, here, there] = [base, mine, theirs].map((item) => countIn(item?.completionCount)) as [
    number,
    number,
    number,
  ];

  const seconds = countIn(base?.learnDurationSeconds);
  // Finishing a course resets its seconds. If both devices have finished the course since `base`, `addUp` must not
  // subtract the seconds of `base`.
  const haveBothFinished = [mine, theirs].every(
    (item) => countIn(item.completionCount) !== earlier && countIn(item.learnDurationSeconds) !== seconds,
  );
  const completionCount = addUp(earlier, here, there, isFirstMeeting);
  return {
    ...mergeMembers({ base, mine, theirs }),
    completionCount,
    learnDurationSeconds: haveBothFinished
      ? addUp(0, secondsAnew(base, mine, theirs), secondsAnew(base, theirs, mine), isFirstMeeting)
      : addUp(seconds, mine.learnDurationSeconds, theirs.learnDurationSeconds, isFirstMeeting),
    lastCompletedAt: (completionCount && laterOf(mine.lastCompletedAt, theirs.lastCompletedAt)) || null,
    completedQuestions: mergeMembers(
      { base: questionsOf(base), mine: questionsOf(mine), theirs: questionsOf(theirs) },
      laterAnswer,
    ),
    sessions,
  };
}

/** If `newer` has finished the course once more, drops the answers that `old` has from before that. */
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

const mistakeBooks = datedBooksWith('mistakes', 'book');

const masteredAt = (element: Fields): string => textIn(element.masteredAt);

export const RULES = {
  /** A word is only in its latest book, with the wrong answers of all devices added up. */
  mistakes: {
    ...mistakeBooks,
    booksOf: (list) =>
      mistakeBooks.booksOf(
        // Books of early versions hold their words under "items".
        list.map((book) => {
          if (!isFields(book) || book.mistakes || !book.items) return book;
          const { items, ...others } = book;
          return { ...others, mistakes: items };
        }),
      ),
    keyOf: (item) => `/${wordKey(item)}`,
    isInOneBook: true,
    resolveConflict: ({ base, mine, theirs }, isFirstMeeting) =>
      withMisses(mine.book >= theirs.book ? mine : theirs, base?.item, mine.item, theirs.item, isFirstMeeting),
    resolveDeleteConflict: (changed, base) => withMisses(changed, base.item, changed.item, undefined, false),
  },

  reviews: datedBooksWith('items', 'review'),

  favorites: {
    ...booksWith('items', (book) => textIn(book.id || book.name)),
    newBook: (id) => ({ id, name: id }),
    keepsEmptyBooks: true,
  },

  /** The newest first. No two have the same English or the same word id. */
  mastered: {
    ...plainList,
    keyOf: wordKey,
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

  progress: {
    ...plainList,
    keyOf: (item) => [textIn(item.coursePackId), textIn(item.courseId), practiceOf(item)].join('::'),
    resolveConflict: ({ base, mine, theirs }, isFirstMeeting) => ({
      ...mine,
      item: mergeProgress({ base: base?.item, mine: mine.item, theirs: theirs.item }, isFirstMeeting),
    }),
    withoutOutdated: (old, newer) => ({ ...old, item: withoutFinishedPass(old.item, newer.item) }),
  },
} satisfies Record<string, Rule>;

// ---- Lists and rows

/**
 * Makes different keys for similar items in one book: "cat", "cat+", "cat++" and so on, from the tenth on "cat+10".
 * Devices store these keys, so their format must not change.
 */
function freeKey(key: string, rows: Rows, copies: Map<string, number>): string {
  let free = key;
  while (rows.has(free)) {
    const copy = (copies.get(key) ?? 1) + 1;
    copies.set(key, copy);
    free = key + (copy < 10 ? '+'.repeat(copy - 1) : `+${copy}`);
  }
  return free;
}

/** The entries of a list by key, without the items for which `isKnown` returns true. */
export function rowsOf(
  { booksOf, keyOf, isInOneBook }: Rule,
  list: readonly unknown[],
  isKnown: (item: Fields, book: string) => boolean = () => false,
): Rows {
  const rows: Rows = new Map();
  const copies = new Map<string, number>();
  for (const { name, fields, items } of booksOf(list)) {
    if (fields) rows.set(`@${name}`, { book: name, fields });
    for (const item of items) {
      if (isKnown(item, name)) continue;
      const key = keyOf(item, name);
      if (isInOneBook && (rows.get(key)?.book ?? '') > name) continue;
      rows.set(isInOneBook ? key : freeKey(key, rows, copies), { book: name, item });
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
  return rule.listOf(filled.map((book) => ({ fields: rule.newBook?.(book.name), ...book }))) as Entry[];
}

export const isSameRow = (one: Row, other: Row, isSame: typeof isEqual): boolean =>
  one.book === other.book &&
  ('item' in one
    ? 'item' in other && isSame(one.item, other.item)
    : 'fields' in other && isSame(one.fields, other.fields));

function mergeBookFields({ base, mine, theirs }: Copies<BookRow>): BookRow {
  const fields = mergeFields({ base: base?.fields, mine: mine.fields, theirs: theirs.fields });
  const updatedAt = laterOf(mine.fields.updatedAt, theirs.fields.updatedAt);
  return { ...mine, fields: { ...fields, ...(updatedAt && { updatedAt }) } };
}

// ---- Merging

export type MergeOptions = {
  /** Entries of `mine` stay, even if they were removed in `theirs`. */
  keepsMine?: boolean;
  /** `mine` comes from a disk that fell back to an older state: `theirs` wins conflicts. */
  isMineOld?: boolean;
  /** A faster comparison, for callers that have the entries' JSON texts. */
  isSame?: typeof isEqual;
};

export type Merged<Entry> = {
  /** In the order of `theirs`, followed by what only `mine` has. Unchanged books and items stay the same objects. */
  entries: Entry[];
  /** For each entry in which the result differs from `theirs`: the entry in `theirs`, or null if `theirs` lacks it. */
  changes: Map<string, Row | null>;
};

/** Merges what both sides have added, changed and removed since `base`. Without a `base` nothing counts as removed. */
export function merge<Entry>(
  rule: Rule,
  { base, mine, theirs }: Copies<readonly Entry[]>,
  { keepsMine = false, isMineOld = false, isSame = isEqual }: MergeOptions = {},
): Merged<Entry> {
  const [before, here, there] = [rowsOf(rule, base ?? []), rowsOf(rule, mine), rowsOf(rule, theirs)];
  const [merged, changes, removedBooks] = [new Map() as Rows, new Map<string, Row | null>(), new Set<string>()];

  /** For an entry that only one side has: either it's new there, or the other side has removed it. */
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
    // With a `base`, equal rows may both have changed: a count that both sides raised from 0 to 1 must become 2.
    if (!base && isSameRow(ours, other, isSame)) return ours;
    const [winner, rest] = isMineOld ? [other, ours] : [ours, other];
    if ('item' in winner && 'item' in rest) {
      if (!rule.resolveConflict) return winner;
      const left = isMineOld ? (rule.withoutOutdated?.(rest, winner) ?? rest) : rest;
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
    const [row, other] = [join(key), there.get(key)];
    if (row) merged.set(key, row);
    if (row !== other && !(row && other && isSameRow(row, other, isSame))) changes.set(key, other ?? null);
  }

  // A book that one side has removed stays if the other side has added items to it.
  const filled = new Set([...merged.values()].flatMap((row) => ('item' in row ? [row.book] : [])));
  for (const [key, row] of merged) {
    if ('item' in row || filled.has(row.book) || (rule.keepsEmptyBooks && !removedBooks.has(key))) continue;
    merged.delete(key);
    changes.delete(key);
    if (there.has(key)) changes.set(key, there.get(key)!);
  }
  return { entries: listOf<Entry>(rule, merged), changes };
}
