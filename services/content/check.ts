/** `node services/content/check.ts [files…]`: is the content sound? With files, only these are judged. */
import { existsSync, readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { readCatalogue, type Catalogue } from './books.ts';
import { openLexicon, wordId } from './lexicon.ts';
import { splitMethods, textCourseId, wordCourseId, type SplitMethod } from './lessons.ts';
import { alignSounds, soundsOf } from './phonetics.ts';
import { readSources, wordsOf, type Place, type Problem, type Sources } from './source.ts';

export function findProblems(sources: Sources, catalogue: Catalogue): Problem[] {
  return [
    ...sources.problems,
    ...catalogue.problems,
    ...repeated(sources.words, ({ headword }) => headword),
    ...repeated(sources.words, ({ headword }) => `word id ${wordId(headword)}`),
    ...repeated(sources.sentences, ({ english }) => english),
    ...repeated([...sources.themes, ...sources.lessons], ({ id, file }) => `${file.split('/')[0]} lesson ${id}`),
    ...oddPhonetics(sources),
    ...unpronounceable(sources),
    ...oddShortEntries(sources),
    ...oddCourseIds(sources),
    ...brokenBooks(catalogue),
  ];
}

function problem({ file, line }: Place, message: string, severity: Problem['severity'] = 'error'): Problem {
  return { file, line, message, severity };
}

function repeated<Item extends Place>(items: Item[], nameOf: (item: Item) => string): Problem[] {
  const first = new Map<string, Item>();
  return items.flatMap((item) => {
    const name = nameOf(item);
    const earlier = first.get(name);
    if (!earlier) first.set(name, item);
    // Both places hear of it, because each author looks at their own file.
    return earlier
      ? [
          problem(item, `"${name}" stands in ${earlier.file}:${earlier.line} too`),
          problem(earlier, `"${name}" stands in ${item.file}:${item.line} too`),
        ]
      : [];
  });
}

function oddPhonetics({ words }: Sources): Problem[] {
  return words
    .filter(({ headword }) => headword !== headword.toUpperCase())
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

function unpronounceable({ words, sentences }: Sources): Problem[] {
  const lexicon = openLexicon(words);
  return sentences.flatMap((sentence) => {
    const spoken = lexicon.pronounce(sentence.english, 'us');
    const silent = wordsOf(sentence.english).filter((_, i) => !spoken[i]);
    return silent.length
      ? [problem(sentence, `no phonetic for ${silent.join(', ')}: add a line to more-words.txt`)]
      : [];
  });
}

function oddShortEntries({ words }: Sources): Problem[] {
  const file = 'more-words.txt';
  const lexicon = openLexicon(words);
  const taught = new Map(words.map((word) => [word.headword.toLowerCase(), word]));
  return readFileSync(join(import.meta.dirname, file), 'utf8')
    .split('\n')
    .flatMap((text, index) => {
      const headword = text.split('|')[0]?.trim() ?? '';
      if (!headword || headword.startsWith('#')) return [];
      const place = { file, line: index + 1 };
      const word = taught.get(headword.toLowerCase());
      if (word) return [problem(place, `"${headword}" is taught in ${word.file}:${word.line}: leave it out here`)];
      return lexicon.find(headword)?.us
        ? []
        : [problem(place, `"${headword}" needs a phonetic, or leads to a word that isn't there`)];
    });
}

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

function brokenBooks({ books, shelves }: Catalogue): Problem[] {
  const places = Object.values(shelves).flat();
  const isCategory = new Set(
    places.flatMap(({ book, path }) =>
      path.slice(0, -1).map((_, i) => [book.library, ...path.slice(0, i + 1)].join(' > ')),
    ),
  );
  return [...books.values()].flatMap((book) => {
    const { id, name, path, library, intro, goal, audience, lessons, themes, noCover } = book;
    const faults = {
      'has no lessons': !themes.length || (library === 'textbooks' && !lessons.length),
      'needs a category of two levels at least': path.length < 2,
      'stands in a category that holds categories': isCategory.has([library, ...path].join(' > ')),
      'needs an introduction, 目标 and 适合': !intro || !goal || !audience,
      'has no cover: run drawCovers.ts':
        noCover === undefined && !existsSync(join(import.meta.dirname, 'covers', `${id}.webp`)),
      'has a lesson twice': new Set([...lessons, ...themes]).size < lessons.length + themes.length,
    };
    return Object.entries(faults).flatMap(([fault, isTrue]) => (isTrue ? [problem(book, `"${name}" ${fault}`)] : []));
  });
}

function main(files: string[]): void {
  const sources = readSources();
  const catalogue = readCatalogue(sources);
  const asked = files.map((file) => basename(file));
  const problems = findProblems(sources, catalogue).filter(
    ({ file }) => !asked.length || asked.includes(basename(file)),
  );
  for (const { file, line, severity, message } of problems.sort(
    (a, b) => a.file.localeCompare(b.file) || a.line - b.line,
  )) {
    console.log(`${file}:${line}: ${severity === 'warning' ? 'warning: ' : ''}${message}`);
  }
  const errors = problems.filter(({ severity }) => severity === 'error').length;
  const { themes, lessons, words, sentences } = sources;
  console.log(
    `${catalogue.books.size} packs, ${themes.length} word lessons, ${lessons.length} text lessons, ${words.length} words, ${sentences.length} sentences`,
  );
  console.log(`${errors} errors, ${problems.length - errors} warnings`);
  process.exitCode = errors ? 1 : 0;
}

if (import.meta.main) main(process.argv.slice(2));
