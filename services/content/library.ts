/*
 * Answers requests for content files by path: JSON documents built on demand, book covers read
 * from disk, and article pictures. `openLibrary` loads the sources, catalogue, lexicon and stories
 * once, and the functions inside it share them. A request goes from `file` through a store of
 * finished files to `makeFile`, which chooses a builder by the folder and the ending of the path.
 * A builder that finds nothing returns undefined, and so does `file`.
 */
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
import { namesOfForm, partsOfSpeechByForm } from './forms.ts';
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
  /** `path` is, for example, "book/s_394.json". Addresses of covers in the file begin with `baseUrl`. */
  file(path: string, baseUrl?: string): ContentFile | undefined;
  hasBook(id: string): boolean;
  sources: Sources;
  lexicon: Lexicon;
};

type WordMedia = {
  syllableTimes: SyllableTimes;
  hasPicture(headword: string): boolean;
  /** A part of a file's address that changes with its content, so that devices load the new recording or cover. */
  markOf(content: string | Uint8Array): string;
};

/**
 * With these defaults no word has a picture or syllable times, and recordings are named by their
 * bare id.
 */
const NO_MEDIA: WordMedia = { syllableTimes: () => [], hasPicture: () => false, markOf: () => '' };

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

  // These builders use `soundOf`, `recordingName` and `coverAddress`, constants declared further
  // down. That works because no builder runs before `openLibrary` has returned.
  const documentsByFolder: Record<string, (name: string, baseUrl: string) => unknown> = {
    book: (id, baseUrl) => {
      const book = catalogue.books.get(id);
      return book && bookDocument(book, coverAddress(book, baseUrl), lexicon);
    },
    courses: course,
    knowLedge: (name) => knowledgeFile(articles, name),
    words: (name) => {
      // "word_12" asks for the entry with id 12. Other names are the text of a word or of one of
      // its forms.
      const [, id] = /^word_(\d+)$/.exec(name) ?? [];
      const text = decodeFully(name);
      const found = id ? lexicon.findById(Number(id)) : lexicon.find(text);
      if (!found) return undefined;
      // Copies the entry before replacing its meanings, so that the object found in the lexicon
      // keeps its own.
      const entry = { ...found, meanings: lexicon.meaningsOf(id ? found.headword : text, found) };
      const otherExample = examples.of(entry);
      return wordDocument(entry, {
        phoneticOfForm: id ? undefined : sayForm(text, entry),
        parts: parts.partsOf(entry.headword),
        story: stories.get(entry.headword),
        otherExample,
        spoken: spokenExamples(entry, otherExample),
        syllableTimes: media.syllableTimes,
        hasPicture: media.hasPicture(entry.headword),
        recordingName: recordingName(wordId(entry.headword), `${entry.us} ${entry.uk}`),
        exampleRecordingName: otherExample && recordingName(wordId(entry.headword), soundOf(otherExample)),
      });
    },
  };

  const soundOf = ({ english }: Pair) => lexicon.pronounce(english, 'us').join(' ');
  // Id 12 with the mark "ab" gives "12_ab". An empty mark is filtered out, so no underscore is
  // left at the end.
  const recordingName = (id: number | string, said: string) => [id, media.markOf(said)].filter(Boolean).join('_');
  // `noCover` wins if it is set. An empty `baseUrl` gives an empty address without reading the
  // cover for its mark.
  const coverAddress = ({ id, noCover }: Book, baseUrl: string) =>
    noCover ?? (baseUrl && `${baseUrl}/covers/${id}.webp?${media.markOf(cover(id)?.body ?? '')}`);

  // Gives both accents or nothing: undefined for the headword itself, whatever its capitals, and
  // also if part of the text has no sound in one accent.
  function sayForm(text: string, { headword }: Entry): Record<'us' | 'uk', string> | undefined {
    if (text.toLowerCase() === headword.toLowerCase()) return undefined;
    const [us, uk] = (['us', 'uk'] as const).map((accent) => lexicon.pronounce(text, accent));
    return us?.every(Boolean) && uk?.every(Boolean) ? { us: us.join(' '), uk: uk.join(' ') } : undefined;
  }

  // Does not take the id apart, but computes the id of each theme, then of each lesson under each
  // split method, until one is equal. Themes come first, so they win if ids clash.
  function course(id: string): unknown {
    const theme = sources.themes.find((theme) => wordCourseId(theme) === id);
    if (theme) return wordLesson(theme);
    for (const method of Object.keys(splitMethods) as SplitMethod[]) {
      const lesson = sources.lessons.find((lesson) => textCourseId(lesson, method) === id);
      if (lesson) return textLesson(lesson, method, lexicon);
    }
    return undefined;
  }

  function spokenExamples(entry: Entry, written: Pair | undefined): SpokenExample[] {
    const { headword, forms = {}, example } = entry;
    // The index is built for the first word document and then kept. Its keys are in lower case, so
    // lookups must be too. A sentence that has a word twice is listed twice under it.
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
      // Acronyms need their capitals: "Join us" is no example for the word US.
      .filter(({ english }) => headword !== headword.toUpperCase() || english.includes(headword))
      .sort((a, b) => a.english.length - b.english.length);
    // The entry's own example comes first, then the shortest sentences. The Set compares objects,
    // not text, and removes sentences found through several forms or tokens. Cutting the list
    // before `map` means that only the chosen ones are pronounced.
    return [...new Set([...(example ? [example] : []), ...found])].slice(0, MOST_SPOKEN_EXAMPLES).map((pair) => {
      // Times are looked up by the plain sentence id, without the mark that the recording's name
      // carries.
      const id = sentenceId(pair);
      const { english, chinese } = pair;
      return { id: recordingName(id, soundOf(pair)), english, chinese, times: sentenceTimes.get(id) ?? [] };
    });
  }

  function topFile(name: string, baseUrl: string): unknown {
    if (name === 'phonics') return phonicsTable();
    const library = (Object.keys(libraries) as LibraryName[]).find(
      (key) => libraries[key].catalogue === `${name}.json`,
    );
    return library && catalogueDocument(catalogue.shelves[library], (book) => coverAddress(book, baseUrl));
  }

  function makeFile(path: string, baseUrl: string): ContentFile | undefined {
    // "book/s_394.json" gives the folder "book", the name "s_394" and the ending "json".
    // "phonics.json" has no folder and goes to `topFile`.
    const [, folder, name, ending] = /^(?:(\w+)\/)?(.+)\.(json|webp|png)$/.exec(path) ?? [];
    if (!name) return undefined;
    // The name must be a book's id before `cover` puts it into a path on disk.
    if (ending === 'webp') return folder === 'covers' && catalogue.books.has(name) ? cover(name) : undefined;
    if (ending === 'png') {
      const body = folder === 'knowLedge' ? articleCover(articles, name) : undefined;
      return body && { type: 'image/png', body };
    }
    // `hasOwn` keeps a folder called "constructor" from finding a member that plain objects
    // inherit.
    const make =
      folder === undefined ? topFile : Object.hasOwn(documentsByFolder, folder) ? documentsByFolder[folder] : undefined;
    const document = make?.(name, baseUrl);
    return document === undefined
      ? undefined
      : { type: 'application/json; charset=utf-8', body: JSON.stringify(document) };
  }

  // Keeps the file objects, because `staticFiles.ts` would compress a new object again.
  const made = new Map<string, ContentFile>();
  return {
    hasBook: (id) => catalogue.books.has(id),
    sources,
    lexicon,
    file: (path, baseUrl = '') => {
      // Documents contain cover addresses that begin with `baseUrl`, so the same path under
      // another base is another file.
      const key = `${baseUrl} ${path}`;
      const file = made.get(key) ?? makeFile(path, baseUrl);
      // Once the limit is reached, the next request empties the whole map and then stores its own
      // file again. Missing files are not stored, so they are looked up anew each time.
      if (made.size >= MOST_FILES_KEPT) made.clear();
      if (file) made.set(key, file);
      return file;
    },
  };
}

type Use = { sentence: Sentence; pos: string };

/** Sentences and the dictionary use different names for parts of speech. */
const dictionaryPartsOfSpeech: Record<string, string[]> = {
  名词: ['n.', 'num.'],
  形容词: ['adj.', 'num.'],
  副词: ['adv.'],
  实义动词: ['v.'],
  系动词: ['v.'],
  助动词: ['v.', 'aux.'],
  情态动词: ['v.', 'aux.'],
};

/** Tells words with the same form apart: "Your flight leaves" is no example for leaf. */
function isUseOf({ headword, forms = {}, meanings }: Entry, form: string, tokenPos: string): boolean {
  const told = meanings.map(({ pos }) => pos);
  const made = namesOfForm(forms, form).flatMap((name) => partsOfSpeechByForm[name]);
  // The headword may be any part of speech the entry has, another form only those its form names
  // allow. If leaf has only "n.", then "leaves" as 实义动词 needs "v.", and the sentence is refused.
  // An entry with an empty part of speech, or a token whose part of speech is not in the table, is
  // accepted.
  const kinds = form === headword ? told : told.filter((pos) => made.includes(pos));
  return (
    told.includes('') ||
    !dictionaryPartsOfSpeech[tokenPos] ||
    dictionaryPartsOfSpeech[tokenPos].some((kind) => kinds.includes(kind))
  );
}

const MOST_FILES_KEPT = 2000;
const MOST_SPOKEN_EXAMPLES = 5;

function cover(id: string): ContentFile | undefined {
  const file = join(import.meta.dirname, 'covers', `${id}.webp`);
  return existsSync(file) ? { type: 'image/webp', body: readFileSync(file) } : undefined;
}

/** Names can arrive encoded twice. The limit stops a long "%252525…", which would take thousands of rounds. */
export function decodeFully(name: string, rounds = 3): string {
  // "a%2520b" becomes "a%20b", then "a b", and the third round changes nothing. If a later round
  // fails, its `catch` returns the text decoded so far: "100%25" gives "100%".
  try {
    const decoded = decodeURIComponent(name);
    return decoded === name || rounds === 1 ? decoded : decodeFully(decoded, rounds - 1);
  } catch {
    return name; // A lone percent sign is part of the text.
  }
}
