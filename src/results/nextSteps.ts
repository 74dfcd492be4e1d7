/*
 * Decides where the learner goes from the result page: back to the source, to a catalogue, on to
 * the next lesson or into the same practice again. Ways back clear the history through
 * `resetToMainTab`, mostly after `openPack` has chosen between a pack's page and a general tab.
 * Ways onward replace just the result page, with parameters rebuilt from the result and from the
 * route the practice was started with.
 */
import type { AppNavigation, MainRoutes, RouteParams } from '@/app/navigation';
import { getLearnReturnContext, LEARN_ENTRY_TYPES } from '@/data/courses/learnReturnContext';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { bookScreenOf } from '@/study/leaveStudy';
import type { Result } from './result';

/** Clears the history, so that going back from the new page doesn't lead to the finished practice. */
function resetToMainTab<Name extends keyof MainRoutes>(
  navigation: AppNavigation,
  screen: Name,
  params?: MainRoutes[Name],
) {
  navigation.reset({ index: 0, routes: [{ name: 'Main', params: { screen, params } as never }] });
}

/**
 * `entryType` counts when no stored context names one, and `withoutPack` is the tab to open when
 * no pack id is found.
 */
type PackWay = { packId: string; entryType: 'coursepacks' | 'wordlibrary'; withoutPack: keyof MainRoutes };

/**
 * The two sources have opposite priorities: the caller's pack id wins over the stored one, but the
 * stored entry type wins over the caller's. So a call from `returnToCoursePack` with pack "p1"
 * still opens "WordLibraryDetail" if the stored context says the learner came from the word
 * library.
 */
async function openPack(navigation: AppNavigation, { packId: known, entryType, withoutPack }: PackWay): Promise<void> {
  const context = await getLearnReturnContext().catch(() => null); // the page opens even if reading this fails
  const packId = known || context?.packId;
  const isWordLibrary = (context?.entryType ?? entryType) === LEARN_ENTRY_TYPES.WORD_LIBRARY;
  if (packId) resetToMainTab(navigation, isWordLibrary ? 'WordLibraryDetail' : 'CoursePacksDetail', { packId });
  else resetToMainTab(navigation, withoutPack);
}

export const returnToWordPack = (navigation: AppNavigation, { backPackId }: Result): Promise<void> =>
  openPack(navigation, { packId: backPackId, entryType: 'wordlibrary', withoutPack: 'WordLibrary' });

const returnToCoursePack = (navigation: AppNavigation, result: Result, withoutPack: keyof MainRoutes) =>
  openPack(navigation, { packId: result.coursePackId || result.backPackId, entryType: 'coursepacks', withoutPack });

/**
 * A source that belongs to a book screen goes straight there, without looking up a pack.
 */
export async function returnToSource(navigation: AppNavigation, result: Result): Promise<void> {
  const book = bookScreenOf(result.source);
  if (book) resetToMainTab(navigation, book);
  else await returnToCoursePack(navigation, result, 'Home');
}

export const openCatalogue = (navigation: AppNavigation, result: Result): Promise<void> =>
  result.isWordPractice ? returnToWordPack(navigation, result) : returnToCoursePack(navigation, result, 'CoursePacks');

const lessonMode = ({ isSentenceMode }: Result) => (isSentenceMode ? 'sentenceMode' : 'wordMode');

export async function goToNextLesson(navigation: AppNavigation, result: Result): Promise<void> {
  const { nextCourseId: courseId, coursePackId, isSentenceMode, origin } = result;
  if (!courseId) return;
  if (coursePackId) {
    const { updateActiveCourseMap } = useCourseStore.getState();
    // Awaited before navigating, so that the course map already points to the next lesson when its
    // screen opens. If this rejects, no navigation happens.
    await updateActiveCourseMap(coursePackId, courseId, isSentenceMode ? 'sentence' : 'word');
  }
  if (!result.isWordPractice) {
    navigation.replace('Lesson', { courseId, coursePackId, mode: lessonMode(result) });
    return;
  }
  // Without the finished lesson's words and titles, which the next lesson would show.
  const { courseTitle: _title, courseName: _name, courseContent: _words, ...others } = origin;
  // Later entries win: `origin` overrides the values from `reloaded`, and the new `courseId` and
  // index 0 override those of the finished lesson. Moving them further up would reopen the old
  // lesson.
  navigation.replace('WordLearn', {
    ...reloaded(result),
    ...others,
    courseId,
    jumpToIndex: 0,
    autoStartPracticeMode: result.nextCoursePracticeMode || undefined,
  } as RouteParams<'WordLearn'>);
}

/** These values stand in for `result.origin`, which is empty after the browser has reloaded the result page. */
const reloaded = ({ coursePackId, backPackId, source }: Result) => ({
  coursePackId: coursePackId || backPackId || undefined,
  source: source || undefined,
});

export async function practiseAgain(navigation: AppNavigation, result: Result): Promise<void> {
  const { courseId } = result;
  if (!courseId) return openCatalogue(navigation, result); // the page was opened by a link, without a practice
  // Unlike in `goToNextLesson`, the titles and words in `origin` are kept, because the same lesson
  // is repeated.
  const origin = { courseId, ...reloaded(result), ...result.origin };
  if (result.isWordPractice) {
    navigation.replace('WordLearn', { ...origin, jumpToIndex: 0 } as RouteParams<'WordLearn'>);
  } else {
    navigation.replace('Lesson', { ...origin, mode: lessonMode(result) } as RouteParams<'Lesson'>);
  }
}
