import type { RouteParams } from '@/app/navigation';
import { routeTable } from '@/app/routeTable';
import { asRecord, firstNonEmpty } from '@/app/values/values';
import type { LibraryType } from '@/data/content/courseApi';

// Everything in which the two libraries, textbooks and word books, differ.

export const libraries = {
  coursepacks: {
    libraryType: 'coursepacks',
    name: routeTable.CoursePacks.title,
    route: 'CoursePacks',
    detailRoute: 'CoursePacksDetail',
    learnRoute: 'Lesson',
    /** The `source` parameter of lessons opened from this library. */
    source: 'course-packs',
    courseType: 'sentence',
    /** Which of a pack's descriptions its page shows: the one about texts (`sent`) or about words. */
    descriptionSource: 'sent',
  },
  wordlibrary: {
    libraryType: 'wordlibrary',
    name: routeTable.WordLibrary.title,
    route: 'WordLibrary',
    detailRoute: 'WordLibraryDetail',
    learnRoute: 'WordLearn',
    source: 'word-library',
    courseType: 'word',
    descriptionSource: 'word',
  },
} as const satisfies { [Type in LibraryType]: { libraryType: Type } & Record<string, string> };

export type Library = (typeof libraries)[LibraryType];

export const libraryOfRoute = (route: unknown): Library =>
  route === 'WordLibrary' ? libraries.wordlibrary : libraries.coursepacks;

const libraryOfCourseType = (courseType: unknown): Library =>
  courseType === 'word' ? libraries.wordlibrary : libraries.coursepacks;

export type PackTarget = { name: Library['detailRoute']; params: RouteParams<Library['detailRoute']> };

/** The page that a tap on a pack opens; null for a pack without an id. */
export function resolvePackTarget(item: unknown): PackTarget | null {
  const { coursePackId, bookId, id, packId: ownId, courseType } = asRecord(item);
  const packId = firstNonEmpty(coursePackId, bookId, id, ownId);
  const { detailRoute, route, learnRoute } = libraryOfCourseType(courseType);
  return packId
    ? { name: detailRoute, params: { packId, sourceScreen: route, preferredLearnScreen: learnRoute } }
    : null;
}
