/*
 * Checks speechPoints on fixed times, then that the times read from the file equal those that
 * wordTimes gives for a sentence of the real sources.
 */
import { expect, test } from 'vitest';
import { sayText } from '../voices/speak.ts';
import { wordTimes } from '../voices/synthesis.ts';
import { openLexicon } from './lexicon.ts';
import { sentenceId } from './lessons.ts';
import { readSentenceTimes, speechPoints } from './sentenceTimes.ts';
import { readSources } from './source.ts';

test('marks are silent, and the parts of a word share its time', () => {
  const times = [
    { s: 0, d: 100 },
    { s: 200, d: 300 },
  ];
  // "twenty-five" has two spoken tokens, so its 300 ms become 150 each, the second from 200 + 150
  // = 350.
  expect(speechPoints("Don't, twenty-five!", times)).toEqual([
    { s: 0, d: 100 },
    null,
    { s: 200, d: 150 },
    null,
    { s: 350, d: 150 },
    null,
  ]);
});

test('the written times are those of the voice', async () => {
  const { words, sentences } = readSources();
  const [sentence] = sentences.filter(({ tokens }) => tokens.length > 5);
  const wish = sentence && sayText(sentence.english, 'aria', openLexicon(words));
  // Also stops here if no sentence has more than five tokens.
  if (wish?.kind !== 'text') throw new Error('Nothing to say.');
  expect(readSentenceTimes().get(sentenceId(sentence!))).toEqual(await wordTimes(wish));
});
