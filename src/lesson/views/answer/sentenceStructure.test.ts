/*
 * Runs sentences in their different stored shapes through the block builder, and words and
 * meanings through the two text helpers. Results are reduced to short rows of text, role and
 * words, and a null result appears as undefined.
 */
import { expect, it } from 'vitest';
import { buildSentenceStructureData, cleanMeaningText, joinTokenWords } from './sentenceStructure';

/**
 * The phonetics of the sentence hold four parts for its four real words. The blank token and the
 * marks must take none, or "dog" would get a wrong part. Its own phonetic "x" must lose to the
 * sentence's.
 */
const sentence = {
  us: '/aɪ hæv ə dɔːɡ/',
  uk: '/aɪ hæv ə dɒɡ/',
  struct: {
    tokens: [
      { word: 'I', pos: '代词', meaning: '代词：我', chunk_id: 1 },
      { word: 'have', pos: '动词', meaning: '有', chunk_id: 2 },
      { word: ' ', pos: '' },
      { word: 'a', pos: '限定词', chinese: '一只', chunk_id: 3 },
      { word: ',', pos: '标点', chunk_id: 3 },
      { word: 'dog', pos: '名词', phonetic: 'x', chunk_id: 3 },
      { word: '.', pos: '标点' },
    ],
    chunks: [
      { id: 1, role: '主语' },
      { id: 2, role: '', role_en: 'predicate' },
      { id: 3, role: '宾语' },
    ],
  },
};

const drawn = (item: object, options?: object) =>
  buildSentenceStructureData({ ...item }, options)?.map(({ text, role, tokens }) => [
    text,
    role,
    tokens.map(({ phonetic, translation }) => phonetic + translation).join(' '),
  ]);

// The comma carries chunk_id 3 yet stands alone, so "a" and "dog" become two blocks with the same
// role.
it('groups a sentence into its blocks; a mark parts one', () => {
  expect(drawn(sentence, { pronunciation: 'british', showPhonetic: true, showMeaningText: true })).toEqual([
    ['I', '主语', '/aɪ/我'],
    ['have', 'predicate', '/hæv/有'],
    ['a', '宾语', '/ə/一只'],
    [',', '', ''],
    ['dog', '宾语', '/dɒɡ/'],
    ['.', '', ''],
  ]);
});

it.each([
  ['no grammar', {}, undefined],
  ['a text that is no JSON, whatever stands beside it', { struct: '{', structureList: [{ text: 'I' }] }, undefined],
  [
    'blocks as JSON text',
    { struct: '{"chunks":[{"text":" the dog ","role":"主语"},{"text":" "}]}' },
    [['the dog', '主语', '']],
  ],
  [
    "the sentence's list",
    { struct: '', parentSentence: { structureList: [{ text: 'I', pos: '代词' }] } },
    [['I', '', '']],
  ],
  [
    'words without blocks',
    { struct: { tokens: [{ word: 'I' }, { word: 'am' }] } },
    [
      ['I', '', ''],
      ['am', '', ''],
    ],
  ],
  // A single phonetic for two words can't be assigned to either of them.
  [
    'a phonetic of another length',
    { us: 'aɪ', struct: { tokens: [{ word: 'I' }, { word: 'am', phonetic: 'æm' }] } },
    [
      ['I', '', ''],
      ['am', '', '/æm/'],
    ],
  ],
])('reads %s', (_name, item, expected) => {
  expect(drawn(item, { showPhonetic: true })).toEqual(expected);
});

// The opening bracket gets a blank on both sides, as only the marks in STICKS_TO_THE_LEFT drop the
// blank before them.
it('joins words as they are written', () => {
  const words = ['Yes', ',', 'she', "'s", '(', 'here', ')', '.'].map((word) => ({ word }));
  expect(joinTokenWords(words)).toBe("Yes, she's ( here).");
});

// Only the first colon, of either width, ends the part of speech, so "b：c" survives.
it.each([
  [['名词', '：', '苹果'], '苹果'],
  ['a: b：c', 'b：c'],
  [{ chinese: '  ' }, ''],
  ['屠（中文人名）', '屠'],
  [0, ''],
  [null, ''],
])('of %j the meaning is "%s"', (value, meaning) => {
  expect(cleanMeaningText(value)).toBe(meaning);
});
