/*
 * Checks that each letter gets the colour of the sound covering it. The palette has one character
 * per role, so a result reads as a string, and a null result turns into undefined through the
 * optional join.
 */
import { expect, it } from 'vitest';
import { phonicsColors } from './phonicsLetters';

const palette = {
  VOWEL: 'v',
  VOWEL_COMBO: 'V',
  CONSONANT: 'c',
  CONSONANT_COMBO: 'C',
  VOWEL_CONSONANT_COMBO: 'm',
  OTHER: '-',
};
/**
 * Two rows share "æ": "apple" must start with "v", because the first row wins.
 */
const table = [
  { phonetic: 'æ', letter_type: 100 },
  { phonetic: 'æ', letter_type: 200 },
  { phonetic: 'p', letter_type: 200 },
  { phonetic: 'ɜː', letter_type: 103 },
  { phonetic: 'aʊə', letter_type: 103 },
  { phonetic: 'tr', letter_type: 206 },
];

it.each([
  [
    'apple',
    '[{"sound":"æ","position":0},{"sound":"p","position":[1,2]},{"sound":"constructor","position":[2,3]}]',
    'vcc--',
  ],
  ['bird', [{ sound: 'ɜː', position: [1, 2] }], '-VV-'],
  ['our', [{ sound: 'aʊə', position: [0, 1, 2] }], 'mmm'],
  ['tree', [{ sound: 'tr', position: [0, 1] }, { position: 2 }], 'CC--'],
  ['apple', '{', undefined],
  ['apple', undefined, undefined],
])('%s takes the colours of its sounds', (word, y_phonics, colors) => {
  expect(phonicsColors(word, { y_phonics }, table, palette)?.join('')).toBe(colors);
});
