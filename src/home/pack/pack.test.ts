/*
 * Checks the pack page's logic without drawing anything: settings from the route, sections of the
 * description, texts on cards, filter and pages, layout, and practice history. Most cases call one
 * function with small literal inputs. The last two tests share the fixtures `lessons`, `progress`
 * and `records`, so a change there shifts the expected numbers of both.
 */
import { expect, test } from 'vitest';
import { isMobileWidth } from '@/app/screen/screen';
import type { CoursePack, CourseRow } from '@/data/content/courseApi';
import { withCompletionCounts } from '@/data/courses/packsSlice';
import { practiceTypes } from '@/data/courses/practiceTypes';
import { normalizeProgressItem, type ProgressItem } from '@/data/courses/progressRecords';
import { responsiveWindow } from '../shared/useResponsive';
import { parseDescriptionSections } from './descriptionSections';
import { describeLesson, filterLessons, getActiveCourseId, PAGE_SIZE, pageWith } from './lessons';
import { packLayout } from './packLayout';
import { type PackDetailProps, packSettings } from './packSettings';
import { recentPracticeOf, recordsOf, studyStatsOf } from './practiceHistory';

/**
 * `fields` is spread last, so a test can replace any default. The cast lets it leave out the rest
 * of a `CourseRow`.
 */
const lesson = (courseId: string, fields: object = {}) =>
  ({ id: courseId, courseId, title: '', completionCount: 0, ...fields }) as CourseRow;

type Params = Partial<PackDetailProps['route']['params']>;

// The columns are route name, extra params, library, page for learning and the only kind listed.
// Without `sourceScreen`, `CourseDetail` counts as opened from 'CoursePacks' and lists sentences;
// with 'Home' it belongs to no library, so null leaves the kind open.
test.each<[PackDetailProps['route']['name'], Params, string, string, string | null]>([
  ['WordLibraryDetail', {}, 'wordlibrary', 'WordLearn', 'word'],
  ['CoursePacksDetail', {}, 'coursepacks', 'Lesson', 'sentence'],
  ['CourseDetail', {}, 'coursepacks', 'Lesson', 'sentence'],
  ['CourseDetail', { sourceScreen: 'WordLibrary' }, 'wordlibrary', 'WordLearn', 'word'],
  ['CoursePacksDetail', { preferredLearnScreen: 'WordLearn' }, 'wordlibrary', 'WordLearn', 'word'],
  ['CourseDetail', { sourceScreen: 'Home' }, 'coursepacks', 'Lesson', null],
])('%s with %o is a page of the %s', (name, params, libraryType, learnRoute, onlyKind) => {
  const settings = packSettings({ name, params: { packId: '7', ...params } } as PackDetailProps['route']);
  expect(settings).toMatchObject({ packId: '7', library: { libraryType }, learnRoute, onlyKind });
});

// Empty sections are dropped and a repeated title stays as two sections. An unknown title such as
// 【课程特色】 is plain text, and a description with nothing but a title comes back whole instead of
// vanishing.
test.each([
  ['', []],
  ['A【学习目标】B【 适合谁学\n】 C ', ['课程介绍 A', '学习目标 B', '适合谁学 C']],
  ['【课程介绍】【学习目标】A【学习目标】B', ['学习目标 A', '学习目标 B']],
  ['【课程特色】A', ['课程介绍 【课程特色】A']],
  ['【学习目标】', ['课程介绍 【学习目标】']],
])('reads the sections of %j', (text, sections) => {
  expect(parseDescriptionSections(text).map(({ title, content }) => `${title} ${content}`)).toEqual(sections);
});

test('describes lessons of every age', () => {
  // The vocabulary string mixes three separators; the empty piece between 、 and ， has to
  // disappear. An empty `sentenceComplexity` still counts as a record, hence the label for no
  // complex sentences.
  const unitDesc = { coreVocabulary: 'tea, milk、，cup', grammarPatterns: [' 冠词 ', ''], sentenceComplexity: {} };
  expect(describeLesson(lesson('a', { content: '食物的内容', unitDesc }), 8, true)).toMatchObject({
    number: '09',
    heading: '食物',
    summary: '食物',
    vocabulary: ['tea', 'milk', 'cup'],
    phrases: [],
    grammar: ['冠词'],
    complexity: '不含复杂句',
  });
  // With a string as `unitDesc` there is no complexity to label. Not being a word lesson, it
  // ignores `content` for its heading and, having no title, is named by index 99 + 1.
  expect(describeLesson(lesson('a', { content: '食物', unitDesc: '旧' }), 99, false)).toMatchObject({
    number: '100',
    heading: '第100课',
    complexity: '',
  });
});

test('a lesson completed in any way counts as done, whenever its progress arrives', () => {
  const done = (coursePackId: string, courseId: string, type: string, completionCount: number) =>
    ({ coursePackId, courseId, type, completionCount }) as ProgressItem;
  // Lesson c starts with a count of 1 but has no progress below, so it must end at 0: counts come
  // from the progress, not from the row.
  const rows = [lesson('a'), lesson('b'), lesson('c', { completionCount: 1 })];
  const { courses } = withCompletionCounts(
    { id: 'p', courses: rows, sentenceCourses: [] as CourseRow[] } as CoursePack,
    [
      done('p', 'a', 'copy', 0),
      done('p', 'a', 'dictation', 1),
      done('p', 'a', 'speaking', 1),
      done('q', 'b', 'copy', 1),
    ],
  );
  // Lesson a adds up 0 + 1 + 1 over three ways to practise; the record for b belongs to pack q and
  // is ignored.
  expect(courses.map(({ completionCount }) => completionCount)).toEqual([2, 0, 0]);
  expect(courses[1]).toBe(rows[1]); // its card isn't drawn again
});

test('finds lessons by their state and their page', () => {
  // `index && 1` gives 0 for the first lesson and 1 for the others, so of 13 lessons one is
  // incomplete and 12 are completed.
  const lessons = Array.from({ length: PAGE_SIZE + 1 }, (_, index) =>
    lesson(`l${index}`, { completionCount: index && 1 }),
  );
  expect(filterLessons(lessons, 'incomplete')).toHaveLength(1);
  expect(filterLessons(lessons, 'completed')).toHaveLength(PAGE_SIZE);
  // Index 11 is the last on page 0 and index 12 the first on page 1; an unknown or absent id has
  // no page.
  expect([`l${PAGE_SIZE - 1}`, `l${PAGE_SIZE}`, 'gone', undefined].map((id) => pageWith(lessons, id))).toEqual([
    0,
    1,
    undefined,
    undefined,
  ]);
  expect(getActiveCourseId({}, 'constructor')).toBeUndefined();
});

// The first two rows keep the sidebar: 1040 − 96 − 354 − 24 leaves 566 for the list. At 860 the
// list would get 860 − 96 − 320 − 16 = 428, below the least width of 440, so the panel moves
// below.
test.each([
  [1280, 1040, { contentPadding: 48, studyWidth: 354, gap: 24, hasSidebar: true }],
  [1100, 900, { studyWidth: 320, gap: 16, hasSidebar: true }],
  [1100, 860, { hasSidebar: false, isStacked: false }],
  [820, 620, { contentPadding: 32, hasSidebar: false, isStacked: false }],
  [390, 390, { contentPadding: 16, hasSidebar: false, isStacked: true }],
])('lays out a window of %i with %i for the page', (width, measured, expected) => {
  expect(packLayout(responsiveWindow(width, 800), isMobileWidth(width), measured)).toMatchObject(expected);
});

const NOW = Date.parse('2026-03-05T10:00:00Z');
const session = (fields: object) => ({ coursePackId: 'p', endedAt: '2026-03-05T08:00:00Z', ...fields });
/**
 * Names the answers q1, q2 … in order and gives each 30 seconds, so two answers make the 60
 * seconds expected below.
 */
const answers = (...rates: number[]) =>
  Object.fromEntries(rates.map((accuracyRate, index) => [`q${index + 1}`, { accuracyRate, time: 30 }]));

const lessons = [lesson('a', { title: '问候' }), lesson('b')];
const progress = [
  {
    coursePackId: 'p',
    courseId: 'a',
    type: 'copy',
    completionCount: 1,
    completedQuestions: { ...answers(0.99, 1), 'q2 ': { accuracyRate: 0 }, ' ': { accuracyRate: 0 } },
    sessions: [
      session({
        courseId: 'a',
        type: 'copy',
        durationSeconds: 100,
        totalCount: 10,
        completedCount: 4,
        mistakeQuestionKeys: ['q1', 'q2'],
      }),
    ],
  },
  {
    coursePackId: 'p',
    courseId: 'b',
    type: 'speaking',
    completedQuestions: answers(practiceTypes.speaking.passMark, 0),
    sessions: [
      session({
        courseId: 'b',
        type: 'speaking',
        endedAt: '2026-03-05T09:00:00Z',
        durationSeconds: 20,
        totalCount: 4,
        completedCount: 1,
        mistakeCount: 3,
        lessonTitle: '单词课程 b',
      }),
    ],
  },
  { coursePackId: 'p', courseId: 'of the other kind', completedQuestions: answers(0) },
  { coursePackId: 'another pack', courseId: 'a', completedQuestions: answers(0) },
].flatMap((item) => normalizeProgressItem(item, NOW) ?? []);
/**
 * Leaves the first two records; the others belong to a lesson not in `lessons` and to another
 * pack.
 */
const records = recordsOf(progress, 'p', lessons);

test('counts a mistake once and a second once, over all ways to practise', () => {
  expect(studyStatsOf(records, 1)).toEqual({
    practiceCount: 2,
    completedUnitCount: 1,
    mistakeCount: 2 + 1 + 3, // q1 and q2 of the first lesson, q2 of the second, three without a name
    durationSeconds: 100 + 60, // the second lesson has more answers than its session
  });
});

test('lists what was practised last, whole when the lesson has been completed', () => {
  // Lesson b ended an hour later, so it comes first. Its stored title only wraps the id and gives
  // way to 第2课, while lesson a shows 10 of 10 instead of 4 because it has been completed.
  expect(recentPracticeOf(records, lessons, false)).toMatchObject([
    { courseId: 'b', type: 'speaking', lessonTitle: '第2课', completedCount: 1, progressPercent: 25 },
    { courseId: 'a', type: 'copy', lessonTitle: '问候', completedCount: 10, progressPercent: 100 },
  ]);
  expect(recentPracticeOf(records, lessons, true).map(({ type }) => type)).toEqual(['word', 'word']);
});
