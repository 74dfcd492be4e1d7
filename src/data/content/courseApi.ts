import { env } from '@/app/config/env';
import { requestError } from '@/app/requests/errorWording';
import { withTimeout } from '@/app/values/withTimeout';
import { asList, asRecord, firstNonEmpty, isRecord, type JsonRecord } from '@/app/values/values';
import { fetchWordFile } from './recentWordCache';
import { fetchKeptFile, fileName, readCached, segment, sharedDownloads, wasAnsweredFromCache } from './staticFiles';

// Downloads catalogues, packs, lessons and words from the content host.

export type LibraryType = 'coursepacks' | 'wordlibrary';

export type PackSummary = { id: string; title: string; description: string };

export type CourseRow = {
  courseId: string;
  id: string;
  title: string;
  content: string;
  description: string;
  unitDesc: string | null;
  order: number;
  coursePackId: string;
  completionCount: number;
  statementIndex: number;
  video: string;
  statements: Statement[];
};

export type CoursePack = {
  id: string;
  title: string;
  cover: string | null;
  subtitle: string;
  description: string;
  sentenceDescription: string;
  wordDescription: string;
  courses: CourseRow[];
  sentenceCourses: CourseRow[];
};

/** A word or sentence of a lesson. */
export type Statement = JsonRecord & { isMastered: boolean; courseId: string };

export type Course = {
  id: string;
  title: string;
  description: string;
  order: number;
  coursePackId: string;
  statements: Statement[];
  /** The file for the chosen way of splitting sentences couldn't be loaded. `statements` may come from another file. */
  loadFailed: boolean;
  /** The download's error if no file could be loaded at all, so that `statements` is empty; otherwise null. */
  failure: unknown;
};

const contentAddress = (path: string): string => `${env.STATIC_JSON_URL}/${path}.json`;

const bookAddress = (id: string): string => contentAddress(`book/${fileName(id)}`);

// A pack from the disk can lack new lessons, so it isn't kept in memory.
const books = sharedDownloads(
  async (id) => fetchKeptFile(bookAddress(id)),
  Infinity,
  (id) => !wasAnsweredFromCache(bookAddress(id)),
);

const HELD_LESSONS = 10;
const lessonAddress = (id: string): string => contentAddress(`courses/${fileName(id)}`);
const lessons = sharedDownloads(async (id) => fetchKeptFile(lessonAddress(id)), HELD_LESSONS);

/** If a lesson's download takes longer, the app uses a cached file that divides the same sentences differently. */
const CHOSEN_SPLIT_TIMEOUT_MS = 8000;

async function readOtherSplit(chosen: Promise<unknown>, otherSplits: readonly string[]): Promise<unknown> {
  if (!otherSplits.length) return null;
  try {
    await withTimeout(CHOSEN_SPLIT_TIMEOUT_MS, chosen);
    return null;
  } catch {
    const copies = await Promise.all(otherSplits.map((id) => readCached(lessonAddress(id))));
    return copies.find((copy) => copy !== null) ?? null;
  }
}

const HELD_WORDS = 180;
const wordsById = sharedDownloads(
  async (id) => fetchWordFile(contentAddress(`words/word_${fileName(id)}`)),
  HELD_WORDS,
);
const wordsByText = sharedDownloads(
  async (name) => fetchWordFile(contentAddress(`words/${segment(name)}`)),
  HELD_WORDS,
);

const phonics = sharedDownloads(async (name) => fetchKeptFile(contentAddress(name)));

/** A text can have been escaped twice. */
function withoutEscapes(text: string): string {
  let plain = text;
  try {
    for (let round = 0; round < 2; round += 1) plain = decodeURIComponent(plain);
  } catch {
    // A text such as "100%" can't be decoded, and stays as it is.
  }
  return plain;
}

/** The file's name contains "%20" for a space, so the address needs "%2520". */
export const encodeWordDetailFileName = (wordText: unknown): string =>
  withoutEscapes(String(wordText || '').trim())
    .split(/\s+/)
    .map(encodeURIComponent)
    .join('%2520');

/** Catalogues list the books of a sub-category in several formats. */
function booksOfGroup(group: unknown): unknown[] {
  if (Array.isArray(group)) return group;
  const { books: named, list } = asRecord(group);
  if (Array.isArray(named)) return named;
  if (Array.isArray(list)) return list;
  // An object whose values are books or lists of books.
  return Object.values(asRecord(group))
    .flat()
    .filter((value) => isRecord(value) && (value.bookId || value.bookName));
}

const summaries = (found: readonly unknown[], ...categories: string[]): PackSummary[] =>
  found.flatMap((book) => {
    const { bookId, id, bookName, title } = asRecord(book);
    const pack = { id: firstNonEmpty(bookId, id), title: firstNonEmpty(bookName, title) };
    const description = categories.filter(Boolean).join(' - ') || '课程包';
    return pack.id && pack.title ? [{ ...pack, description }] : [];
  });

export function packSummaries(document: unknown): PackSummary[] {
  if (Array.isArray(document)) return summaries(document);
  if (!isRecord(document)) {
    console.warn('⚠️ categoryBooks 数据格式异常:', document === null ? 'null' : typeof document);
    return [];
  }
  return Object.entries(document).flatMap(([category, content]) =>
    Array.isArray(content)
      ? summaries(content, category)
      : Object.entries(asRecord(content)).flatMap(([subCategory, group]) =>
          summaries(booksOfGroup(group), category, subCategory),
        ),
  );
}

export function coursePackOf(book: unknown): CoursePack {
  if (!isRecord(book)) throw requestError('请求的内容不存在或已失效', { status: 404 });
  const rows = (list: unknown): CourseRow[] =>
    asList(list).map((row) => {
      const { courseId, title, content, unitDesc, order, statementIndex } = asRecord(row) as CourseRow;
      return {
        courseId,
        id: courseId,
        title,
        content,
        description: content,
        unitDesc: unitDesc || null,
        order,
        coursePackId: String(book.bookId),
        completionCount: 0,
        statementIndex,
        video: '',
        statements: [],
      };
    });
  return {
    id: book.bookId,
    title: book.bookName,
    cover: book.cover || null,
    subtitle: book.categoryName || '课程包',
    description: book.description || '',
    sentenceDescription: book.sent || '',
    wordDescription: book.word || '',
    courses: rows(book.courses),
    sentenceCourses: rows(book.sentenceCourses),
  } as CoursePack;
}

export const courseApi = {
  getCategoryBooks: (library: LibraryType = 'coursepacks'): Promise<unknown> =>
    fetchKeptFile(contentAddress(library === 'wordlibrary' ? 'categoryBooks1' : 'categoryBooks2')),

  getCoursePacks: async (): Promise<PackSummary[]> => packSummaries(await courseApi.getCategoryBooks()),

  getBook: (bookId: unknown): Promise<unknown> => books(String(bookId ?? '')),

  getCoursePackDetail: async (bookId: unknown): Promise<CoursePack> => coursePackOf(await courseApi.getBook(bookId)),

  /** Never rejects: check `loadFailed`. */
  async getCourse(courseId: string, otherSplits: readonly string[] = []): Promise<Course> {
    let content: unknown;
    let loadFailed = false;
    let failure: unknown = null;
    try {
      const chosen = lessons(courseId);
      const other = await readOtherSplit(chosen, otherSplits);
      loadFailed = other !== null;
      content = other ?? (await chosen);
    } catch (error) {
      console.error(`获取课程 ${courseId} 失败:`, error);
      loadFailed = true;
      failure = error;
    }
    return {
      id: courseId,
      title: courseId,
      description: `课程 ${courseId}`,
      order: 1,
      coursePackId: '',
      statements: asList(content).map((statement) => ({ ...asRecord(statement), isMastered: false, courseId })),
      loadFailed,
      failure,
    };
  },

  async downloadCourse(courseId: string): Promise<void> {
    await lessons(courseId);
  },

  /** Returns an empty list if the download failed. */
  getCourseContent: async (courseId: string): Promise<Statement[]> => (await courseApi.getCourse(courseId)).statements,

  getWordDetail: (wordId: unknown): Promise<unknown> => wordsById(String(wordId ?? '')),

  getWordDetailFromWord: async (wordText: unknown): Promise<unknown> => wordsByText(encodeWordDetailFileName(wordText)),

  getPhonics: (): Promise<unknown> => phonics('phonics'),

  /** Does nothing, since the learner's progress stores finished lessons. */
  completeCourse: async (_courseId: string, _data?: unknown): Promise<{ success: true }> => ({ success: true }),
};
