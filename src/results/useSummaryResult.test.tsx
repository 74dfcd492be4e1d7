/*
 * Checks where the result page's buttons lead, by running the hook with a fake navigation and
 * comparing the recorded steps. Return context and course store are the real modules, so the tests
 * also cover what the handlers read from storage and write to the store. The cases go from the way
 * back, through the catalogue and the next lesson, to practising again.
 */
import { renderHook } from '@testing-library/react';
import { beforeEach, expect, test } from 'vitest';
import type { RouteProps } from '@/app/navigation';
import { storage } from '@/app/storage';
import { LEARN_RETURN_CONTEXT_KEY, setLearnReturnContext } from '@/data/courses/learnReturnContext';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { useSummaryResult } from './useSummaryResult';

// Some cases store a return context, which would otherwise decide where a later case leads.
beforeEach(() => storage.remove(LEARN_RETURN_CONTEXT_KEY));

/** Opens the result page, and records where its buttons lead. */
function openResult(params: object | undefined) {
  // A reset is recorded as its first route's parameters, a replacement as a pair of name and
  // parameters, so the expected values show which of the two was used.
  const steps: unknown[] = [];
  const navigation = {
    reset: ({ routes }: { routes: { params: object }[] }) => steps.push(routes[0]?.params),
    replace: (name: string, given: object) => steps.push([name, given]),
  };
  const route = { key: 'result', name: 'Result', params };
  const { result } = renderHook(() => useSummaryResult({ navigation, route } as unknown as RouteProps<'Result'>));
  // The handlers are those of the first render; later renders don't replace them in this copy.
  return { ...result.current, steps };
}

/**
 * A return context that names a pack of its own, so the cases can tell it from the lesson's pack.
 */
const inWordBook = { entryType: 'wordlibrary', packId: 'words' };

// Columns: case name, route parameters, stored context, button label, expected screen and expected
// pack. Where the lesson and the context both name a pack, the lesson's `pack` wins and the
// context decides only the screen; without a lesson pack the context's `words` is used.
test.each([
  ['a lesson of a pack', { coursePackId: 'pack' }, null, '课程目录', 'CoursePacksDetail', 'pack'],
  [
    'a lesson opened from the word books',
    { coursePackId: 'pack' },
    inWordBook,
    '课程目录',
    'WordLibraryDetail',
    'pack',
  ],
  ['a lesson without a pack', {}, inWordBook, '课程目录', 'WordLibraryDetail', 'words'],
  ['nothing at all', undefined, null, '课程目录', 'Home', undefined],
  ['a lesson over the mistakes', { source: 'mistake-book' }, inWordBook, '返回', 'MistakeBook', undefined],
  ['a word practice', { summarySource: 'word-learn', backPackId: 'own' }, null, '返回', 'WordLibraryDetail', 'own'],
  ['a word practice from nowhere', { summarySource: 'word-learn' }, null, '返回', 'WordLibrary', undefined],
])('%s leads back', async (_case, params, context, label, screen, packId) => {
  if (context) await setLearnReturnContext(context);
  const result = openResult(params);
  expect([result.hasNextLesson, result.primaryLabel]).toEqual([false, label]);
  await result.handlePrimary();
  // Without a pack the expected `params` is `undefined`, not an object with an empty id.
  expect(result.steps).toEqual([{ screen, params: packId && { packId } }]);
});

test('the catalogue of a lesson without a pack is the library', async () => {
  const result = openResult(undefined);
  await result.handleCourseCatalog();
  expect(result.steps).toEqual([{ screen: 'CoursePacks', params: undefined }]);
  expect(openResult({ source: 'review-book' }).shouldShowCatalogButton).toBe(false);
});

test('the next lesson gets nothing of the one that is over', async () => {
  // `isSentenceMode` is what becomes `mode: 'sentenceMode'` in the expected step.
  const lesson = { coursePackId: 'pack', courseId: 'one', nextCourseId: 'two', isSentenceMode: true };
  // The old title, source and practice mode must all be absent from the next lesson's parameters.
  const origin = { courseId: 'one', courseTitle: 'One', source: 'course-packs', practiceMode: 'copy' };
  const next = openResult({ ...lesson, originRouteParams: origin });
  expect([next.primaryLabel, next.shouldShowCatalogButton]).toEqual(['下一课', true]);
  await next.handlePrimary();
  expect(next.steps).toEqual([['Lesson', { courseId: 'two', coursePackId: 'pack', mode: 'sentenceMode' }]]);
  // Going on also makes the new lesson the pack's active course in the store.
  expect(useCourseStore.getState().activeCourseMap.pack).toMatchObject({ courseId: 'two', courseType: 'sentence' });

  const words = { summarySource: 'word-learn', nextCourseId: 'two', nextCoursePracticeMode: 'copy' };
  // Of these only `backPackId` survives: the title and content belong to the finished course, and
  // `autoStartWalkman` is dropped when the origin is read.
  const opened = {
    courseId: 'one',
    courseTitle: 'One',
    courseContent: [{}],
    autoStartWalkman: true,
    backPackId: 'pack',
  };
  const practice = openResult({ ...words, originRouteParams: opened });
  await practice.handlePrimary();
  // The next course's practice mode arrives as `autoStartPracticeMode`, and the index starts over
  // at 0.
  const kept = { courseId: 'two', backPackId: 'pack', jumpToIndex: 0, autoStartPracticeMode: 'copy' };
  expect(practice.steps).toEqual([['WordLearn', kept]]);
});

test('once more begins with the same items', async () => {
  // The review items must come back unchanged, because the restart is meant to repeat this very
  // selection.
  const origin = { courseId: 'one', source: 'review-book', reviewData: [{ id: '1' }] };
  const lesson = openResult({ source: 'review-book', originRouteParams: origin });
  await lesson.handleRestart();
  const heard = { courseId: 'one', autoStartWalkman: true };
  const practice = openResult({ summarySource: 'word-learn', originRouteParams: heard });
  await practice.handleRestart();
  // With no origin parameters, the lesson is rebuilt from the ids and the mode given to the result
  // page.
  const reloaded = openResult({ courseId: 'two', coursePackId: 'pack', isSentenceMode: true });
  await reloaded.handleRestart();
  expect([...lesson.steps, ...practice.steps, ...reloaded.steps]).toEqual([
    ['Lesson', { ...origin, mode: 'wordMode' }],
    ['WordLearn', { courseId: 'one', jumpToIndex: 0 }],
    ['Lesson', { courseId: 'two', coursePackId: 'pack', mode: 'sentenceMode' }],
  ]);
});
