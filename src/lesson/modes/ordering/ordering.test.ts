/*
 * Checks the rules of the ordering exercise without rendering anything: splitting and comparing
 * words, shuffling, finding the place of a drop, and laying out the board. The drop tests write a
 * hint as a short text such as 'before a', which is turned into an object just before the
 * comparison. The layout tests run the real layout with real font widths and check limits instead
 * of exact positions, so a change of spacing doesn't break them by itself.
 */
import { expect, it } from 'vitest';
import { shuffleArray } from '@/app/values/lists';
import { getWordFontFamilyStyle } from '@/text/fonts';
import { wordWidth } from '@/text/wordWidth';
import { layOutBoard } from './boardLayout';
import { computeProjected, type Entry, resolveRowAwareDropHint } from './dropHint';
import { isRightOrder, splitSentenceToWords } from './wordChips';

// 'Yes,' has no entry of its own and is found without its comma, while 'a.m.' is found as it
// stands. The token 'it' has no part of speech, so it adds no label. The two spaces after 'Yes,'
// must not produce an empty word.
it('a word keeps its punctuation, and takes its part of speech with or without it', () => {
  const struct = JSON.stringify({
    tokens: [{ word: 'Yes', pos: '感叹词' }, { word: 'a.m.', pos: '副词' }, { word: 'it' }],
  });
  expect(splitSentenceToWords({ english: 'Yes,  it is 9 a.m.', struct }).map(({ text, pos }) => text + pos)).toEqual([
    'Yes,感叹词',
    'it',
    'is',
    '9',
    'a.m.副词',
  ]);
  // An entry of `structureList` names its word in `text`, where a token of `struct` uses `word`.
  // Taking the second 'so' also shows that equal words share a label but have different ids.
  expect(splitSentenceToWords({ english: 'so so', structureList: [{ text: 'so', pos: '副词' }] })[1]).toEqual({
    id: 'w-1',
    text: 'so',
    pos: '副词',
  });
  // Broken JSON and a missing sentence give an empty list instead of an exception.
  expect(splitSentenceToWords({ struct: '{' })).toEqual([]);
});

it('equal words may stand for one another, and nothing else', () => {
  const words = splitSentenceToWords({ english: 'the cat and the dog' });
  // Each digit is a place in the sentence, so '31204' stands for w-3, w-1, w-2, w-0, w-4. That
  // swaps the two 'the' and is still right, while '41230' puts 'dog' first and is wrong.
  const order = (text: string) => text.split('').map((place) => `w-${place}`);
  expect(isRightOrder(words, order('01234'))).toBe(true);
  expect(isRightOrder(words, order('31204'))).toBe(true);
  expect(isRightOrder(words, order('41230'))).toBe(false);
  expect(isRightOrder(words, order('0123'))).toBe(false);
  // An empty sentence isn't right, or a question without words would count as solved at once.
  expect(isRightOrder([], [])).toBe(false);
});

// Fixed random values make the result predictable. With 0, the last place swaps with the first (c
// b a), then the middle one does (b c a). With 0.999, each place swaps with itself and nothing
// moves.
it('each order is equally likely', () => {
  expect(shuffleArray(['a', 'b', 'c'], () => 0)).toEqual(['b', 'c', 'a']);
  expect(shuffleArray(['a', 'b', 'c'], () => 0.999)).toEqual(['a', 'b', 'c']);
});

// Two rows of words: a and b, and below them c.
const entry = (id: string, left: number, top: number): Entry => ({ id, rect: { left, top, width: 100, height: 40 } });
/**
 * The words are listed out of order on purpose, since the rows must come from the positions. The
 * row centres are 20 and 72, and their distance of 52 exceeds the tolerance of 28.8 (0.72 × 40),
 * so c gets a row of its own.
 */
const entries = [entry('c', 0, 52), entry('b', 110, 0), entry('a', 0, 0)];

// Words are 100 wide, so over a the x value is also the percentage passed: 64 stays below the
// limit of 65 for a word coming from the left, and 66 is above it. Rows are padded by 10, so y =
// 46 and 47 lie within both, and the nearer centre decides. At 46 both are 26 away, and the upper
// row wins because it comes first.
it.each([
  ['left of the first word', -30, 20, null, 'before a'],
  ['right of the last one', 260, 20, null, 'after b'],
  ['just over its middle', 51, 20, null, 'after a'],
  ['coming from the left, not before it is clearly passed', 64, 20, 'before a', 'before a'],
  ['clearly passed', 66, 20, 'before a', 'after a'],
  ['coming back from the right', 36, 20, 'after a', 'after a'],
  ['back again', 34, 20, 'after a', 'before a'],
  ['another word decides anew', 161, 20, 'before a', 'after b'],
  ['between the rows, nearer to the lower one', 10, 47, null, 'before c'],
  ['exactly between them', 10, 46, null, 'before a'],
])('%s', (_name, x, y, last, expected) => {
  // The id is the last character of the text, so these tests need ids of one letter. A null passes
  // through and means that there is no hint.
  const hintOf = (text: string | null) => text && { overId: text.slice(-1), insertAfter: text.startsWith('after') };
  expect(resolveRowAwareDropHint(entries, x, y, hintOf(last) || null)).toEqual(hintOf(expected));
});

// The least of no distances is Infinity, which isn't found in the list, so no row is chosen and
// the result is null.
it('without other words there is nothing to land beside', () => {
  expect(resolveRowAwareDropHint([], 0, 0, null)).toBeNull();
});

// The place is counted after the dragged word is taken out: without a, c is at 1, so 'after c'
// means place 2 and gives bca. If the hint names a word that isn't there, the order stays as it
// was.
it.each([
  ['a', { overId: 'c', insertAfter: true }, 'bca'],
  ['a', { overId: 'c', insertAfter: false }, 'bac'],
  ['c', { overId: 'a', insertAfter: false }, 'cab'],
  ['b', { overId: 'gone', insertAfter: false }, 'abc'],
])('%s dragged to %o', (id, hint, expected) => {
  expect(computeProjected(['a', 'b', 'c'], id, hint).join('')).toBe(expected);
});

const longest = 'Could you please tell me where I can find the unaccompanied luggage counter in this terminal?';
const sizes = [
  [360, 400],
  [390, 560],
  [820, 900],
  [1280, 560],
] as const;

it.each(sizes)(
  'at %d wide, %d high all words of a long sentence are in sight, and none covers another',
  (width, height) => {
    const slots = splitSentenceToWords({ english: longest });
    const font = getWordFontFamilyStyle('roboto');
    const board = { words: slots, slots, width, height, wordSize: 35, font, sentence: [] };
    const layout = layOutBoard(board);
    // The board may be higher than the window only if the text is already down to 18.
    expect(layout.chip.fontSize === 18 || layout.height <= height).toBe(true);
    // Both the pool and the complete sentence are checked, because the two are placed separately.
    for (const places of [layout.slots, layout.placesOf(slots.map(({ id }) => id))]) {
      const rects = [...places.values()];
      for (const [index, one] of rects.entries()) {
        expect(one.left).toBeGreaterThanOrEqual(0);
        expect(one.left + one.width).toBeLessThanOrEqual(layout.boardWidth);
        // Words are compared only if they have the same top, and each pair is looked at once.
        // Edges that merely touch don't count as covering.
        const isCovered = rects
          .slice(index + 1)
          .some(
            (other) =>
              other.top === one.top && other.left < one.left + one.width && one.left < other.left + other.width,
          );
        expect(isCovered).toBe(false);
      }
    }
    // A word that is too long for the window is cut off at the window's width.
    expect(
      layOutBoard({ ...board, words: [], slots: [{ id: 'w', text: 'a'.repeat(80), pos: '' }] }).slots.get('w')!.width,
    ).toBeLessThan(width);
  },
);

it('a long word is whole at the largest size of a small phone', () => {
  const slots = [{ id: 'w', text: 'responsibility', pos: '' }];
  const board = { words: slots, slots, width: 360, height: 420, wordSize: 68, sentence: [] };
  const { chip } = layOutBoard({ ...board, font: getWordFontFamilyStyle('roboto') });
  // `wordWidth` is multiplied by the font size to get the width of the text. The next check keeps
  // the layout from passing by shrinking the word to a tiny size.
  expect(wordWidth('responsibility', 'Roboto-Regular') * chip.fontSize).toBeLessThanOrEqual(chip.maxTextWidth);
  expect(chip.fontSize).toBeGreaterThan(30);
});

it('the sentence stays in its box, in whatever order it takes more rows', () => {
  const words = splitSentenceToWords({ english: 'This is a photo of my family.' });
  // Each order starts at another word and wraps around. Seven words give seven orders, and with
  // each as pool and as sentence there are 49 layouts, whose rows break at different words.
  const orders = words.map((_, first) => [...words.slice(first), ...words.slice(0, first)]);
  const board = { words, width: 320, height: 360, wordSize: 18, font: getWordFontFamilyStyle('roboto') };
  for (const slots of orders) {
    for (const sentence of orders.map((order) => order.map(({ id }) => id))) {
      const { box, placesOf } = layOutBoard({ ...board, slots, sentence });
      const last = placesOf(sentence).get(sentence.at(-1)!)!;
      expect(last.top + last.height).toBeLessThan(box.height);
    }
  }
});
