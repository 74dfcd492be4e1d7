/*
 * Checks when the answer above a question can show its grammar, how large its plain text is, and
 * how it's split into words that can be tapped. The room passed in decides most cases, because an
 * answer may fill only 0.3 of the height.
 */
import { expect, it } from 'vitest';
import { buildSentenceStructureData } from '../../views/answer/sentenceStructure';
import { layOutGrammar, layOutHint, layOutText, piecesOf } from './hintLayout';

const english = 'Here is my passport with my student visa.';
/**
 * `place >> 1` puts two neighbouring words into each chunk, so the eight words of `english` make
 * four chunks.
 */
const grammarOf = (text: string) =>
  buildSentenceStructureData({
    struct: { tokens: text.split(' ').map((word, place) => ({ word, pos: '名词', chunk_id: place >> 1 })) },
  })!;

it.each([
  ['one word on a phone: with how it sounds and what it means', 'desk', 304, 560, true, true],
  ['… and without these beside an open keyboard', 'desk', 304, 300, true, false],
  ['a sentence on a tablet', english, 690, 980, true, true],
  ['a sentence on a laptop, in smaller letters', english, 1240, 480, true, true, 51],
  ['not a sentence on a phone', english, 304, 560, false, false],
  ['not a block that is wider than the page', 'internationalization responsibilities', 304, 900, false, false],
] as const)('the grammar shows for %s', (_name, text, width, height, isShown, hasLines, wordSize: number = 26) => {
  const shows = { showsPhonetic: true, showsMeaning: true };
  // For "desk", a height of 560 leaves 168 points for the answer but 300 leaves only 90, which is
  // why the second case loses its lines.
  const look = layOutGrammar({ chunks: grammarOf(text), width, height, wordSize, ...shows });
  expect(look !== null).toBe(isShown);
  // Looking at the phonetic is enough, since the smaller look drops phonetics and meanings
  // together.
  expect(Boolean(look?.phonetic)).toBe(hasLines);
});

it('a text is as large as what is typed, unless it would take the room of the question', () => {
  const layOut = (text: string, height: number) =>
    layOutText({ text, fontFamily: 'Roboto-Regular', wordSize: 26, width: 300, height }).fontSize;
  // The sizes tried for 26 are 26, 23, 21 and 18; the first that fits is taken.
  expect(layOut(english, 560)).toBe(26);
  expect(layOut(`${english} ${english}`, 300)).toBeLessThan(26);
  // Nothing fits into 60 points, so the smallest size is used although the text is too tall.
  expect(layOut(english.repeat(9), 200)).toBe(18);
});

it('a text without grammar has the room of its button, too', () => {
  const field = {
    fontFamily: 'Roboto-Regular',
    size: 38,
    fontSize: 38,
    lineHeight: 50,
    padding: 0,
    height: 50,
    least: 19,
  };
  const text = 'Sample after sample failed, and many others would have given up by then.';
  const answer = { text, chunks: [], wantsSyntax: false, showsPhonetic: false, showsMeaning: false };
  // Without chunks there is no grammar button, so the text gets 1326 - 86 + 32 = 1272 points of
  // width.
  const { plain, height } = layOutHint(answer, { leading: 0, isAtStart: false, field }, { width: 1326, height: 485 });
  expect(height).toBe(plain.lineHeight + 34); // a single line
});

it('each word of the answer can be tapped and stand out, in its own place', () => {
  // The search for each word starts where the last one ended, so the second "is" isn't found
  // inside "this". The question mark isn't gradable and stays in the text between words.
  const pieces = piecesOf('Is this is my?', ['Is', 'this', 'is', 'my', '?']);
  const shown = pieces.map(({ text, word }) => (word === undefined ? text : `[${word} ${text}]`)).join('');
  expect(shown).toBe('[0 Is] [1 this] [2 is] [3 my]?');
});
