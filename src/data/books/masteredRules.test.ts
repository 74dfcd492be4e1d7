/*
 * Marks words as mastered, marks them again and takes the mark back, comparing the English texts
 * in their order. Two further tests look at stored records that lack an id or have their texts in
 * other fields.
 */
import { expect, test } from 'vitest';
import { withIds } from './bookRules';
import {
  addMastered,
  isMastered,
  type MasteredElement,
  masteredFrom,
  normalizeMastered,
  undoMastered,
} from './masteredRules';

/**
 * The minute gives both the time and the random number, so a later minute means a newer record
 * with other input for its id.
 */
const master = (english: string, minute: number, wid?: number | null): MasteredElement =>
  masteredFrom(
    { english, meaning: '义', ...(wid !== undefined && { wid }) },
    new Date(2026, 4, 10, 12, minute),
    minute / 60,
  );
const show = (elements: readonly MasteredElement[]) => elements.map(({ content }) => content.english);

const [cat, dog] = [master('cat', 1, 7), master('dog', 2)];

// 'kitty' replaces 'cat' because both have the word id 7. A null id matches nothing, so 'cow'
// joins the list without replacing anything.
test.each([
  ['in other letter case', master('CAT', 3), ['CAT', 'dog']],
  ['under the same word id', master('kitty', 3, 7), ['kitty', 'dog']],
  ['without a word id', master('cow', 3, null), ['cow', 'dog', 'cat']],
])('a word mastered again %s stands once, in front', (_how, element, after) => {
  const { elements, replaced } = addMastered([dog, cat], element);
  expect(show(elements)).toEqual(after);
  expect(isMastered(elements, element.content.english.toUpperCase())).toBe(true);

  // Undoing the mark restores the records that it had replaced.
  const later = addMastered(elements, master('pig', 4)).elements;
  // 'cat' is from minute 1 and returns behind 'dog' from minute 2, not to the front.
  expect(show(undoMastered(later, element, replaced))).toEqual(['pig', 'dog', 'cat']);
});

test('records without an id get one each, the same on every device', () => {
  const [first, second] = [cat, dog].map(({ id: _, ...early }) => early as MasteredElement);
  const ids = withIds([first!, cat, second!]).map(({ id }) => id);
  expect(ids).toEqual(['early-cat', cat.id, 'early-dog']);
});

test.each([
  [
    { word: 'cat', translation: '猫', wid: 7 },
    { english: 'cat', meaning: '猫', wid: 7 },
  ],
  [{ content: { word: 'cat', chinese: '猫' } }, { word: 'cat', chinese: '猫', english: 'cat', meaning: '猫' }],
  [
    { id: 'x', content: null },
    { english: '', meaning: '' },
  ],
])('a record of the older form, %j, has its texts where everybody looks', (record, content) => {
  // `toEqual` ignores fields that are undefined, such as the `wid` of records that have none.
  expect(normalizeMastered(record)).toEqual({ ...record, content });
});
