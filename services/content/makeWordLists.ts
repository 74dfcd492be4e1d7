/**
 * `npx node services/content/makeWordLists.ts`: the word lists that the app carries, for suggestions without a network and
 * for random picks. Words stand as in dictionary.txt, the most used first. A word keeps its number, because installed
 * apps ask for documents by it: new words come last, and one that left the dictionary leaves its line empty. Of "ad" and
 * "AD", suggestions offer the first alone: should the capitals come first, exchange the two lines by hand.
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

/** Who types "girl" or "call" at school is not offered these. They are found when they are typed whole. */
const NEVER_OFFERED = new Set(
  `aphrodisiac, bugger, bullshit, cannabis, cocaine, fag, genitalia, hardcore, heroin, lovemaking, marijuana, phallic,
  pimp, piss, pussy, shag, venereal, wanton`.split(/,\s*/),
);
/** Nor does a card recommend these to a child, unasked. */
const NEVER_PICKED = new Set(
  `abortion, AIDS, bombing, breast, bum, butt, cancer, casino, death row, death squad, die of, drown, drug, flesh,
  gamble, gay, HIV, kill, killer, killing, murder, naked, nude, pee, rifle, sexual, sexually, shooting, slave, suicide,
  terror, terrorist, zombie`.split(/,\s*/),
);

const { words } = readSources();
const lexicon = openLexicon(words);
const numbered: string[] = JSON.parse(readFileSync(offlineFile, 'utf8'));
/** A word that is spelled otherwise since, as jenny → Jenny or memorize → memorise, keeps its number. */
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

/**
 * What one would want to see: words with a drawing, then what is taught, as learners meet it, then the most used of what
 * else people explained. Words with a drawing stand there twice, by their number in the list above and by their own id,
 * so that more cards have one.
 */
const drawn = new Set(list).intersection(new Set(readPictures().keys())).difference(NEVER_PICKED);
const isMereName = (word: string) =>
  lexicon.find(word)?.meanings.some(({ senses }) => /拼音|缩写|[男女]名|人名|姓/.test(senses.join('；')));
const byHand = new Set(readWordsByHand());
const taught = LEVELS.flatMap((level) => words.filter(({ file }) => file.includes(level)));
const worthALook = new Set([
  ...drawn,
  ...taught.flatMap(({ headword, phrases }) => [headword, ...phrases.map(({ english }) => english)]),
  ...list.filter((word) => byHand.has(word) && !isMereName(word)),
])
  .difference(NEVER_PICKED)
  .intersection(new Set(list));
const chosen = new Set([...worthALook].slice(0, PICK_COUNT - drawn.size));
const picks = [
  ...list.flatMap((word, index) => (chosen.has(word) ? [{ wid: index + 1, word }] : [])),
  ...[...drawn].map((word) => ({ wid: wordId(word), word })).toSorted((a, b) => a.wid - b.wid),
];
const pickLines = picks.map(({ wid, word }, i) => {
  const gap = wid - (picks[i - 1]?.wid ?? 0);
  return gap === 1 ? word : `${word}|${gap}`;
});

/** A line for each word, so that a change can be read. */
const toLines = (words: string[]) => `[\n${words.map((word) => JSON.stringify(word)).join(',\n')}\n]\n`;

writeFileSync(offlineFile, toLines(list));
writeFileSync(join(folder, 'randomPicks.json'), toLines(pickLines));
console.log(`${list.length} words, ${picks.length} random picks, ${drawn.size} drawings`);
