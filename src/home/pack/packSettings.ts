import type { RouteProps } from '@/app/navigation';
import type { CourseType } from '@/data/courses/activeCourses';
import { libraries, type Library } from '../shared/libraries';

export type PackDetailProps =
  RouteProps<'WordLibraryDetail'> | RouteProps<'CoursePacksDetail'> | RouteProps<'CourseDetail'>;

export type PackSettings = {
  packId: string;
  library: Library;
  /** Where its lessons open. */
  learnRoute: Library['learnRoute'];
  /** The one kind of lessons on the page; null when the learner chooses. */
  onlyKind: CourseType | null;
};

/** What the route and its parameters say of a pack's page. */
export function packSettings({ name, params }: Pick<PackDetailProps['route'], 'name' | 'params'>): PackSettings {
  const { packId, sourceScreen = 'CoursePacks', preferredLearnScreen } = params;
  const isWordBook =
    name === 'WordLibraryDetail' || sourceScreen === 'WordLibrary' || preferredLearnScreen === 'WordLearn';
  const library = isWordBook ? libraries.wordlibrary : libraries.coursepacks;
  // The older route `CourseDetail` also opens from outside the libraries: then a textbook shows words and texts.
  const isOfLibrary = isWordBook || name === 'CoursePacksDetail' || sourceScreen === 'CoursePacks';
  return {
    packId,
    library,
    learnRoute: preferredLearnScreen ?? library.learnRoute,
    onlyKind: isOfLibrary ? library.courseType : null,
  };
}
