/**
 * `node services/content/makeWordLists.ts`: the word lists that the app carries, for suggestions without a network and
 * for random picks. Words stand as in dictionary.txt, the most used first. A word keeps its number, because installed
 * apps ask for documents by it: new words come last, and a word that left the dictionary keeps its line. Of "ad" and
 * "AD", suggestions offer the first alone: should the capitals come first, exchange the two lines by hand.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { openLexicon, readDictionaryWords } from './lexicon.ts';
import { readSources } from './source.ts';

const folder = join(import.meta.dirname, '../../src/dictionary/lookup/wordLists');
const offlineFile = join(folder, 'offlineWords.json');
const PICK_COUNT = 8523;

/** Who types "girl" or "call" at school is not offered these. They are found when they are typed whole. */
const NEVER_OFFERED = new Set(
  `aphrodisiac, bar girl, break wind, bugger, bullshit, call girl, cannabis, cocaine, fag, genitalia, hardcore, heroin,
  in heat, loose woman, love child, lovemaking, make love, marijuana, other woman, phallic, pimp, piss, pussy,
  Republic of China, shag, strip show, venereal, wanton`.split(/,\s*/),
);
/** Nor does a card recommend these to a child, unasked. */
const NEVER_PICKED = new Set(
  `abortion, Black person, body bag, breast, common bed, dead body, dead person, death squad, death wish,
  die by violence, flat chest, gay, hate crime, hell on earth, hit man, killer, killing, living hell, murder, naked,
  suicide, terrorist`.split(/,\s*/),
);

const { words } = readSources();
const lexicon = openLexicon(words);
const numbered: string[] = JSON.parse(readFileSync(offlineFile, 'utf8'));
/** A word that has got its capital since, as jenny → Jenny, keeps its number. */
const inPresentSpelling = (word: string) => {
  const headword = lexicon.find(word)?.headword ?? word;
  const isSameWord = headword.toLowerCase() === word.toLowerCase();
  return headword !== word && isSameWord && !numbered.includes(headword) ? headword : word;
};
const list = [
  ...new Set([
    ...numbered.map(inPresentSpelling),
    ...readDictionaryWords().filter((word) => !NEVER_OFFERED.has(word) && lexicon.find(word)?.headword === word),
  ]),
];
// A word that has got on that list since gives its line to the last one: all others keep their numbers.
for (const word of NEVER_OFFERED) {
  const line = list.indexOf(word);
  if (line < 0) continue;
  list[line] = list.at(-1)!;
  list.pop();
}

/** What is taught, with its phrases, then the most used words of the rest: all of them are worth a look. */
const taught = new Set(words.flatMap(({ headword, phrases }) => [headword, ...phrases.map(({ english }) => english)]));
const worthALook = new Set([...list.filter((word) => taught.has(word)), ...list]).difference(NEVER_PICKED);
const picks = new Set([...worthALook].slice(0, PICK_COUNT));
let last = 0;
const pickLines = list.flatMap((word, index) => {
  if (!picks.has(word)) return [];
  const gap = index + 1 - last;
  last = index + 1;
  return [gap === 1 ? word : `${word}|${gap}`];
});

/** A line for each word, so that a change can be read. */
const toLines = (words: string[]) => `[\n${words.map((word) => JSON.stringify(word)).join(',\n')}\n]\n`;

writeFileSync(offlineFile, toLines(list));
writeFileSync(join(folder, 'randomPicks.json'), toLines(pickLines));
console.log(`${list.length} words, ${picks.size} of them for random picks`);
