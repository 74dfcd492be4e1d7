/*
 * Chooses the page to return to when a lesson is left. A book comes first, then the lesson's own
 * pack or else the remembered one, and last the page below or a start screen.
 */
import type { AppNavigation } from '@/app/navigation';
import { toText } from '@/app/values/values';
import { getLearnReturnContext, LEARN_ENTRY_TYPES } from '@/data/courses/learnReturnContext';

const BOOK_SCREENS = {
  'review-book': 'Review',
  'mistake-book': 'MistakeBook',
  'favorite-book': 'FavoriteBook',
} as const;

export type BookSource = keyof typeof BOOK_SCREENS;

/**
 * Accepts own keys only, so an inherited name such as "toString" is no book.
 */
export const isBookSource = (source: unknown): source is BookSource =>
  typeof source === 'string' && Object.hasOwn(BOOK_SCREENS, source);

export const bookScreenOf = (source: unknown) => (isBookSource(source) ? BOOK_SCREENS[source] : null);

const ENTRY_OF_SOURCE = new Map<unknown, string>([
  ['word-library', LEARN_ENTRY_TYPES.WORD_LIBRARY],
  ['course-packs', LEARN_ENTRY_TYPES.COURSE_PACKS],
]);

/** Opens the page from which the lesson was started, since the lesson has replaced that page. */
export async function leaveStudy(navigation: AppNavigation, source: unknown, coursePackId: unknown): Promise<void> {
  const book = bookScreenOf(source);
  if (book) return navigation.popTo('Main', { screen: book });
  // If the context can't be read, it counts as missing; otherwise the error would keep the learner
  // in the lesson.
  const context = await getLearnReturnContext().catch(() => null);
  const ownPackId = toText(coursePackId);
  const packId = ownPackId || context?.packId;
  if (packId) {
    // The source decides the kind of pack only if the lesson names its own pack. A remembered pack
    // goes with the entry type remembered beside it.
    const entry = (ownPackId && ENTRY_OF_SOURCE.get(source)) || context?.entryType;
    const screen = entry === LEARN_ENTRY_TYPES.WORD_LIBRARY ? 'WordLibraryDetail' : 'CoursePacksDetail';
    return navigation.popTo('Main', { screen, params: { packId } });
  }
  if (navigation.canGoBack()) navigation.goBack();
  else navigation.popTo('Main', { screen: source === 'word-library' ? 'WordLibrary' : 'Home' });
}
