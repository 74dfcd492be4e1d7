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
  /** Lists only this kind of lessons; null lets the learner choose. */
  onlyKind: CourseType | null;
};

export function packSettings({ name, params }: Pick<PackDetailProps['route'], 'name' | 'params'>): PackSettings {
  const { packId, sourceScreen = 'CoursePacks', preferredLearnScreen } = params;
  const isWordBook =
    name === 'WordLibraryDetail' || sourceScreen === 'WordLibrary' || preferredLearnScreen === 'WordLearn';
  const library = isWordBook ? libraries.wordlibrary : libraries.coursepacks;
  // False when the older route `CourseDetail` was opened from outside the libraries.
  const isOfLibrary = isWordBook || name === 'CoursePacksDetail' || sourceScreen === 'CoursePacks';
  return {
    packId,
    library,
    learnRoute: preferredLearnScreen ?? library.learnRoute,
    onlyKind: isOfLibrary ? library.courseType : null,
  };
}
