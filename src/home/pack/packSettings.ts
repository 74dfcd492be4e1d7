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
  // The older route may be reached from elsewhere: then a textbook shows all that it has.
  const isOfLibrary = isWordBook || name === 'CoursePacksDetail' || sourceScreen === 'CoursePacks';
  return {
    packId,
    library,
    learnRoute: preferredLearnScreen ?? library.learnRoute,
    onlyKind: isOfLibrary ? library.courseType : null,
  };
}
