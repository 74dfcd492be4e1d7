/*
 * Checks the pure helpers of the walkman's items with small hand-made documents: limits of the
 * stored place, addresses of recordings and pictures, and the order in which texts are chosen.
 */
import { expect, it } from 'vitest';
import {
  getPictureUrl,
  getWordWalkmanProgressIndex,
  getWordWalkmanTranslationUrl,
  mergeWordWalkmanDetail,
} from './walkmanItems';

it('goes on at the stored place, within the lesson', () => {
  const words = Array.from({ length: 20 }, (_, index) => index);
  // Of 20 words the last index is 19, so 57 becomes 19 and -1 becomes 0. Text and undefined aren't
  // numbers and give 0; 3.7 is rounded down.
  expect([57, -1, 'x', undefined, 3.7].map((place) => getWordWalkmanProgressIndex(place, words))).toEqual([
    19, 0, 0, 0, 3,
  ]);
  expect(getWordWalkmanProgressIndex(5, [])).toBe(0);
});

it('says the meaning of words that the dictionary has', () => {
  expect(getWordWalkmanTranslationUrl(' 1024 ')).toMatch(/app_media\/words_mp3_v2\/zg\/zg_1024\.mp3$/);
  expect(getWordWalkmanTranslationUrl('12a')).toBe('');
});

it('completes a word from its document, in every form that documents have', () => {
  const bare = { word: 'cat', chinese: '', us: '', uk: '' };
  // The meanings are a JSON list in a string, whose blank first entry must be skipped; v_status is
  // JSON in a string too.
  const wordInfo = { new_tran: '["  ","n. 猫"]', us: 'kæt', v_status: '{"img":1}' };
  expect(mergeWordWalkmanDetail(bare, { data: { uk: 'kat', wordInfo } })).toEqual({
    ...bare,
    chinese: 'n. 猫',
    us: 'kæt',
    uk: 'kat',
  });
  expect(mergeWordWalkmanDetail({ ...bare, chinese: '小猫' }, { wordInfo }).chinese).toBe('小猫');
  expect(getPictureUrl('7', { wordInfo })).toMatch(/word_picture\/7\.jpeg$/);
  // Broken JSON, a flag of "0" and a missing status all mean that there is no picture.
  expect(
    [{ v_status: '{' }, { v_status: { img: '0' } }, {}].map((info) => getPictureUrl(7, { wordInfo: info })),
  ).toEqual(['', '', '']);
});
