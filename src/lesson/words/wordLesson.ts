import { asList, asRecord, clamp, firstText, isRecord, type JsonRecord, toText } from '@/app/values/values';
import { normalizeAccuracyRate, normalizeProgressType, type ProgressItem } from '@/data/courses/progressRecords';
import { safeParse } from '@/words/documentFields';

/** One word of a word lesson. */
export type WordLearnWord = {
  /** Only letters, hyphens and blanks: the learner's answers are filed under it. */
  word: string;
  wid: string | null;
  chinese: string;
  us: string;
  uk: string;
  /** As it is written, where that differs: "don't", "café". */
  spelling?: string;
};

export const spellingOf = ({ word, spelling }: WordLearnWord): string => spelling ?? word;

const SIGNS = /[^A-Za-z\- ]/g;

/** Signs that stood at an end may leave their blank behind. */
export const normalizeWordValue = (value: unknown): string =>
  String(value ?? '')
    .trim()
    .replace(SIGNS, '');

const otherFields = ({ wid, chinese, translation, meaning, us, soundmark, phonetic, uk }: JsonRecord) => ({
  wid: toText(wid) || null,
  chinese: firstText(chinese, translation, meaning),
  us: firstText(us, soundmark, phonetic),
  uk: toText(uk),
});

/** The words of a lesson's content, each once. Sentences are no words. */
export function extractWordsFromStatements(statements: unknown = []): WordLearnWord[] {
  const words = new Map<string, WordLearnWord>();
  for (const statement of asList(statements)) {
    if (!isRecord(statement) || statement.type === 'sent') continue;
    const spelling = firstText(statement.english, statement.word, statement.name);
    const word = normalizeWordValue(spelling);
    if (!word || words.has(word)) continue;
    const wid = firstText(statement.wid, statement.word_id, statement.wordId);
    const isPlain = word === spelling;
    words.set(word, { word, ...otherFields({ ...statement, wid }), ...(!isPlain && { spelling }) });
  }
  return [...words.values()];
}

/** Word records of whatever origin, in one form; those without a word are left out. */
export function normalizeWordLearnWords(list: unknown = []): WordLearnWord[] {
  return asList(list).flatMap((entry) => {
    const source = isRecord(entry) ? entry : { word: entry };
    const word = firstText(source.word, source.english);
    const spelling = toText(source.spelling);
    return word ? [{ word, ...otherFields(source), ...(spelling && { spelling }) }] : [];
  });
}

/** The key of a word's answer in the progress; "" without a word. */
export const buildWordLearnQuestionKey = (item: Pick<WordLearnWord, 'word' | 'wid'> | null | undefined): string =>
  item?.word ? `word:${item.wid || item.word}:${item.word}` : '';

export function getSafeStoredNumber(value: unknown, fallback = 0): number {
  const number = Number(value);
  return Number.isFinite(number) ? Math.max(0, Math.floor(number)) : fallback;
}

export const normalizeProgressList = (list: unknown): readonly unknown[] => asList(list);

type Place = { courseId: string; coursePackId: string };

/**
 * What has been answered of a word lesson. The walkman keeps its place in an item of its own, which may be the older one.
 */
export function completedWords(progressList: unknown, { courseId, coursePackId }: Place): JsonRecord {
  const items = normalizeProgressList(progressList)
    .map((item) => asRecord(item) as Partial<ProgressItem>)
    .filter((item) => item.coursePackId === coursePackId && item.courseId === courseId);
  const type = normalizeProgressType('word', courseId);
  return asRecord((items.find((item) => item.type === type) ?? items[0])?.completedQuestions);
}

type Start = Place & { sourceWords: readonly WordLearnWord[]; progressList: unknown; jumpToIndex?: unknown };

/** The word at which a lesson begins: the one asked for, else the first open one, else the last. */
export function resolveInitialWordIndex({ sourceWords, progressList, jumpToIndex, ...place }: Start): number {
  if (!sourceWords.length) return 0;
  const last = sourceWords.length - 1;
  const completed = completedWords(progressList, place);
  const open = sourceWords.findIndex((word) => !Object.hasOwn(completed, buildWordLearnQuestionKey(word)));
  const isAsked = toText(jumpToIndex) !== '' || jumpToIndex === 0;
  return clamp(getSafeStoredNumber(isAsked ? jumpToIndex : NaN, open < 0 ? last : open), 0, last);
}

export const resolvePackCourseId = (row: unknown): string => toText(asRecord(row).courseId);

// ---- How a word's document tells its meaning and its syllables

const textsOf = (list: unknown): string[] => asList(list).map(toText).filter(Boolean);

/** "ba·na·na"; "" for a word of one part. */
export function parseSyllableDisplay(info: unknown): string {
  const { my_syllable: syllables, s_split: split } = asRecord(info);
  const written = toText(asRecord(safeParse(syllables)).ws).split(/[-·\s]+/);
  const keys = asList(safeParse(split)).map((part) => Object.keys(asRecord(part))[0]);
  return (
    [written, keys]
      .map(textsOf)
      .find((parts) => parts.length > 1)
      ?.join('·') ?? ''
  );
}

function meaningText(value: unknown): string {
  if (typeof value !== 'string') return '';
  const parsed = safeParse(value);
  if (Array.isArray(parsed)) return textsOf(parsed).join('；');
  if (typeof parsed === 'string') return parsed.trim();
  return value
    .replace(/\s+/g, ' ')
    .trim()
    .replace(/^["'[]+|["'\]]+$/g, '');
}

export const parseTranMemo = (info: unknown): string => meaningText(asRecord(info).tran_memo);
export const parseTranWhole = (info: unknown): string => meaningText(asRecord(info).whole_tran);

// ---- Answers

export const normalizeWordLearnAccuracyRate = normalizeAccuracyRate;

export const isWordLearnCorrectRecord = (record: unknown): boolean =>
  isRecord(record) && normalizeAccuracyRate(record.accuracyRate) === 1;

export const toWordLearnAccuracyMap = (records: unknown): Record<string, 0 | 1> =>
  Object.fromEntries(
    Object.entries(asRecord(records)).flatMap(([key, record]) =>
      key && isRecord(record) ? [[key, isWordLearnCorrectRecord(record) ? 1 : 0]] : [],
    ),
  );

export const countWordLearnMistakes = (records: unknown): number =>
  Object.values(asRecord(records)).filter((record) => isRecord(record) && !isWordLearnCorrectRecord(record)).length;

export function normalizeWordLearnDurationSeconds(value: unknown): number {
  const seconds = Number(value);
  return Number.isFinite(seconds) ? Math.max(0, Math.round(seconds)) : 0;
}
