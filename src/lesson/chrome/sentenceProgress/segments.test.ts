/*
 * Checks how the pieces of a sentence become bar segments with widths, fills and an unbroken run,
 * using real prepared items and a completion test that looks only at the English text.
 */
import { describe, expect, it } from 'vitest';
import { preparedItems } from '@/study/content/items';
import { sentenceProgress } from './segments';

const progressOf = (pieces: readonly string[], done: readonly string[]) => {
  // The last piece stands for the whole sentence. An empty piece stays in this list but gets no
  // item.
  const parentSentence = { english: pieces.at(-1), list: pieces.map((english) => ({ english })) };
  const items = preparedItems(
    pieces.filter(Boolean).map((english) => ({ id: english, english, parentSentence })),
    'Text1',
  );
  return sentenceProgress(items[0], items, ({ english }) => done.includes(String(english)));
};

describe('the progress of a sentence', () => {
  it('has a segment for each piece before the whole, by its length', () => {
    const { segments } = progressOf(['I', 'I love', 'I love you'], []);
    // One and six characters, spaces included, make 7: 1/7 is 14.29 and 6/7 is 85.71.
    expect(segments.map(({ share }) => share.toFixed(2))).toEqual(['14.29', '85.71']);
    expect(progressOf(['I love you'], []).segments).toEqual([]);
  });

  it('is counted up to the first piece that is still open', () => {
    const { segments, run } = progressOf(['a', 'b', 'c', 'a b c'], ['a', 'c']);
    expect(segments.map(({ isCompleted }) => isCompleted)).toEqual([true, false, true]);
    // The finished "c" lies behind the open "b", so it doesn't count.
    expect(run).toBe(1);
  });

  it('keeps each fill with its own piece, also after one without a text', () =>
    expect(progressOf(['a', '', 'b', 'a b'], ['b']).segments.map(({ isCompleted }) => isCompleted)).toEqual([
      false,
      true,
    ]));

  it('knows a piece whatever its capitals and signs', () => {
    const parentSentence = { english: 'x', list: [{ english: 'i love' }, { english: 'x' }] };
    const items = preparedItems([{ id: 1, english: 'I love!', parentSentence }], 'Text1');
    expect(sentenceProgress(items[0], items, () => true).run).toBe(1);
  });
});
