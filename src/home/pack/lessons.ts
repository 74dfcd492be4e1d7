import { asList, asRecord, isRecord, toText } from '@/app/values/values';
import type { CourseRow } from '@/data/content/courseApi';
import type { ActiveCourseMap, CourseType } from '@/data/courses/activeCourses';

// Filters a pack's lessons, and writes the texts on their cards.

export type Lessons = readonly CourseRow[];

export const COURSE_TYPE_NAMES: Readonly<Record<CourseType, string>> = { word: '学单词', sentence: '学课文' };

export const lessonTitle = ({ title }: Pick<CourseRow, 'title'>, index: number): string =>
  toText(title) || `第${index + 1}课`;

export const isDone = ({ completionCount }: CourseRow): boolean => completionCount >= 1;

// ---- Filter and pages

export type FilterStatus = 'all' | 'incomplete' | 'completed';

export const filterLessons = (lessons: Lessons, status: FilterStatus): Lessons =>
  status === 'all' ? lessons : lessons.filter((lesson) => isDone(lesson) === (status === 'completed'));

/** Has to stay below 16: tests in e2e turn pages in a textbook with 16 lessons. */
export const PAGE_SIZE = 12;

export const pageCountOf = (lessons: Lessons): number => Math.max(1, Math.ceil(lessons.length / PAGE_SIZE));

/** The number of the page that lists this lesson, from 0. */
export function pageWith(lessons: Lessons, lessonId: string | undefined): number | undefined {
  const index = lessons.findIndex(({ courseId }) => courseId === lessonId);
  return index < 0 ? undefined : Math.floor(index / PAGE_SIZE);
}

/** `Object.hasOwn`, because a web address can have any word as the pack's id, even "constructor". */
export const getActiveCourseId = (map: ActiveCourseMap, packId: string): string | undefined =>
  Object.hasOwn(map, packId) ? map[packId]?.courseId : undefined;

// ---- Texts on a lesson's card

/** Removes 的内容 ("the content of"), with which older packs' descriptions end. */
const cleanCourseContentText = (text: unknown): string => toText(text).replaceAll('的内容', '').trim();

const toTextList = (value: unknown): string[] =>
  (typeof value === 'string' ? value.split(/[,，、]/) : asList(value)).map(toText).filter(Boolean);

function getSentenceComplexityLabel(value: unknown): string {
  if (!isRecord(value)) return '';
  const { hasComplexSentence, hascomplexsentence, has_complex_sentence } = value;
  return (hasComplexSentence ?? hascomplexsentence ?? has_complex_sentence) ? '包含复杂句' : '不含复杂句';
}

export function describeLesson(lesson: CourseRow, index: number, isWordLesson: boolean) {
  const { description, coreVocabulary, corePhrases, grammarPatterns, sentenceComplexity } = asRecord(lesson.unitDesc);
  const content = cleanCourseContentText(lesson.content);
  const title = lessonTitle(lesson, index);
  return {
    number: String(index + 1).padStart(2, '0'),
    heading: (isWordLesson && content) || title,
    summary: cleanCourseContentText(description) || cleanCourseContentText(lesson.description) || content,
    vocabulary: toTextList(coreVocabulary),
    phrases: toTextList(corePhrases),
    grammar: toTextList(grammarPatterns),
    complexity: getSentenceComplexityLabel(sentenceComplexity),
    complexityReason: toText(asRecord(sentenceComplexity).reason),
  };
}
