/*
 * Checks how the changes of one device are done again on a copy that comes down from the cloud.
 * `differences` compares the state before with the state here. `redo` applies its `before` part to
 * the other copy, and `patch` must rebuild the state here from its `after` part. Books are written
 * as short texts, parsed, and printed again in the same form, so each case reads as before, mine,
 * theirs and the expected result. `redoFields` gets the same treatment with plain settings
 * objects.
 */
import { expect, test } from 'vitest';
import { favoriteShape, type FavoriteBook } from '@/data/books/favoriteRules';
import { mistakeShape, type MistakeBook } from '@/data/books/mistakeRules';
import { differences, patch, redo, redoFields } from '@/data/collections/changes';

/** "A: cat, dog | B: pig" are two favourite books with their words. */
const favorites = (text: string): FavoriteBook[] =>
  text.split(' | ').map((book) => {
    // "A:" leaves an empty text after the colon, which gives a book without words rather than one
    // empty word.
    const [id = '', words] = book.split(':');
    const items = (words?.trim() ? words.trim().split(', ') : []).map((english) => ({
      id: english,
      english,
      chinese: '义',
    }));
    return { id, name: id, items } as unknown as FavoriteBook;
  });
/**
 * Prints what `favorites` parses: `join()` puts a bare comma before the space that each word
 * brings along, so two words give "A: cat, dog".
 */
const show = (books: readonly FavoriteBook[]) =>
  books.map(({ id, items }) => `${id}:${items.map(({ english }) => ` ${english}`).join()}`).join(' | ');

// In the last case only "pig" was known here when B was removed. "dog" came there later, so B
// survives with "dog" alone.
test.each([
  ['nothing was done here', 'A: cat', 'A: cat', 'A: cat, dog', 'A: cat, dog'],
  ['added on both sides', 'A: cat', 'A: cat, pig', 'A: cat, dog', 'A: cat, dog, pig'],
  ['removed here', 'A: cat, pig', 'A: pig', 'A: cat, pig, dog', 'A: pig, dog'],
  ['removed there', 'A: cat, pig', 'A: cat, pig, cow', 'A: pig', 'A: pig, cow'],
  ['a book added here', 'A: cat', 'A: cat | B: pig', 'A: cat, dog', 'A: cat, dog | B: pig'],
  ['a book removed here', 'A: | B: pig', 'A:', 'A: dog | B: pig', 'A: dog'],
  ['a book removed here, and filled there', 'A: | B: pig', 'A:', 'A: | B: pig, dog', 'A: | B: dog'],
])('%s stays so on the copy that comes down', (_case, before, mine, theirs, after) => {
  const [base, here] = [favorites(before), favorites(mine)];
  const { before: changes, after: rows } = differences(favoriteShape, base, here);
  expect(show(redo(favoriteShape, changes, here, favorites(theirs)))).toBe(after);
  expect(show(patch(favoriteShape, base, rows))).toBe(mine);
});

/** "9 cat 2": missed twice, standing under the 9th. */
const mistakes = (text: string): MistakeBook[] =>
  text.split(', ').flatMap((entry) => {
    const [day, english, wrongCount] = entry.split(' ');
    return day
      ? [{ date: `2026-05-0${day}`, mistakes: [{ id: 'x', english, chinese: '义', wrongCount: Number(wrongCount) }] }]
      : [];
  }) as unknown as MistakeBook[];
const count = (books: readonly MistakeBook[]) =>
  books
    .flatMap(({ date, mistakes: items }) => items.map((item) => `${date.at(-1)} ${item.english} ${item.wrongCount}`))
    .join(', ');

// The result is theirs plus what was added here: from 3 to 4 here is one miss, and 4 there makes
// 5. The later day wins. A removal takes away only the misses known before it, so 2 there minus 1
// leaves 1.
test.each([
  ['missed on both sides', '8 cat 3', '9 cat 4', '8 cat 4', '9 cat 5'],
  ['missed there on a later day', '7 cat 1', '8 cat 2', '9 cat 2', '9 cat 3'],
  ['new on both sides', '', '9 cat 2', '9 cat 1', '9 cat 3'],
  ['removed here, missed there since', '9 cat 1', '', '9 cat 2', '9 cat 1'],
  ['missed here, removed there', '7 cat 1', '9 cat 3', '', '9 cat 2'],
])('the misses of a word %s add up', (_case, before, mine, theirs, after) => {
  const here = mistakes(mine);
  const { before: changes } = differences(mistakeShape, mistakes(before), here);
  expect(count(redo(mistakeShape, changes, here, mistakes(theirs)))).toBe(after);
});

// Each letter is the name of one miss.
test.each([
  ['removed and missed again on both sides', 'abcde', 'x', 'yz', '9 cat 3'],
  ['removed and missed again here, missed once more there', 'abcde', 'x', 'abcdef', '9 cat 2'],
  ['removed here, with a miss that was forgiven there before', 'ab', '', 'bc', '9 cat 1'],
  ['removed here, where nothing new was missed there', 'ab', '', 'b', ''],
  ['forgiven in part on each side', 'ab', 'a', 'b', ''],
])('a word that was %s has the misses that nobody forgave', (_case, before, mine, theirs, after) => {
  // With names, a miss can be told from another one, which counts can't do: from "abcde" to "x"
  // here and "yz" there leaves x, y and z, so 3.
  const missed = (names: string) =>
    mistakes(names && `9 cat ${names.length}`).map((book) => ({
      ...book,
      mistakes: book.mistakes.map((item) => ({ ...item, misses: [...names] })),
    }));
  const here = missed(mine);
  const { before: changes } = differences(mistakeShape, missed(before), here);
  expect(count(redo(mistakeShape, changes, here, missed(theirs)))).toBe(after);
});

test('settings are taken over one by one', () => {
  const before = { sound: { volume: 50, rate: 1 }, words: ['a'], old: 1, again: 1 };
  const mine = { sound: { volume: 80, rate: 1 }, words: ['a'] };
  const theirs = { sound: { volume: 50, rate: 2 }, words: ['b'], old: 1, again: 2, fresh: true };
  // The volume changed here and the rate there, so both survive. `old` was removed here and is
  // gone, but `again` changed there since its removal and stays.
  expect(redoFields(before, mine, theirs)).toEqual({
    sound: { volume: 80, rate: 2 },
    words: ['b'],
    again: 2,
    fresh: true,
  });
});

test('of a course opened on two devices the later opening holds whole', () => {
  const opened = (courseId: string, courseType: string, savedAt: number) => ({ p: { courseId, courseType, savedAt } });
  const [before, mine, theirs] = [opened('a', 'word', 1), opened('b', 'word', 2), opened('c', 'sentence', 3)];
  // Merged field by field, this could pair course "b" with type "sentence". The roles are then
  // swapped, as both devices must reach the same result.
  expect(redoFields(before, mine, theirs)).toEqual(theirs);
  expect(redoFields(before, theirs, mine)).toEqual(theirs);
});
