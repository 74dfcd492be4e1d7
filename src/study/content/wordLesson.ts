import { asList, asRecord, firstNonEmpty, isRecord, type JsonRecord, toCount } from '@/app/values/values';
import {
  type CompletedQuestions,
  findProgressIndex,
  type ProgressItem,
  progressPlace,
} from '@/data/courses/progressRecords';
import { sanitizeCourseContentItems } from './items';

// The words of a lesson, for practices that teach one word at a time.

export type WordLearnWord = {
  /** The word with only its ASCII letters, hyphens and spaces: answers are stored under this spelling. */
  word: string;
  /** The word as it's written: "don't", "café". */
  display: string;
  wid: string | null;
  chinese: string;
  us: string;
  uk: string;
};

const normalizeWordValue = (value: unknown): string =>
  String(value ?? '')
    .trim()
    .replace(/[^a-z\- ]/gi, '');

function readWord(entry: JsonRecord): WordLearnWord {
  const written = firstNonEmpty(entry.english, entry.word, entry.name);
  return {
    word: normalizeWordValue(written),
    display: written.replace(/\s+/g, ' '),
    wid: firstNonEmpty(entry.wid, entry.word_id, entry.wordId) || null,
    chinese: firstNonEmpty(entry.chinese, entry.translation, entry.meaning),
    us: firstNonEmpty(entry.us, entry.soundmark, entry.phonetic),
    uk: firstNonEmpty(entry.uk),
  };
}

export function extractWordsFromStatements(statements: unknown = []): WordLearnWord[] {
  const words = new Map<string, WordLearnWord>();
  for (const statement of asList(statements)) {
    if (!isRecord(statement) || statement.type === 'sent') continue;
    const word = readWord(statement);
    const isTypable = /[a-z]/i.test(word.word); // a word card with "7 - 11" could never be finished
    if (isTypable && !words.has(word.word)) words.set(word.word, word);
  }
  return [...words.values()];
}

export const wordsOfCourse = (statements: unknown): WordLearnWord[] =>
  extractWordsFromStatements(sanitizeCourseContentItems(statements));

/** The key of a word's answer in the progress. */
export const buildWordLearnQuestionKey = (word: Pick<WordLearnWord, 'word' | 'wid'> | null | undefined): string =>
  word?.word ? `word:${word.wid || word.word}:${word.word}` : '';

type Filed = { progressList: readonly ProgressItem[]; courseId: string; coursePackId: string };
type Start = Filed & { sourceWords: readonly WordLearnWord[]; jumpToIndex?: unknown };

/** If there are no answers from word cards, returns those from another way to practise the same lesson. */
export function answersOfWords({ progressList, courseId, coursePackId }: Filed): CompletedQuestions {
  const place = progressPlace(coursePackId, courseId, 'word');
  const filed = place && progressList[findProgressIndex(progressList, place)];
  const any = progressList.find((item) => item.coursePackId === coursePackId && item.courseId === courseId);
  return (filed || any)?.completedQuestions ?? {};
}

/** The requested word, or the first without an answer. */
export function resolveInitialWordIndex(start: Start): number {
  const { sourceWords, jumpToIndex } = start;
  const last = Math.max(0, sourceWords.length - 1);
  const isAsked = String(jumpToIndex ?? '').trim() !== '' && Number.isFinite(Number(jumpToIndex));
  if (isAsked) return Math.min(toCount(jumpToIndex), last);
  const answers = asRecord(answersOfWords(start));
  const open = sourceWords.findIndex((word) => !answers[buildWordLearnQuestionKey(word)]);
  return open < 0 ? last : open;
}
