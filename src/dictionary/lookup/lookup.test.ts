/*
 * Checks how the dictionary page turns a looked-up word into what it shows, and how it suggests,
 * remembers, picks and lays out words. Most cases call pure functions with small hand-made lists
 * whose results can be worked out by hand. Two go further: the lookup by text runs against a
 * mocked `courseApi`, and the recent words go through a rendered hook and the stored learning
 * settings. The expected numbers of the chip and grid cases follow from the constants beside those
 * functions, so they change together.
 */
import { act, renderHook } from '@testing-library/react';
import { describe, expect, it, test, vi } from 'vitest';
import { readLearnSettings, updateLearnSettings } from '@/app/settings/updateLearnSettings';
import { splitIntoRows } from '@/app/values/lists';
import { courseApi } from '@/data/content/courseApi';
import { fetchWordDetailByText } from './findWord';
import { buildWordLookupFavoriteItem, normalizeExchange, normalizeLookupDetail } from './lookupDetail';
import { pickGridFor } from './pickGrid';
import {
  addRecentSearchWord,
  estimateRecentChipWidth,
  fitRecentWords,
  MAX_RECENT_SEARCH_WORDS,
  normalizeRecentSearchWords,
} from './recentWords';
import { flattenWordSuggestions, getWordSuggestions } from './suggestions';
import { useRecentWords } from './useRecentWords';
import { chooseRandomTuples } from './wordLists';

describe('a word that was looked up', () => {
  it('is there without a document', () => {
    // With no document, the id and word come from the hint, and the number 123 becomes the string
    // '123'.
    const detail = normalizeLookupDetail(null, [123, 'apple']);
    expect(detail).toMatchObject({ id: '123', word: 'apple', phonetic: '', imageUrl: '', definition: '暂无释义' });
    expect(detail.audioUrls.british).toMatch(/gb\/ryan_word\/123\.mp3$/);
    // The fallback definition is carried into the favourite as its `chinese` text.
    expect(buildWordLookupFavoriteItem(detail)).toMatchObject({ wid: '123', chinese: '暂无释义', type: 'word' });
  });

  it('has its meanings, examples and picture in the order of the dictionary', () => {
    // The fields hold JSON in strings. "n. 苹果" comes twice with different spacing and must be kept
    // once, "adj." has no text and is dropped, and the blank `y_story` gives way to
    // `s_shortAssist` for the analysis.
    const wordInfo = {
      uk: 'ˈæpl',
      whole_tran: '["n. 苹果","n.  苹果  v. <i>吃</i>","adj."]',
      v_status: '{"img":"1"}',
      s_exchange: '["复数：apples"]',
      y_sentences: '[{"sentence":"An <b>apple</b> a day.","meaning":"一天一苹果。"}]',
      y_story: ' ',
      s_shortAssist: '<b>阿婆</b>',
    };
    const spoken = {
      spoken: [{ examples: [{ exampleEn: 'An apple a day.' }, { exampleEn: 'Eat!' }, { exampleEn: '' }] }],
    };
    const detail = normalizeLookupDetail({ data: { wid: 4, word: ' apple ', wordInfo, spoken } });
    expect(detail).toMatchObject({
      phonetic: '/ˈæpl/',
      phonetics: { american: '', british: '/ˈæpl/' },
      pos: 'n.',
      definitions: [
        { pos: 'n.', text: '苹果' },
        { pos: 'v.', text: '吃' },
      ],
      analysis: '阿婆',
      forms: ['复数：apples'],
    });
    // The sentence about the apple is in both sources but is listed once, and the empty spoken
    // example is left out.
    expect(detail.exampleSentences.map(({ english }) => english)).toEqual(['An apple a day.', 'Eat!']);
    // The written version wins over the spoken one, which is why the highlighted part survives.
    expect(detail.exampleSentences[0]?.parts[1]).toEqual({ text: 'apple', highlight: true });
    expect(detail.imageUrl).toMatch(/word_picture\/4\.jpeg$/);
    // The picture flag is still set here, but without a `wid` there is no address to build.
    expect(normalizeLookupDetail({ word: 'apple', wordInfo }).imageUrl).toBe('');
  });

  it('keeps its opposites apart from forms that merely hold an "ant"', () => {
    // Only text before a colon counts as a label, so "plants" stays a form although it contains
    // "ant". Spaces separate words as well, so "wee big" gives two synonyms.
    expect(normalizeExchange(['过去式：wanted', '反义词：big, large', 'Synonyms: tiny；wee big', 'plants', 4])).toEqual(
      {
        synonyms: ['tiny', 'wee', 'big'],
        antonyms: ['big', 'large'],
        forms: ['过去式：wanted', 'plants'],
      },
    );
  });

  it('is tried as typed, in lower case and without apostrophes; nothing is asked for nothing', async () => {
    const tried: unknown[] = [];
    // Failing on each call forces the lookup through all its spellings, so `tried` records the
    // whole order.
    vi.spyOn(courseApi, 'getWordDetailFromWord').mockImplementation(async (text) => {
      tried.push(text);
      throw new Error('gone');
    });
    await expect(fetchWordDetailByText(' “Don’t!” ')).rejects.toThrow('gone');
    // Nothing is left of "?!" once the punctuation is gone, so it is rejected without adding to
    // `tried`.
    await expect(fetchWordDetailByText('?!')).rejects.toThrow('empty word');
    expect(tried).toEqual(['Don’t', 'don’t', 'dont']);
    vi.restoreAllMocks();
  });
});

describe('suggestions', () => {
  // The `wid` is the position in the list. "ABC" repeats "abc" apart from case, and " abd " has
  // spaces that must be trimmed.
  const list = ['abc', 'cab', 'ab cd', 'ABC', ' abd '].map((word, wid) => ({ wid, word }));
  // Joins each group into one string, in the order prefix, contains, phrases.
  const groups = (query: unknown, limit?: unknown) =>
    Object.values(getWordSuggestions(list, query, limit)).map((group) => group.map(({ word }) => word).join());

  // A limit of -5 is raised to 1, so "abd" is cut off, while 0 counts as no limit given and falls
  // back to the default of 12. The string '2' is read as a number.
  it.each([
    [' AB ', undefined, ['abc,abd', 'cab', 'ab cd']],
    ['ab', 1, ['abc', 'cab', 'ab cd']],
    ['ab', -5, ['abc', 'cab', 'ab cd']],
    ['ab', 0, ['abc,abd', 'cab', 'ab cd']],
    ['ab', '2', ['abc,abd', 'cab', 'ab cd']],
    [' ', undefined, ['', '', '']],
    ['x', undefined, ['', '', '']],
  ])('for "%s", at most %s of a kind', (query, limit, expected) => expect(groups(query, limit)).toEqual(expected));

  it('begin with the taught spelling of a whole word', () => {
    // "colour" doesn't contain "color", so it can only be found through its taught spelling.
    // "colour blind" is a phrase and not the whole word, so it isn't added.
    const words = ['colorful', 'colour blind', 'Colorado', 'colour'].map((word, wid) => ({ wid, word }));
    const found = flattenWordSuggestions(getWordSuggestions(words, 'Color')).map(({ word }) => word);
    expect(found).toEqual(['colour', 'colorful', 'Colorado']);
  });

  it('are both words where one has a capital and another meaning', () => {
    const words = ['may', 'Maya', 'May'].map((word, wid) => ({ wid, word }));
    expect(flattenWordSuggestions(getWordSuggestions(words, 'may')).map(({ word }) => word)).toEqual([
      'may',
      'Maya',
      'May',
    ]);
  });

  it('begin with the likeliest', () => {
    // Prefixes (0 and 4) come before the word that contains the query (1) and the phrase (2); 3 is
    // missing because "ABC" repeats "abc".
    expect(flattenWordSuggestions(getWordSuggestions(list, 'ab')).map(({ wid }) => wid)).toEqual([0, 4, 1, 2]);
    expect(flattenWordSuggestions({})).toEqual([]);
  });
});

test('picks come by chance, none twice, and no more than there are', () => {
  // Fixed draws make the result repeatable. Ten picks are asked of three entries, so all three
  // come back, once each.
  const draws = [0.1, 0.2, 0.9, 0.5, 0.9, 0.99];
  expect(chooseRandomTuples(['a', 'b', 'c'], 10, () => draws.shift() ?? 0)).toEqual(['a', 'c', 'b']);
  expect(chooseRandomTuples([])).toEqual([]);
});

test('recent words: the newest first, none twice, and not too many', () => {
  // "March" keeps its capital: the month isn't the verb "march".
  expect(normalizeRecentSearchWords([' apple', 'apple', '', null, 'March'])).toEqual(['apple', 'March']);
  const full = Array.from({ length: MAX_RECENT_SEARCH_WORDS }, (_, index) => `word${index}`);
  // The list is already full, so the new word pushes out the last one, "word49".
  expect(addRecentSearchWord(full, 'new')).toEqual(['new', ...full.slice(0, -1)]);
  // "word7" moves to the front and its old place is dropped, so the length stays at 50.
  expect(addRecentSearchWord(full, 'word7')).toHaveLength(full.length);
  expect(addRecentSearchWord(full, ' ')).toEqual(full);
});

test('recent words of another device stay when one more is looked up here', async () => {
  const { result } = renderHook(useRecentWords);
  await act(readLearnSettings); // the page has read them, too
  // This changes the settings without telling the hook, which was rendered earlier. If `add` built
  // on the list it first saw, "apple" would be lost.
  await updateLearnSettings({ wordLookupRecentWords: ['apple'] }); // as a download does
  act(() => result.current.add('pear'));
  expect(await readLearnSettings()).toMatchObject({ wordLookupRecentWords: ['pear', 'apple'] });
});

// Each one-letter chip is estimated at the least width of 92, so three with two gaps of 16 need
// 308. A measured 80 for "b" brings that down to 296, and a width of 0 means not yet measured, so
// nothing is cut.
test.each([
  [0, {}, 3],
  [308, {}, 3],
  [307, {}, 2],
  [307, { b: 80 }, 3],
  [60, {}, 0],
])('a line of %i has room for so many words', (width, widths, count) => {
  expect(fitRecentWords(['a', 'b', 'c'], width, widths)).toHaveLength(count);
});

test('chips are about as wide as their words', () => {
  // "ice cream" has eight letters of 8.2, a space of 5 and 40 of padding: 110.6, rounded up to
  // 111. "apple" comes to 81 and is raised to 92.
  expect(['apple', 'ice cream', 'environment', null].map(estimateRecentChipWidth)).toEqual([92, 111, 131, 92]);
});

// A second column needs 2 × 156 + 20 = 332, so 331 still gives one. Width 0 is taken as 900, 200
// is raised to 280, and no words still give one column.
test.each([
  [0, 6, 5, 164],
  [200, 6, 1, 280],
  [331, 6, 1, 331],
  [332, 6, 2, 156],
  [859, 6, 4, 199.75],
  [1036, 6, 6, 156],
  [1036, 2, 2, 508],
  [1036, 0, 1, 1036],
])('a grid of %i for %i words has %i columns of %d', (width, count, columns, cardWidth) =>
  expect(pickGridFor(width, count)).toEqual({ columns, cardWidth }),
);

test('the last row of picks may be shorter', () => expect(splitIntoRows([1, 2, 3], 2)).toEqual([[1, 2], [3]]));
