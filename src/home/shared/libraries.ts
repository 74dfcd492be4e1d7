import type { RouteParams } from '@/app/navigation';
import { routeTable } from '@/app/routeTable';
import { asRecord, firstText } from '@/app/values/values';
import type { LibraryType } from '@/data/content/courseApi';

// The two libraries: all that differs between them.

export const libraries = {
  coursepacks: {
    libraryType: 'coursepacks',
    name: routeTable.CoursePacks.title,
    route: 'CoursePacks',
    detailRoute: 'CoursePacksDetail',
    learnRoute: 'Lesson',
    /** The `source` of a lesson opened from here. */
    source: 'course-packs',
    courseType: 'sentence',
    /** Which of a pack's descriptions speaks of these lessons. */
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

/** Where a tap on a pack leads, whatever list the pack stands in; null for one without an id. */
export function resolvePackTarget(item: unknown): PackTarget | null {
  const { coursePackId, bookId, id, packId: ownId, courseType } = asRecord(item);
  const packId = firstText(coursePackId, bookId, id, ownId);
  const { detailRoute, route, learnRoute } = libraryOfCourseType(courseType);
  return packId
    ? { name: detailRoute, params: { packId, sourceScreen: route, preferredLearnScreen: learnRoute } }
    : null;
}
