/*
 * Writes small collections as short strings, runs them through the three-way merge, and compares
 * the result with a string or a plain object. Most tables give the last common copy, then the copy
 * here, the one there, and the expected outcome. A missing common copy means a first sync, whereas
 * an empty one is a real copy without entries, and the two are merged differently. The helpers
 * build fresh objects on each call, so only the test that checks object identity passes the same
 * list twice.
 */
import { expect, test } from 'vitest';
import { differences, patch } from './changes';
import { type Fields, merge, mergeFields, rowsOf, RULES } from './merge';

/** "A: cat, dog | B: pig" are two favourite books with their words. */
const favorites = (text: string): Fields[] =>
  text.split(' | ').map((book) => {
    const [id = '', words] = book.split(':');
    // "A:" gives an empty book, not a book with one empty word, because the blank text is checked
    // before the split.
    const items = (words?.trim() ? words.trim().split(', ') : []).map((english) => ({
      id: english,
      english,
      chinese: '义',
    }));
    return { id, name: id, items };
  });
/**
 * Writes books in the notation that `favorites` reads. Each word brings its own leading blank and
 * `join()` adds the comma, so an empty book becomes "A:".
 */
const show = (books: readonly any[]) =>
  books.map(({ id, items }) => `${id}:${items.map(({ english }: any) => ` ${english}`).join()}`).join(' | ');

// In "a book removed here, and filled there", "pig" is dropped because it is unchanged there,
// while "dog" is unknown to the common copy and stays. A book that still has an item is kept,
// hence "B: dog".
test.each([
  ['nothing was done here', 'A: cat', 'A: cat', 'A: cat, dog', 'A: cat, dog'],
  ['added on both sides', 'A: cat', 'A: cat, pig', 'A: cat, dog', 'A: cat, dog, pig'],
  ['removed here', 'A: cat, pig', 'A: pig', 'A: cat, pig, dog', 'A: pig, dog'],
  ['removed there', 'A: cat, pig', 'A: cat, pig, cow', 'A: pig', 'A: pig, cow'],
  ['removed there alone', 'A: cat, pig', 'A: cat, pig', 'A: pig', 'A: pig'],
  ['a book added here', 'A: cat', 'A: cat | B: pig', 'A: cat, dog', 'A: cat, dog | B: pig'],
  ['a book removed here', 'A: | B: pig', 'A:', 'A: dog | B: pig', 'A: dog'],
  ['an empty book removed there', 'A: | B:', 'A: | B:', 'A: cat', 'A: cat'],
  ['a book removed here, and filled there', 'A: | B: pig', 'A:', 'A: | B: pig, dog', 'A: | B: dog'],
])('%s stays so on the copy that comes down', (_case, before, mine, theirs, after) => {
  const [base, here] = [favorites(before), favorites(mine)];
  const { entries, changes } = merge(RULES.favoriteBook, { base, mine: here, theirs: favorites(theirs) });
  expect(show(entries)).toBe(after);
  expect(changes.size > 0).toBe(after !== theirs); // else the upload would stay pending for ever
  // `changes` holds the entries as they were in `theirs`, so patching them into the merged list
  // must give `theirs` back. The pieces are sorted because the order of books and words isn't
  // compared here.
  expect(
    show(patch(RULES.favoriteBook, entries, changes))
      .split(/[|:,]/)
      .sort(),
  ).toEqual(theirs.split(/[|:,]/).sort());
  expect(show(patch(RULES.favoriteBook, base, differences(RULES.favoriteBook, base, here).after))).toBe(mine);
});

/** "A=default 2" is the book that was once "A", and became the default book on the second day. */
const shelf = (text: string): Fields[] =>
  text.split(', ').map((book) => {
    // "A=default 2" splits into "A", "default" and "2". A plain "B" keeps its name as its id, and
    // its day is 1.
    const [firstId = '', id = firstId, day = 1] = book.split(/[= ]/);
    return { id, name: firstId, updatedAt: `2026-05-0${day}`, items: [], ...(id !== firstId && { firstId }) };
  });

// When chosen on both sides, "B" wins with day 3 over day 2, and "A" gets its first id back. In
// the second case the chosen book is gone, so the book that was first "default" takes over again.
// In the third, that first book loses despite its day 3, since its own date doesn't count as a
// choice.
test.each([
  ['chosen on both sides', 'default, A, B', 'default=old, A=default 2, B', 'default=old, A, B=default 3', 'B'],
  ['chosen there, removed here', 'default, A, B', 'default, B', 'default=old, A=default 2, B', 'default'],
  ['chosen there, with a new one here', undefined, 'default=default 3', 'default=old, A=default 2', 'A'],
])('there is one default book, when another one was %s', (_case, before, mine, theirs, chosen) => {
  const copies = { base: before === undefined ? before : shelf(before), mine: shelf(mine), theirs: shelf(theirs) };
  const { entries } = merge(RULES.favoriteBook, copies);
  expect(entries.filter(({ id }) => id === 'default')).toMatchObject([{ name: chosen }]);
  expect(new Set(entries.map(({ id }) => id)).size).toBe(entries.length);
});

/** "9 cat 2": in the book of the 9th, "cat" was answered wrong twice. */
const mistakes = (text: string): any[] =>
  text.split(', ').flatMap((entry) => {
    // An empty string gives an empty day, and so a list without books.
    const [day, english, wrongCount] = entry.split(' ');
    return day
      ? [{ date: `2026-05-0${day}`, mistakes: [{ id: 'x', english, chinese: '义', wrongCount: Number(wrongCount) }] }]
      : [];
  });
const count = (books: readonly any[]) =>
  books
    .flatMap(({ date, mistakes: items }) =>
      items.map((item: any) => `${date.at(-1)} ${item.english} ${item.wrongCount}`),
    )
    .join(', ');

// Counts add up as mine + theirs - base: 4 + 4 - 3 = 5, in the later of the two books. A side that
// removed the word counts as 0, so 2 + 0 - 1 leaves 1.
test.each([
  ['missed on both sides', '8 cat 3', '9 cat 4', '8 cat 4', '9 cat 5'],
  ['missed there on a later day', '7 cat 1', '8 cat 2', '9 cat 2', '9 cat 3'],
  ['new on both sides', '', '9 cat 2', '9 cat 1', '9 cat 3'],
  ['that is another one in small letters', '', '9 May 2', '9 may 1', '9 may 1, 9 May 2'],
  ['removed here, missed there since', '9 cat 1', '', '9 cat 2', '9 cat 1'],
  ['missed here, removed there', '7 cat 1', '9 cat 3', '', '9 cat 2'],
])('the misses of a word %s add up', (_case, before, mine, theirs, after) => {
  const copies = { base: mistakes(before), mine: mistakes(mine), theirs: mistakes(theirs) };
  expect(count(merge(RULES.mistakeBook, copies).entries)).toBe(after);
});

// Each letter stands for the random id of one wrong answer.
test.each([
  ['removed and missed again on both sides', 'abcde', 'x', 'yz', '9 cat 3'],
  ['removed and missed again here, missed once more there', 'abcde', 'x', 'abcdef', '9 cat 2'],
  ['removed here, with a miss that was forgiven there before', 'ab', '', 'bc', '9 cat 1'],
  ['removed here, where nothing new was missed there', 'ab', '', 'b', ''],
  ['forgiven in part on each side', 'ab', 'a', 'b', ''],
])('a word that was %s has the misses that nobody forgave', (_case, before, mine, theirs, after) => {
  // The count equals the number of letters, so every miss has an id and none is merely counted.
  // Without letters there is no book at all.
  const missed = (names: string) =>
    mistakes(names && `9 cat ${names.length}`).map((book) => ({
      ...book,
      mistakes: book.mistakes.map((item: any) => ({ ...item, misses: [...names] })),
    }));
  // With "abcde", "x" and "abcdef", the misses "a" to "e" are gone here and so count as forgiven.
  // The new "x" and "f" remain, which makes 2.
  const copies = { base: missed(before), mine: missed(mine), theirs: missed(theirs) };
  expect(count(merge(RULES.mistakeBook, copies).entries)).toBe(after);
});

test('settings are taken over one by one', () => {
  const before = { sound: { volume: 50, rate: 1 }, words: ['a'], old: 1, again: 1 };
  const mine = { sound: { volume: 80, rate: 1 }, words: ['a'] };
  const theirs = { sound: { volume: 50, rate: 2 }, words: ['b'], old: 1, again: 2, fresh: true };
  // "old" goes because it is unchanged there, but "again" stays, as it was changed there after the
  // common copy.
  expect(mergeFields({ base: before, mine, theirs })).toEqual({
    sound: { volume: 80, rate: 2 },
    words: ['b'],
    again: 2,
    fresh: true,
  });
});

test('of a course opened on two devices the later opening holds whole', () => {
  const opened = (courseId: string, courseType: string, savedAt: number) => ({ p: { courseId, courseType, savedAt } });
  const [before, mine, theirs] = [opened('a', 'word', 1), opened('b', 'word', 2), opened('c', 'sentence', 3)];
  // Merged field by field, `p` would get course "b" with the type "sentence", a pair that neither
  // side had.
  expect(mergeFields({ base: before, mine, theirs })).toEqual(theirs);
  // With the sides swapped the result is the same, so `savedAt` decides and not the side.
  expect(mergeFields({ base: before, mine: theirs, theirs: mine })).toEqual(theirs);
});

test('a list that comes down has the order of the cloud, and what is as before stays the same object', () => {
  const mine = favorites('A: cat, dog | B: pig | C: cow');
  const { entries } = merge(RULES.favoriteBook, {
    base: mine,
    mine,
    theirs: favorites('C: cow | B: pig, hen | A: dog, cat'),
  });
  expect(show(entries)).toBe('C: cow | B: pig, hen | A: dog, cat');
  // `toBe` checks identity: an unchanged book must be the very object from `mine`, not an equal
  // copy.
  expect(entries[0]).toBe(mine[2]);
  // Book "B" is rebuilt because of "hen", yet its unchanged "pig" is still the same object.
  expect((entries[1]!.items as Fields[])[0]).toBe((mine[1]!.items as Fields[])[0]);
});

/**
 * The session names no course, so its own id serves as its merge key and both copies meet in one
 * session.
 */
const lesson = (durationSeconds: number, mistakeQuestionKeys: string[] = []): Fields[] => [
  {
    coursePackId: 'p',
    courseId: 'c',
    type: 'copy',
    learnDurationSeconds: durationSeconds,
    sessions: [{ id: '2026-05-09', durationSeconds, mistakeQuestionKeys }],
  },
];
const secondsOf = ([item]: any[]) => [item.learnDurationSeconds, item.sessions[0].durationSeconds];

test.each([
  ['the phone uploads', 150, 130],
  ['the phone downloads', 130, 150],
])('a lesson studied 100 s here, 30 s there and 50 s here counts 180 s when %s first', (_case, mine, theirs) => {
  const copies = { base: lesson(100), mine: lesson(mine), theirs: lesson(theirs) };
  // 150 + 130 - 100 = 180, for the course total and for the day's session alike.
  expect(secondsOf(merge(RULES.courseProgress, copies).entries)).toEqual([180, 180]);
  // Without a common copy, both sides may have counted the same seconds, so the larger number
  // holds.
  expect(secondsOf(merge(RULES.courseProgress, { ...copies, base: undefined }).entries)).toEqual([150, 150]);
});

test('a mistake is the same with and without a blank at the end of its key', () => {
  const copies = { base: lesson(10), mine: lesson(20, ['cat ']), theirs: lesson(30, ['cat']) };
  expect(merge(RULES.courseProgress, copies).entries).toMatchObject([{ sessions: [{ mistakeQuestionKeys: ['cat'] }] }]);
});

test('words that are alike stay, under the keys that devices have stored, and many cost no more than others', () => {
  // The real "cat+" already has the key that the second "cat" would get, so that one moves on to
  // "cat++" and the third to "cat+++".
  const keys = [...rowsOf(RULES.favoriteBook, favorites('A: cat, cat+, cat, cat')).keys()];
  expect(keys).toEqual(['@A', 'A/cat', 'A/cat+', 'A/cat++', 'A/cat+++']);
  const began = performance.now();
  // Empty items all have the same key, the worst case for finding a free one. The search must go
  // on from the last copy number, not start again for each item.
  expect(
    rowsOf(
      RULES.masteredWord,
      Array.from({ length: 30_000 }, () => ({})),
    ).size,
  ).toBe(30_000);
  expect(performance.now() - began).toBeLessThan(5000); // with one more plus sign for each copy, 3,000 copies took 8 s
});

// An answer without `e` is dated by `s`, so 6 beats 5 in the second case. In the first, `s` alone
// would pick the wrong answer, as 2 is later than 1.
test.each([
  ['here', { s: 1, e: 5 }, { s: 2, e: 4 }, 5],
  ['there', { s: 1, e: 5 }, { s: 6 }, 6],
])('of two answers to one question the later one holds: given %s', (_where, mine, theirs, latest) => {
  const answered = (q: Fields): Fields[] => [{ coursePackId: 'p', courseId: 'c', completedQuestions: { q } }];
  const copies = { base: answered({ s: 0 }), mine: answered(mine), theirs: answered(theirs) };
  const [{ completedQuestions }] = merge<any>(RULES.courseProgress, copies).entries as [any];
  expect(completedQuestions.q.e ?? completedQuestions.q.s).toBe(latest);
});
