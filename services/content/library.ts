import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { bookDocument, catalogueDocument, libraries, readCatalogue, type Book, type LibraryName } from './books.ts';
import {
  textCourseId,
  textLesson,
  splitMethods,
  sentenceId,
  wordCourseId,
  wordLesson,
  type SplitMethod,
} from './lessons.ts';
import { openExamples } from './examples.ts';
import { formKinds, formsIn } from './forms.ts';
import { articleCover, knowledgeFile, readKnowledge } from './knowledge.ts';
import { taughtLexicon, wordId, type Entry, type Lexicon } from './lexicon.ts';
import { phonicsTable } from './phonics.ts';
import { readSentenceTimes } from './sentenceTimes.ts';
import { taughtSources, type Pair, type Sentence, type Sources } from './source.ts';
import { readStories } from './stories.ts';
import { wordDocument, type SpokenExample, type SyllableTimes } from './wordDocument.ts';
import { openWordParts } from './wordParts.ts';

type ContentFile = { type: string; body: string | Buffer };

export type Library = {
  /**
   * A file by its path below the static JSON address, as the app asks for it: `book/s_394.json`. Covers are
   * pictures with an address of their own, so a caller says at which `address` it was asked.
   */
  file(path: string, address?: string): ContentFile | undefined;
  hasBook(id: string): boolean;
  /** What the files are made of, for those who speak it. */
  sources: Sources;
  lexicon: Lexicon;
};

/** What the media host has for a word; without it, documents promise neither times nor pictures. */
type Media = {
  syllableTimes: SyllableTimes;
  hasPicture(headword: string): boolean;
  /** Changes with what is said. */
  markOf(said: string): string;
};

const NO_MEDIA: Media = { syllableTimes: () => [], hasPicture: () => false, markOf: () => '' };

export function openLibrary(media = NO_MEDIA): Library {
  const sources = taughtSources();
  const catalogue = readCatalogue(sources);
  const lexicon = taughtLexicon();
  const examples = openExamples(sources);
  const parts = openWordParts(lexicon.find);
  const stories = readStories();
  const { articles } = readKnowledge();
  const sentenceTimes = readSentenceTimes();
  let usesByWord: Map<string, Use[]> | undefined;

  // Every maker is asked for its path's name without ".json" and gives the document, or undefined.
  const folders: Record<string, (name: string, address: string) => unknown> = {
    book: (id, address) => {
      const book = catalogue.books.get(id);
      return book && bookDocument(book, coverAddress(book, address), lexicon);
    },
    courses: course,
    knowLedge: (name) => knowledgeFile(articles, name),
    words: (name) => {
      const [, id] = /^word_(\d+)$/.exec(name) ?? [];
      const text = decodeFully(name);
      const found = id ? lexicon.findById(Number(id)) : lexicon.find(text);
      if (!found) return undefined;
      const entry = { ...found, meanings: lexicon.meaningsOf(id ? found.headword : text, found) };
      const otherExample = examples.of(entry);
      return wordDocument(entry, {
        saidAs: id ? undefined : sayForm(text, entry),
        parts: parts.partsOf(entry.headword),
        story: stories.get(entry.headword),
        otherExample,
        spoken: spokenWith(entry, otherExample),
        syllableTimes: media.syllableTimes,
        hasPicture: media.hasPicture(entry.headword),
        recording: recordingName(wordId(entry.headword), `${entry.us} ${entry.uk}`),
        exampleRecording: otherExample && recordingName(wordId(entry.headword), soundOf(otherExample)),
      });
    },
  };

  const soundOf = ({ english }: Pair) => lexicon.pronounce(english, 'us').join(' ');
  const recordingName = (id: number | string, said: string) => [id, media.markOf(said)].filter(Boolean).join('_');

  function sayForm(text: string, { headword }: Entry): Record<'us' | 'uk', string> | undefined {
    if (text.toLowerCase() === headword.toLowerCase()) return undefined;
    const [us, uk] = (['us', 'uk'] as const).map((accent) => lexicon.pronounce(text, accent));
    return us?.every(Boolean) && uk?.every(Boolean) ? { us: us.join(' '), uk: uk.join(' ') } : undefined;
  }

  function course(id: string): unknown {
    const theme = sources.themes.find((theme) => wordCourseId(theme) === id);
    if (theme) return wordLesson(theme);
    for (const method of Object.keys(splitMethods) as SplitMethod[]) {
      const lesson = sources.lessons.find((lesson) => textCourseId(lesson, method) === id);
      if (lesson) return textLesson(lesson, method, lexicon);
    }
    return undefined;
  }

  /** The sentence that teaches the word, then those of the text lessons that use it: what people really say with it. */
  function spokenWith(entry: Entry, written: Pair | undefined): SpokenExample[] {
    const { headword, forms = {}, example } = entry;
    if (!usesByWord) {
      usesByWord = new Map();
      for (const sentence of sources.sentences)
        for (const { word, pos } of sentence.tokens)
          usesByWord.set(word.toLowerCase(), [...(usesByWord.get(word.toLowerCase()) ?? []), { sentence, pos }]);
    }
    const found = [headword, ...Object.values(forms).flat()]
      .flatMap((form) => usesByWord?.get(form.toLowerCase())?.filter(({ pos }) => isUseOf(entry, form, pos)) ?? [])
      .map(({ sentence }) => sentence)
      .filter(({ english }) => english !== written?.english && english !== example?.english)
      // "Join us" says nothing about the US.
      .filter(({ english }) => headword !== headword.toUpperCase() || english.includes(headword))
      .sort((a, b) => a.english.length - b.english.length);
    return [...new Set([...(example ? [example] : []), ...found])].slice(0, MOST_SPOKEN_EXAMPLES).map((pair) => {
      const id = sentenceId(pair);
      const { english, chinese } = pair;
      return { id: recordingName(id, soundOf(pair)), english, chinese, times: sentenceTimes.get(id) ?? [] };
    });
  }

  function topFile(name: string, address: string): unknown {
    if (name === 'phonics') return phonicsTable();
    const library = (Object.keys(libraries) as LibraryName[]).find(
      (key) => libraries[key].catalogue === `${name}.json`,
    );
    return library && catalogueDocument(catalogue.shelves[library], (book) => coverAddress(book, address));
  }

  function makeFile(path: string, address: string): ContentFile | undefined {
    const [, folder, name, ending] = /^(?:(\w+)\/)?(.+)\.(json|webp|png)$/.exec(path) ?? [];
    if (!name) return undefined;
    if (ending === 'webp') return folder === 'covers' && catalogue.books.has(name) ? cover(name) : undefined;
    if (ending === 'png') {
      const body = folder === 'knowLedge' ? articleCover(articles, name) : undefined;
      return body && { type: 'image/png', body };
    }
    const make = folder === undefined ? topFile : Object.hasOwn(folders, folder) ? folders[folder] : undefined;
    const document = make?.(name, address);
    return document === undefined
      ? undefined
      : { type: 'application/json; charset=utf-8', body: JSON.stringify(document) };
  }

  // The same object for the same question, so that a server can keep what it derives from it.
  const made = new Map<string, ContentFile>();
  return {
    hasBook: (id) => catalogue.books.has(id),
    sources,
    lexicon,
    file: (path, address = '') => {
      const key = `${address} ${path}`;
      const file = made.get(key) ?? makeFile(path, address);
      if (made.size >= MOST_FILES_KEPT) made.clear();
      if (file) made.set(key, file);
      return file;
    },
  };
}

/** A sentence with a word, and what the word is there. */
type Use = { sentence: Sentence; pos: string };

/** Numbers stand for nouns and adjectives, so they are free to be either. */
const kindsOfTokens: Record<string, string[]> = {
  名词: ['n.', 'num.'],
  形容词: ['adj.', 'num.'],
  副词: ['adv.'],
  实义动词: ['v.'],
  系动词: ['v.'],
  助动词: ['v.', 'aux.'],
  情态动词: ['v.', 'aux.'],
};

/** "Your flight leaves" is no example of a leaf, nor "bus number 27" of what is numb. */
function isUseOf({ headword, forms = {}, meanings }: Entry, form: string, tokenPos: string): boolean {
  const told = meanings.map(({ pos }) => pos);
  const made = formsIn(forms, form).flatMap((name) => formKinds[name]);
  const kinds = form === headword ? told : told.filter((pos) => made.includes(pos));
  return told.includes('') || !kindsOfTokens[tokenPos] || kindsOfTokens[tokenPos].some((kind) => kinds.includes(kind));
}

const MOST_FILES_KEPT = 2000;
const MOST_SPOKEN_EXAMPLES = 5;

function coverAddress(book: Book, address: string): string {
  return book.noCover ?? (address && `${address}/covers/${book.id}.webp`);
}

function cover(id: string): ContentFile | undefined {
  const file = join(import.meta.dirname, 'covers', `${id}.webp`);
  return existsSync(file) ? { type: 'image/webp', body: readFileSync(file) } : undefined;
}

/** The app encodes a word's spaces twice, and servers differ in how much they decode. "%252525…" would never end. */
export function decodeFully(name: string, rounds = 3): string {
  try {
    const decoded = decodeURIComponent(name);
    return decoded === name || rounds === 1 ? decoded : decodeFully(decoded, rounds - 1);
  } catch {
    return name; // A lone percent sign is part of the text.
  }
}
