import type { RouteProps } from '@/app/navigation';
import type { CourseType } from '@/data/courses/activeCourses';
import { libraries, type Library } from '../shared/libraries';

export type PackDetailProps =
  RouteProps<'WordLibraryDetail'> | RouteProps<'CoursePacksDetail'> | RouteProps<'CourseDetail'>;

export type PackSettings = {
  packId: string;
  library: Library;
  /** The page on which the pack's lessons open. */
  learnRoute: Library['learnRoute'];
  /** The page lists only this kind of lessons; null: the learner chooses between words and texts. */
  onlyKind: CourseType | null;
};

/** Tells from a route and its parameters which pack the page shows, and how. */
export function packSettings({ name, params }: Pick<PackDetailProps['route'], 'name' | 'params'>): PackSettings {
  const { packId, sourceScreen = 'CoursePacks', preferredLearnScreen } = params;
  const isWordBook =
    name === 'WordLibraryDetail' || sourceScreen === 'WordLibrary' || preferredLearnScreen === 'WordLearn';
  const library = isWordBook ? libraries.wordlibrary : libraries.coursepacks;
  // False if the older route `CourseDetail` was opened from outside the libraries, for example from the home page.
  const isOfLibrary = isWordBook || name === 'CoursePacksDetail' || sourceScreen === 'CoursePacks';
  return {
    packId,
    library,
    learnRoute: preferredLearnScreen ?? library.learnRoute,
    onlyKind: isOfLibrary ? library.courseType : null,
  };
}
