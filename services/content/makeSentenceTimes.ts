/**
 * `npx node services/content/makeSentenceTimes.ts` finds out when each word of a sentence is spoken. Run it after
 * sentences, phonetics or the voice have changed.
 */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { sayText } from '../voices/speak.ts';
import { wordTimes } from '../voices/synthesis.ts';
import { openLexicon } from './lexicon.ts';
import { sentenceId, spokenSentences } from './lessons.ts';
import { readSources } from './source.ts';

const sources = readSources();
const lexicon = openLexicon(sources.words);
const lines: string[] = [];
for (const sentence of spokenSentences(sources)) {
  const wish = sayText(sentence.english, 'aria', lexicon);
  if (wish?.kind !== 'text') throw new Error(`Nothing to say: "${sentence.english}"`);
  const times = (await wordTimes(wish)).map(({ s, d }) => `${s}+${d}`);
  lines.push([sentenceId(sentence), ...times].join(' '));
}
writeFileSync(
  join(import.meta.dirname, 'sentence-times.txt'),
  `# Made by makeSentenceTimes.ts: sentence, then start+length of each word in ms\n${lines.join('\n')}\n`,
);
console.log(`${lines.length} sentences`);
