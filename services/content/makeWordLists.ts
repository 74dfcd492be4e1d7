/**
 * `npx node services/content/makeWordLists.ts` writes the word lists that the app contains.
 *
 * Installed apps ask for a word by its place in offlineWords.json, so words must never move: new words come last, and a
 * deleted word leaves an empty text.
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

/** Indecent words and drugs: never suggested while learners type, but found when typed in full. */
const NEVER_SUGGESTED = new Set(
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
/** Corrects a spelling in place, since a new entry would get another number: jenny → Jenny. */
const correctSpelling = (word: string) => {
  const headword = lexicon.find(word)?.headword ?? word;
  const isSameWord =
    headword.toLowerCase() === word.toLowerCase() ||
    headword === word.replace(/[a-z]+/g, (part) => taughtSpelling(part) ?? part);
  return headword !== word && isSameWord && !numbered.includes(headword) ? headword : word;
};
const isListed = (word: string) => !NEVER_SUGGESTED.has(word) && lexicon.find(word)?.headword === word;
const known = numbered.map(correctSpelling);
const list = [
  ...known.map((word) => (isListed(word) ? word : '')),
  ...new Set(readDictionaryWords().filter(isListed)).difference(new Set(known)),
];

const drawn = new Set(list).intersection(new Set(readPictures().keys())).difference(NEVER_PICKED);
const isMereName = (word: string) =>
  lexicon.find(word)?.meanings.some(({ senses }) => /拼音|缩写|[男女]名|人名|姓/.test(senses.join('；')));
const byHand = new Set(readWordsByHand());
const taught = LEVELS.flatMap((level) => words.filter(({ file }) => file.includes(level)));
/** Only the first `PICK_COUNT` are taken, so words with a drawing come first. */
const pickCandidates = new Set([
  ...drawn,
  ...taught.flatMap(({ headword, phrases }) => [headword, ...phrases.map(({ english }) => english)]),
  ...list.filter((word) => byHand.has(word) && !isMereName(word)),
])
  .difference(NEVER_PICKED)
  .intersection(new Set(list));
const chosen = new Set([...pickCandidates].slice(0, PICK_COUNT - drawn.size));
/** Words with a drawing are listed twice, so that the app shows them more often. */
const picks = [
  ...list.flatMap((word, index) => (chosen.has(word) ? [{ wid: index + 1, word }] : [])),
  ...[...drawn].map((word) => ({ wid: wordId(word), word })).toSorted((a, b) => a.wid - b.wid),
];
const pickLines = picks.map(({ wid, word }, i) => {
  const gap = wid - (picks[i - 1]?.wid ?? 0);
  return gap === 1 ? word : `${word}|${gap}`;
});

/** One word a line makes diffs readable. */
const toLines = (words: string[]) => `[\n${words.map((word) => JSON.stringify(word)).join(',\n')}\n]\n`;

writeFileSync(offlineFile, toLines(list));
writeFileSync(join(folder, 'randomPicks.json'), toLines(pickLines));
console.log(`${list.length} words, ${picks.length} random picks, ${drawn.size} drawings`);
