/**
 * `npx node services/content/makeWordLists.ts` writes the word lists that the app contains, for suggestions without a
 * network and for random picks.
 *
 * Installed apps ask for a word's document by the word's place in offlineWords.json, so words must never move: new ones
 * are added at the end, and a deleted word leaves an empty line.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { taughtSpelling } from '../../src/app/values/spellings.ts';
import { readPictures } from '../pictures/pictures.ts';
import { openLexicon, readDictionaryWords, readWordsByHand, wordId } from './lexicon.ts';
import { readSources } from './source.ts';

const folder = join(import.meta.dirname, '../../src/dictionary/lookup/wordLists');
const offlineFile = join(folder, 'offlineWords.json');
const PICK_COUNT = 8523;
const LEVELS = ['primary', 'junior', 'senior', 'abroad', 'career', 'college'];

/** Words that are never suggested while somebody types. Typed as a whole, they are found. */
const NEVER_OFFERED = new Set(
  `aphrodisiac, bugger, bullshit, cannabis, cocaine, fag, genitalia, hardcore, heroin, lovemaking, marijuana, phallic,
  pimp, piss, pussy, shag, venereal, wanton`.split(/,\s*/),
);
/** Words that are never shown at random, because children use the app. */
const NEVER_PICKED = new Set(
  `abortion, AIDS, bombing, breast, bum, butt, cancer, casino, death row, death squad, die of, drown, drug, flesh,
  gamble, gay, HIV, kill, killer, killing, murder, naked, nude, pee, rifle, sexual, sexually, shooting, slave, suicide,
  terror, terrorist, zombie`.split(/,\s*/),
);

const { words } = readSources();
const lexicon = openLexicon(words);
const numbered: string[] = JSON.parse(readFileSync(offlineFile, 'utf8'));
/**
 * Replaces the old spelling of a listed word by the present one, so that the word keeps its number: jenny → Jenny,
 * memorize → memorise.
 */
const inPresentSpelling = (word: string) => {
  const headword = lexicon.find(word)?.headword ?? word;
  const isSameWord =
    headword.toLowerCase() === word.toLowerCase() ||
    headword === word.replace(/[a-z]+/g, (part) => taughtSpelling(part) ?? part);
  return headword !== word && isSameWord && !numbered.includes(headword) ? headword : word;
};
const isListed = (word: string) => !NEVER_OFFERED.has(word) && lexicon.find(word)?.headword === word;
const known = numbered.map(inPresentSpelling);
const list = [
  ...known.map((word) => (isListed(word) ? word : '')),
  ...new Set(readDictionaryWords().filter(isListed)).difference(new Set(known)),
];

const drawn = new Set(list).intersection(new Set(readPictures().keys())).difference(NEVER_PICKED);
const isMereName = (word: string) =>
  lexicon.find(word)?.meanings.some(({ senses }) => /拼音|缩写|[男女]名|人名|姓/.test(senses.join('；')));
const byHand = new Set(readWordsByHand());
const taught = LEVELS.flatMap((level) => words.filter(({ file }) => file.includes(level)));
/** The words that the app may show at random. Only the first `PICK_COUNT` fit, so those with a drawing come first. */
const worthALook = new Set([
  ...drawn,
  ...taught.flatMap(({ headword, phrases }) => [headword, ...phrases.map(({ english }) => english)]),
  ...list.filter((word) => byHand.has(word) && !isMereName(word)),
])
  .difference(NEVER_PICKED)
  .intersection(new Set(list));
const chosen = new Set([...worthALook].slice(0, PICK_COUNT - drawn.size));
/** Words with a drawing are listed twice, so that the app shows them more often. */
const picks = [
  ...list.flatMap((word, index) => (chosen.has(word) ? [{ wid: index + 1, word }] : [])),
  ...[...drawn].map((word) => ({ wid: wordId(word), word })).toSorted((a, b) => a.wid - b.wid),
];
const pickLines = picks.map(({ wid, word }, i) => {
  const gap = wid - (picks[i - 1]?.wid ?? 0);
  return gap === 1 ? word : `${word}|${gap}`;
});

/** One word a line, so that a diff can be read. */
const toLines = (words: string[]) => `[\n${words.map((word) => JSON.stringify(word)).join(',\n')}\n]\n`;

writeFileSync(offlineFile, toLines(list));
writeFileSync(join(folder, 'randomPicks.json'), toLines(pickLines));
console.log(`${list.length} words, ${picks.length} random picks, ${drawn.size} drawings`);
