/** Reports mistakes in the given content files, or in all: `npx node services/content/check.ts [files…]` */
import { globSync, readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { taughtSpelling } from '../../src/app/values/spellings.ts';
import { readCatalogue, type Book, type Catalogue } from './books.ts';
import { misleadingCards } from './cardCheck.ts';
import { readCoverTitles } from './coverTitles.ts';
import { mentions, openExamples, type OtherExamples } from './examples.ts';
import { possibleBases } from './forms.ts';
import { readKnowledge, type Knowledge } from './knowledge.ts';
import { knowledgeProblems } from './knowledgeCheck.ts';
import { openLexicon, readOnceTaughtWords, readWordsByHand, wordId, type Lexicon } from './lexicon.ts';
import { exerciseTexts, readMended, taughtCards, translatedText } from './mendedTexts.ts';
import { sentenceId, spokenSentences, splitMethods, textCourseId, wordCourseId, type SplitMethod } from './lessons.ts';
import { alignSounds, soundsOf } from './phonetics.ts';
import { readSentenceTimes } from './sentenceTimes.ts';
import { readSources, wordsOf, type Pair, type Place, type Problem, type Sources } from './source.ts';
import { readStories } from './stories.ts';
import { openWordParts } from './wordParts.ts';

/**
 * The lexicon, examples and knowledge are opened once and shared by the checks. Each check returns
 * its own list and none stops the others, so one run shows all mistakes. The sources must be those
 * from which the catalogue was read, because lessons are compared as objects.
 */
export function findProblems(sources: Sources, catalogue: Catalogue): Problem[] {
  const lexicon = openLexicon(sources.words);
  const examples = openExamples(sources);
  const knowledge = readKnowledge();
  return [
    ...sources.problems,
    ...catalogue.problems,
    ...unpairedBrackets(lexicon),
    ...repeated(sources.words, ({ headword }) => headword),
    ...repeated(sources.words, ({ headword }) => `word id ${wordId(headword)}`),
    ...repeated(sources.sentences, ({ english }) => english),
    ...repeated([...sources.themes, ...sources.lessons], ({ id, file }) => `${file.split('/')[0]} lesson ${id}`),
    ...oddPhonetics(sources),
    ...unequalSyllableCounts(sources),
    ...unpronounceable(sources, lexicon),
    ...oddShortEntries(sources, lexicon),
    ...noLongerTaught(lexicon),
    ...oddMended(sources, lexicon),
    ...withoutEntry(sources, examples),
    ...americanSpellings(sources, examples, knowledge),
    ...oddParts(lexicon),
    ...oddStories(lexicon),
    ...oddExamples(sources, examples),
    ...misleadingCards(sources, lexicon),
    ...untimed(sources),
    ...oddCourseIds(sources),
    ...brokenBooks(catalogue, sources),
    ...knowledgeProblems(knowledge, lexicon),
  ];
}

/**
 * Copies only file and line, so callers can pass a whole word, sentence or book as the place.
 */
function problem({ file, line }: Place, message: string, severity: Problem['severity'] = 'error'): Problem {
  return { file, line, message, severity };
}

const BRACKETS = ['（）', '()', '[]', '《》', '“”'];

/**
 * Returns the first pair that doesn't match up. The depth rises at an opening sign and falls at a
 * closing one. "（a" ends at 1, so a half is missing. "）a（" ends at 0, but drops to -1 at its first
 * sign, which is why the depth is checked at every step.
 */
const findUnpairedBracket = (text: string): string | undefined =>
  BRACKETS.find(([open, close]) => {
    let depth = 0;
    const isOdd = [...text].some((sign) => (depth += Number(sign === open) - Number(sign === close)) < 0);
    return isOdd || depth > 0;
  });

function unpairedBrackets(lexicon: Lexicon): Problem[] {
  const files = globSync('{.,books,knowledge,sentences,words}/*.txt', { cwd: import.meta.dirname });
  return files
    .filter((file) => !/dictionary|times|licence/.test(file))
    .flatMap((file) =>
      readFileSync(join(import.meta.dirname, file), 'utf8')
        .split('\n')
        .flatMap((text, index) => {
          // Only in the word files does the text before the first "|" name an entry whose meanings
          // can be looked up. In other files the line alone is checked.
          const isEntry = /^(?:words|more-words)/.test(file);
          const senses = isEntry ? (lexicon.find(text.split('|')[0]!.trim())?.meanings ?? []) : [];
          // Checks each meaning by itself, too, since meanings are split at "；", even within brackets.
          const pair = [text, ...senses.flatMap((meaning) => meaning.senses)].map(findUnpairedBracket).find(Boolean);
          return pair && !text.startsWith('#')
            ? [problem({ file, line: index + 1 }, `one half of ${pair} is missing`)]
            : [];
        }),
    );
}

function repeated<Item extends Place>(items: Item[], nameOf: (item: Item) => string): Problem[] {
  // Keeps the first item of each name, and later ones are compared with that one. Three equal
  // items give four problems: the second and the third each name the first, and the first names
  // both.
  const first = new Map<string, Item>();
  return items.flatMap((item) => {
    const name = nameOf(item);
    const earlier = first.get(name);
    if (!earlier) first.set(name, item);
    // Reports a repeated text in both files, because an author may check only one of them.
    return earlier
      ? [
          problem(item, `"${name}" stands in ${earlier.file}:${earlier.line} too`),
          problem(earlier, `"${name}" stands in ${item.file}:${item.line} too`),
        ]
      : [];
  });
}

/**
 * The British phonetic is checked only if it differs from the American one, so a shared phonetic
 * is reported once. These are warnings, which don't make the run fail.
 */
function oddPhonetics({ words }: Sources): Problem[] {
  return words
    .filter(({ headword }) => !/[A-Z](?![a-z])/.test(headword)) // PE, QR code, T-shirt: such letters are said by their names
    .flatMap((word) =>
      (['us', 'uk'] as const)
        .filter(
          (accent) =>
            (accent === 'us' || word.uk !== word.us) &&
            !alignSounds(word.headword, soundsOf(word[accent], accent), accent),
        )
        .map((accent) =>
          problem(word, `${accent} phonetic /${word[accent]}/ doesn't look like "${word.headword}"`, 'warning'),
        ),
    );
}

/** A word needs as many written syllables as spoken ones, since the app highlights each while it is spoken. */
function unequalSyllableCounts({ words }: Sources): Problem[] {
  // Both hyphens and spaces separate syllables: "ice cream" counts as 2, and "com-put-er" as 3.
  // The two accents are compared separately, so each must match the written count.
  const count = (text: string) => text.split(/[-\s]/).length;
  return words
    .filter(({ us, uk, syllables }) => count(us) !== count(syllables) || count(uk) !== count(syllables))
    .map((word) =>
      problem(
        word,
        `"${word.syllables}" needs as many syllables as /${word.us}/ and /${word.uk}/ have, written with -`,
      ),
    );
}

function unpronounceable(sources: Sources, lexicon: Lexicon): Problem[] {
  return spokenSentences(sources).flatMap((sentence) => {
    const spoken = lexicon.pronounce(sentence.english, 'us');
    // Pairs words and phonetics by position, so pronounce must return one item for each word of
    // wordsOf, in the same order. An empty item marks a word without a phonetic.
    const silent = wordsOf(sentence.english).filter((_, i) => !spoken[i]);
    return silent.length
      ? [problem(sentence, `no phonetic for ${silent.join(', ')}: add a line to more-words.txt`)]
      : [];
  });
}

function oddShortEntries({ words }: Sources, lexicon: Lexicon): Problem[] {
  const file = 'more-words.txt';
  // The key is in lower case, but the comparison below is exact. "Polish" may thus have a line
  // here while "polish" is taught, whereas a line with the very same spelling is reported.
  const taught = new Map(words.map((word) => [word.headword.toLowerCase(), word]));
  return readFileSync(join(import.meta.dirname, file), 'utf8')
    .split('\n')
    .flatMap((text, index) => {
      const headword = text.split('|')[0]?.trim() ?? '';
      if (!headword || headword.startsWith('#')) return [];
      const place = { file, line: index + 1 };
      const word = taught.get(headword.toLowerCase());
      if (word?.headword === headword)
        return [problem(place, `"${headword}" is taught in ${word.file}:${word.line}: leave it out here`)];
      if (!lexicon.find(headword)?.us)
        return [problem(place, `"${headword}" needs a phonetic, or leads to a word that isn't there`)];
      // Matches a line whose second field is empty while a later part of speech has a phonetic of
      // its own, such as "x | | n. 甲 v. /y/ 乙". Then the first meaning would have none.
      const hasOnlySecondPhonetic = /^[^|]*\| *\|.*\. \//.test(text);
      return hasOnlySecondPhonetic
        ? [problem(place, `"${headword}" is said in two ways: its first meaning needs a phonetic too`)]
        : [];
    });
}

/** A word that is no longer taught still needs an entry, because learners have saved it. */
const noLongerTaught = (lexicon: Lexicon): Problem[] =>
  readOnceTaughtWords()
    .filter((word) => lexicon.find(word)?.headword !== word)
    .map((word) => problem({ file: 'more-words.txt', line: 1 }, `"${word}" is no longer taught: add a line for it`));

/**
 * Checks a replaced text from both ends: the new text must be found in a lesson or the dictionary,
 * and none of the old cards may still be taught. Cards are compared as English and Chinese
 * together, in lower case, so the same English with another Chinese meaning is no conflict.
 */
function oddMended(sources: Sources, lexicon: Lexicon): Problem[] {
  const file = 'mended.txt';
  const taught = exerciseTexts(sources);
  const keyOf = ({ english, chinese }: Pair): string => `${english} = ${chinese}`.toLowerCase();
  const cards = new Set(taughtCards(sources, lexicon).map(keyOf));
  return readMended().flatMap(({ old, oldChinese, now, line }) => [
    ...(translatedText(now, taught, lexicon)
      ? []
      : [problem({ file, line }, `"${now}" stands in no lesson, nor in the dictionary`)]),
    ...oldChinese
      .map((chinese) => keyOf({ english: old, chinese }))
      .filter((card) => cards.has(card))
      .map((card) => problem({ file, line }, `"${card}" still stands in a lesson`)),
  ]);
}

/** Learners can tap every word of a text, so each needs an entry written by people. */
function withoutEntry({ words, sentences }: Sources, examples: OtherExamples): Problem[] {
  // Inflected forms count as taught, so they need no lines of their own.
  const taught = words.flatMap(({ headword, forms }) => [headword, ...Object.values(forms).flat()]);
  const byHand = new Set([...taught, ...readWordsByHand()].map(lower));
  // Tries the word itself, then without a final 's or apostrophe ("dogs'" becomes "dogs"), then
  // its possible base forms. It expects lower case, as the set is in lower case.
  const isKnown = (word: string): boolean =>
    [word, word.replace(/'s?$/, ''), ...possibleBases(word)].some((form) => byHand.has(form));
  return taughtTexts({ words, sentences }, examples).flatMap(({ place, text }) => {
    // Words with digits are skipped. A word with hyphens passes if each part is known, so
    // "well-known" needs only "well" and "known".
    const unknown = wordsOf(text)
      .map(lower)
      .filter((word) => !/\d/.test(word) && !isKnown(word) && !word.split('-').every(isKnown));
    return unknown.length
      ? [problem(place, `no entry by hand for ${unknown.join(', ')}: add a line to more-words.txt`)]
      : [];
  });
}

/**
 * Gathers the English texts with the place where an author would mend each: a line of examples.txt
 * for the examples by hand, otherwise the sentence's or word's own line.
 */
function taughtTexts({ words, sentences }: Pick<Sources, 'words' | 'sentences'>, examples: OtherExamples) {
  return [
    ...[...examples.byHand.values()].map(({ english, line }) => ({
      place: { file: 'examples.txt', line },
      text: english,
    })),
    ...sentences.map((sentence) => ({ place: sentence, text: sentence.english })),
    ...words.flatMap((word) =>
      [word.example, ...word.phrases].map(({ english }) => ({ place: word as Place, text: english })),
    ),
  ];
}

/**
 * Adds to the taught texts what these lack: headwords with their forms, and the articles'
 * examples, explanations and exercises. Each run of letters is looked up by itself, so a word
 * within a hyphenated one is checked too. A result from taughtSpelling is the spelling to use
 * instead.
 */
function americanSpellings(sources: Sources, examples: OtherExamples, { articles }: Knowledge): Problem[] {
  const texts = [
    ...taughtTexts(sources, examples),
    ...sources.words.map((word) => ({
      place: word as Place,
      text: [word.headword, ...Object.values(word.forms).flat()].join(' '),
    })),
    ...articles.flatMap((article) => [
      ...article.examples.map((example) => ({ place: example as Place, text: example.english })),
      ...article.explanations.map(({ en }) => ({ place: article as Place, text: en })),
      ...article.exercises.map((exercise) => ({
        place: exercise as Place,
        text: [exercise.question, exercise.answer, ...exercise.options].join(' '),
      })),
    ]),
  ];
  return texts.flatMap(({ place, text }) =>
    (text.match(/[A-Za-z]+/g) ?? []).flatMap((word) => {
      const taught = taughtSpelling(word);
      return taught ? [problem(place, `"${word}" is spelled "${taught}" here`)] : [];
    }),
  );
}

const lower = (text: string) => text.toLowerCase();

function oddParts({ find }: Lexicon): Problem[] {
  return openWordParts(find)
    .problems()
    .map(({ line, message }) => problem({ file: 'word-parts.txt', line }, message));
}

const STORIES = 'word-stories.txt';

/**
 * The entry found must have exactly this headword. One found under another headword, or with other
 * capitals, doesn't count.
 */
function oddStories({ find }: Lexicon): Problem[] {
  return [...readStories()].flatMap(([word, { origin, soundsLike, line }]) => [
    ...(find(word)?.headword === word
      ? []
      : [problem({ file: STORIES, line }, `"${word}" is no word of the dictionary`)]),
    ...(origin || soundsLike ? [] : [problem({ file: STORIES, line }, `"${word}" has no story`)]),
  ]);
}

function oddExamples({ words }: Sources, examples: OtherExamples): Problem[] {
  const file = 'examples.txt';
  // Keyed by the exact headword, so a line in examples.txt must spell it with the same capitals.
  const taught = new Map(words.map((word) => [word.headword, word]));
  return [
    ...[...examples.byHand].flatMap(([headword, { english, chinese, line }]) => {
      const word = taught.get(headword);
      if (!word) return [problem({ file, line }, `"${headword}" is not taught`)];
      // The English must start with a capital or digit, after a quotation mark at most, and end
      // with a stop, question mark or exclamation mark. The Chinese needs its own closing sign.
      // "He runs." passes, while "he runs" fails twice.
      const isWhole = /^["'“]?[A-Z0-9].*[.?!]["'”]?$/.test(english) && /[。？！”]$/.test(chinese);
      // Any form will do, so a sentence with "went" serves "go" if the word lists that form.
      const hasWord = [headword, ...Object.values(word.forms).flat()].some((form) => mentions(english, form));
      return isWhole && hasWord ? [] : [problem({ file, line }, `"${english}" is no sentence with "${headword}"`)];
    }),
    ...words
      .filter((word) => !examples.of(word))
      .map((word) => problem(word, `"${word.headword}" needs a second sentence in ${file}`)),
    ...words
      .filter((word) => examples.of(word)?.english === word.example.english)
      .map((word) => problem(word, `"${word.headword}" has the same sentence twice`)),
  ];
}

/**
 * The number of times must equal the number of words. A sentence without a record gives undefined,
 * which differs from every count, so missing times and outdated ones are both found here.
 */
function untimed(sources: Sources): Problem[] {
  const times = readSentenceTimes();
  return spokenSentences(sources)
    .filter((sentence) => times.get(sentenceId(sentence))?.length !== wordsOf(sentence.english).length)
    .map((sentence) =>
      problem(
        sentence,
        `no word times for "${sentence.english}": if learners know it in other words, name these in mended.txt, then run makeSentenceTimes.ts`,
      ),
    );
}

/**
 * The ids decide which kind of lesson a course is, so neither kind may contain the other's mark.
 * "Text" is matched with its capital, but "unit" in any case. A text lesson has an id for each
 * split method, and one bad id is enough to report it.
 */
function oddCourseIds({ themes, lessons }: Sources): Problem[] {
  return [
    ...themes
      .filter((theme) => wordCourseId(theme).includes('Text'))
      .map((theme) => problem(theme, `"${theme.id}" would make a text lesson`)),
    ...lessons
      .filter((lesson) =>
        (Object.keys(splitMethods) as SplitMethod[]).some((method) => /unit/i.test(textCourseId(lesson, method))),
      )
      .map((lesson) => problem(lesson, `"${lesson.id}" would make a word lesson: it contains "unit"`)),
  ];
}

function brokenBooks({ books, shelves }: Catalogue, sources: Sources): Problem[] {
  const places = Object.values(shelves).flat();
  const covers = readCoverTitles(join(import.meta.dirname, 'covers'));
  // Collects every category above a shelf, with the library in front so that equal names in the
  // two libraries stay apart. The path A > B > C in words gives "words > A" and "words > A > B". A
  // book whose own path is one of these would need a list where the tree already has categories.
  const isCategory = new Set(
    places.flatMap(({ book, path }) =>
      path.slice(0, -1).map((_, i) => [book.library, ...path.slice(0, i + 1)].join(' > ')),
    ),
  );
  // The app shows the words of a textbook nowhere.
  const shownLessons = ({ library, lessons, themes }: Book): object[] => (library === 'words' ? themes : lessons);
  // Holds the lesson objects themselves, not their ids, as a text lesson and a word lesson may
  // share an id. A lesson that only an unshown list contains counts as hidden.
  const inBooks = new Set([...books.values()].flatMap(shownLessons));
  const hidden = [...sources.lessons, ...sources.themes].filter((lesson) => !inBooks.has(lesson));
  const faulty = [...books.values()].flatMap((book) => {
    const { id, name, path, library, intro, goal, audience, lessons, themes, noCover } = book;
    // Each key is the end of a message and each value tells whether it applies, so one book can
    // have several faults at once.
    const faults = {
      'needs a line 单词 with word lessons, as it is a book of words': library === 'words' && !themes.length,
      'needs a line 课文 with text lessons, as it is a textbook': library === 'textbooks' && !lessons.length,
      'needs a category of two levels at least': path.length < 2,
      'stands in a category that holds categories': isCategory.has([library, ...path].join(' > ')),
      'needs an introduction, 目标 and 适合': !intro || !goal || !audience,
      'has no cover with its name: run drawCovers.ts': noCover === undefined && covers.get(id) !== name,
      'has a lesson twice': new Set([...lessons, ...themes]).size < lessons.length + themes.length,
    };
    return [
      ...Object.entries(faults).flatMap(([fault, isTrue]) => (isTrue ? [problem(book, `"${name}" ${fault}`)] : [])),
      ...wrongTotalsInIntro(book),
    ];
  });
  return [...faulty, ...hidden.map((lesson) => problem(lesson, `"${lesson.id}" stands in no book`))];
}

/** Matches a total, such as 十六篇课文 or 三十多课, but not 第十课 or 每课十几个词. */
const TOTAL =
  /(?<!每[^，。]{0,3}|[几第一二三四五六七八九])([二三四五六七八九]?十[一二三四五六七八九]?|(?<=这)[三四五六七八九])([多几]?)(篇课文|课|个[^，。]{0,6}词)/g;
/**
 * The empty text at index 0 lets round tens end in 十: 20 is 二十. Below 20 the leading digit is left
 * out, so 16 is 十六, not 一十六. This works for counts from 1 to 99.
 */
const DIGITS = ['', ...'一二三四五六七八九'];
const inChinese = (count: number): string =>
  (count < 10 ? '' : `${count < 20 ? '' : DIGITS[Math.floor(count / 10)]}十`) + DIGITS[count % 10];

function wrongTotalsInIntro(book: Book): Problem[] {
  const { name, intro, lessons, themes } = book;
  const words = themes.reduce((sum, { entries }) => sum + entries.length, 0);
  // The groups are the number, a sign for "and some more", and what is counted. Anything other
  // than 篇课文 or 课 is a number of words.
  return [...intro.matchAll(TOTAL)].flatMap(([said, number = '', isAbout, what = '']) => {
    const count = what === '篇课文' ? lessons.length : what === '课' ? themes.length : words;
    // With 多 or 几 only the tens must be right: for 34 lessons, 34 - 4 = 30, so 三十多课 is true. For
    // 41 it is reported, since the tens would be 四十.
    const isTrue = number === inChinese(isAbout ? count - (count % 10) : count);
    return isTrue ? [] : [problem(book, `"${name}" has ${count}, and its introduction says ${said}`)];
  });
}

function main(files: string[]): void {
  const sources = readSources();
  const catalogue = readCatalogue(sources);
  // Compares only file names, so paths from any folder work. All content is still read and
  // checked, since a mistake in one file can depend on another, and the list is narrowed
  // afterwards.
  const asked = files.map((file) => basename(file));
  const problems = findProblems(sources, catalogue).filter(
    ({ file }) => !asked.length || asked.includes(basename(file)),
  );
  for (const { file, line, severity, message } of problems.sort(
    (a, b) => a.file.localeCompare(b.file) || a.line - b.line,
  )) {
    console.log(`${file}:${line}: ${severity === 'warning' ? 'warning: ' : ''}${message}`);
  }
  // Counted after narrowing, so errors in files that weren't asked for don't affect the result.
  const errors = problems.filter(({ severity }) => severity === 'error').length;
  const { themes, lessons, words, sentences } = sources;
  console.log(
    `${catalogue.books.size} packs, ${themes.length} word lessons, ${lessons.length} text lessons, ${words.length} words, ${sentences.length} sentences`,
  );
  console.log(`${errors} errors, ${problems.length - errors} warnings`);
  // Warnings alone leave the code at 0. Setting the code instead of exiting at once lets Node
  // finish writing the output.
  process.exitCode = errors ? 1 : 0;
}

if (import.meta.main) main(process.argv.slice(2));
