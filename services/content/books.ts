/*
 * Turns the two shelf texts into books and categories, then into the documents that the app reads.
 * The reader goes line by line: the mark before the first space decides what a line does, and the
 * current category, the current book and the defaults for goal and audience carry over to later
 * lines. Both libraries fill one map of books, so ids are unique across them. Lessons are the same
 * objects as in the sources, not copies. Mistakes are collected with file and line instead of
 * thrown, so one run reports them all.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { textLessonRow, wordLessonRow } from './lessons.ts';
import type { Lexicon } from './lexicon.ts';
import type { Lesson, Complain, Place, Problem, Sentence, Sources, Word } from './source.ts';

export const libraries = {
  words: { catalogue: 'categoryBooks1.json' },
  textbooks: { catalogue: 'categoryBooks2.json' },
} as const;

export type LibraryName = keyof typeof libraries;

export type Book = Place & {
  id: string;
  name: string;
  library: LibraryName;
  /** Category names from the top down. */
  path: string[];
  intro: string;
  goal: string;
  audience: string;
  /** For a book without a cover: the text that the app gets instead of the picture's address, such as "N/A". */
  noCover?: string;
  lessons: Lesson<Sentence>[];
  themes: Lesson<Word>[];
};

/** A book in several categories has a place in each of them. */
export type ShelfPlace = { path: string[]; book: Book };

export type Catalogue = { books: Map<string, Book>; shelves: Record<LibraryName, ShelfPlace[]>; problems: Problem[] };

export function readCatalogue(sources: Sources): Catalogue {
  const problems: Problem[] = [];
  const books = new Map<string, Book>();
  const shelves: Catalogue['shelves'] = { words: [], textbooks: [] };
  // The words come first, so a line "&" in the textbooks can name a book of words, but not the
  // other way round.
  for (const library of Object.keys(libraries) as LibraryName[]) {
    const file = `books/${library}.txt`;
    const text = readFileSync(join(import.meta.dirname, file), 'utf8');
    const complain: Complain = (line, message, severity = 'error') => problems.push({ file, line, message, severity });
    shelves[library] = parseShelves(text, { file, library, sources, books }, complain);
  }
  return { books, shelves, problems };
}

type Context = { file: string; library: LibraryName; sources: Sources; books: Map<string, Book> };

function parseShelves(text: string, { file, library, sources, books }: Context, complain: Complain): ShelfPlace[] {
  const shelves: ShelfPlace[] = [];
  let path: string[] = [];
  // Goal and audience that stand before a book apply to the books after it. A new category doesn't
  // clear them.
  let family = { goal: '', audience: '' };
  let book: Book | undefined;

  const readers: Record<string, (rest: string, line: number) => void> = {
    '#': (rest) => {
      // "A > B" becomes ["A", "B"]. Without a current book, the next 目标 or 适合 sets the default
      // again instead of changing the last book.
      path = rest.split('>').map((name) => name.trim());
      book = undefined;
    },
    目标: (rest) => {
      if (book) book.goal = rest;
      else family = { ...family, goal: rest };
    },
    适合: (rest) => {
      if (book) book.audience = rest;
      else family = { ...family, audience: rest };
    },
    '*': (rest, line) => {
      const [, id = '', name = ''] = /^(\S+) (.+)$/.exec(rest) ?? [];
      if (!name) complain(line, 'a book reads "* id 书名"');
      if (books.has(id)) complain(line, `the id "${id}" has a book already`);
      // Spreading copies the defaults as they are now, so a later default doesn't change this
      // book. Even a malformed line makes a book, which takes the lines below it.
      book = { file, line, id, name, library, path, intro: '', ...family, lessons: [], themes: [] };
      books.set(id, book);
      shelves.push({ path, book });
    },
    '&': (rest, line) => {
      // Adds a second place for the same object. The current book stays as it was, so the lines
      // that follow don't change the other book.
      const other = books.get(rest);
      if (other) shelves.push({ path, book: other });
      else complain(line, `"${rest}" is no book that stands before this line`);
    },
    封面: (rest) => {
      if (book) book.noCover = rest;
    },
    课文: (rest, line) =>
      book?.lessons.push(
        ...findLessons(rest, sources.lessons, (id) => complain(line, `there is no text lesson "${id}"`)),
      ),
    单词: (rest, line) =>
      book?.themes.push(
        ...findLessons(rest, sources.themes, (id) => complain(line, `there is no word lesson "${id}"`)),
      ),
  };

  for (const [index, raw] of text.split('\n').entries()) {
    const content = raw.trim();
    if (!content || content.startsWith('//')) continue;
    // A mark counts only if a space or the line's end follows it. Other lines in a book are added
    // to its introduction, without a space between them.
    const [mark = '', ...rest] = content.split(' ');
    const read = readers[mark];
    if (read) read(rest.join(' '), index + 1);
    else if (book) book.intro += content;
    else complain(index + 1, 'stands outside of a book');
  }
  return shelves;
}

/** An id such as "junior.txt" stands for all lessons in that file. */
function findLessons<Entry>(list: string, blocks: Lesson<Entry>[], missing: (id: string) => void): Lesson<Entry>[] {
  return list.split(/\s+/).flatMap((id) => {
    // "junior.txt" matches "lessons/junior.txt" but not "lessons/old-junior.txt", because the
    // slash is part of the comparison.
    const found = blocks.filter((block) => (id.endsWith('.txt') ? block.file.endsWith(`/${id}`) : block.id === id));
    if (!found.length) missing(id);
    return found;
  });
}

type Tree = { [category: string]: Tree | unknown[] };

export function catalogueDocument(places: ShelfPlace[], coverOf: (book: Book) => string): Tree {
  const tree: Tree = {};
  for (const { path, book } of places) {
    let node = tree;
    // For A > B > C this walks to tree.A.B, making missing levels, and the next line puts the list
    // of books at C. A name therefore holds either categories or books.
    for (const name of path.slice(0, -1)) node = (node[name] ??= {}) as Tree;
    const shelf = (node[path.at(-1) ?? ''] ??= []) as unknown[];
    shelf.push({
      bookId: book.id,
      bookName: book.name,
      cover: coverOf(book),
      description: book.intro,
      categoryName: path[0],
      publisherName: path[1],
      stageName: path[0],
      gradeName: path[2] ?? path[1],
      learnedCount: 0,
    });
  }
  return tree;
}

export function bookDocument(book: Book, cover: string, lexicon: Lexicon) {
  // A count of 0 leaves its facts empty, and the description then omits the total. The general
  // description prefers the facts about texts to those about words.
  const words = count(book.themes);
  const sentences = count(book.lessons);
  const wordFacts = words ? `${book.themes.length} 课、${words} 个单词，每个词都有音标、例句和常用搭配。` : '';
  const textFacts = sentences
    ? `${book.lessons.length} 篇课文、${sentences} 个句子，每句都从词组练到整句，并附一条讲解。`
    : '';
  // The app splits a description into sections at the titles in 【】.
  const describe = (facts: string) =>
    `【课程介绍】${book.intro}${facts && `共 ${facts}`}【学习目标】${book.goal}【适合谁学】${book.audience}`;
  return {
    bookId: book.id,
    bookName: book.name,
    cover,
    categoryName: book.path[0],
    publish: book.path[1],
    description: describe(textFacts || wordFacts),
    sent: describe(textFacts),
    word: describe(wordFacts),
    courses: book.themes.map((theme, i) => wordLessonRow(theme, i + 1)),
    sentenceCourses: book.lessons.map((lesson, i) => textLessonRow(lesson, i + 1, lexicon)),
  };
}

function count(blocks: Lesson<unknown>[]): number {
  return blocks.reduce((sum, { entries }) => sum + entries.length, 0);
}
