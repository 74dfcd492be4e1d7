import { StackActions } from '@react-navigation/native';
import { useCallback, useMemo, useState } from 'react';
import type { RouteParams } from '@/app/navigation';
import { preparePage } from '@/app/screen/preparePage';
import type { CoursePack, CourseRow } from '@/data/content/courseApi';
import type { CourseType } from '@/data/courses/activeCourses';
import { setLearnReturnContext } from '@/data/courses/learnReturnContext';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { showAlert } from '@/platform/alert';
import {
  COURSE_TYPE_NAMES,
  type FilterStatus,
  filterLessons,
  getActiveCourseId,
  isDone,
  type Lessons,
} from './lessons';
import type { PackDetailProps, PackSettings } from './packSettings';
import { recentPracticeOf, recordsOf, studyStatsOf } from './practiceHistory';
import { usePack } from './usePack';
import { usePracticeChoice } from './usePracticeChoice';

/** A pack with its lessons, how far the learner is, and the way into a lesson. */
export function useCourseDetailData(settings: PackSettings, { navigation, route }: PackDetailProps) {
  const { packId, library, learnRoute } = settings;
  const { pack, ...loading } = usePack(packId);
  const activeCourseId = useCourseStore(({ activeCourseMap }) => getActiveCourseId(activeCourseMap, packId));
  const [courseType, setCourseType] = useCourseType(pack, activeCourseId, settings);
  const [filterStatus, setFilterStatus] = useState<FilterStatus>('all');

  const lessons = lessonsOf(pack, courseType);
  const courses = useMemo(() => filterLessons(lessons, filterStatus), [lessons, filterStatus]);
  const history = usePracticeHistory(packId, lessons, courseType);
  const activeCourse = lessons.find(({ courseId }) => courseId === activeCourseId);
  const continueTargetCourse = activeCourse ?? lessons[0];

  const packTitle = pack?.title;
  const paramsOf = useCallback(
    ({ courseId, title }: CourseRow) =>
      ({
        courseId,
        coursePackId: packId,
        courseTitle: title,
        coursePackTitle: packTitle,
        source: library.source,
      }) satisfies RouteParams<'Lesson'>,
    [packId, packTitle, library],
  );
  const startLesson = useCallback(
    (lesson: CourseRow) => {
      const { setCurrentCourse, updateActiveCourseMap } = useCourseStore.getState();
      // Neither is waited for: they are stored while the lesson opens.
      void setLearnReturnContext({ entryType: library.libraryType, packId });
      void updateActiveCourseMap(packId, lesson.courseId, courseType);
      setCurrentCourse(lesson);
      // A lesson covers the whole window. Its way back is the context stored above.
      navigation.dispatch(StackActions.replace(learnRoute, paramsOf(lesson)));
    },
    [navigation, learnRoute, library, packId, paramsOf, courseType],
  );

  const { choose, ...practiceChoice } = usePracticeChoice(route.key, {
    start: startLesson,
    prepare: (lesson) => preparePage(navigation.getParent()!, 'Lesson', paramsOf(lesson)),
  });
  const handleStartCourse = learnRoute === 'Lesson' ? choose : startLesson;

  return {
    ...loading,
    /** Before a text lesson the learner says how to practise it. */
    practiceChoice,
    displayPack: pack && { ...pack, description: pack[DESCRIPTIONS[library.descriptionSource]] },
    courseType,
    setCourseType,
    filterStatus,
    setFilterStatus,
    /** Those that pass the filter. */
    courses,
    totalCount: lessons.length,
    completedCount: history.studyStats.completedUnitCount,
    activeCourseId,
    continueTargetCourse,
    continueButtonLabel: activeCourse ? '继续学习' : '立即学习',
    handleStartCourse,
    handleContinueLearning: () =>
      continueTargetCourse ? handleStartCourse(continueTargetCourse) : tellNoLessons(courseType),
    ...history,
  };
}

const NO_LESSONS: Lessons = [];

const lessonsOf = (pack: CoursePack | null, courseType: CourseType): Lessons =>
  (courseType === 'word' ? pack?.courses : pack?.sentenceCourses) ?? NO_LESSONS;

const DESCRIPTIONS = { word: 'wordDescription', sent: 'sentenceDescription' } as const;

/** The kind of lessons on show: that of the active course, until the learner taps the other. */
function useCourseType(
  pack: CoursePack | null,
  activeCourseId: string | undefined,
  { onlyKind, library }: PackSettings,
) {
  const [chosen, setCourseType] = useState<CourseType>();
  const kinds: readonly CourseType[] = ['sentence', 'word'];
  const ofActive = kinds.find((kind) => lessonsOf(pack, kind).some(({ courseId }) => courseId === activeCourseId));
  return [onlyKind ?? chosen ?? ofActive ?? library.courseType, setCourseType] as const;
}

function usePracticeHistory(packId: string, lessons: Lessons, courseType: CourseType) {
  const progress = useCourseStore((state) => state.progress);
  return useMemo(() => {
    const records = recordsOf(progress, packId, lessons);
    return {
      studyStats: studyStatsOf(records, lessons.filter(isDone).length),
      recentPracticeItems: recentPracticeOf(records, lessons, courseType === 'word'),
    };
  }, [progress, packId, lessons, courseType]);
}

const tellNoLessons = (courseType: CourseType): void =>
  void showAlert({
    title: '暂无课程',
    message: `当前"${COURSE_TYPE_NAMES[courseType]}"模式下没有可学习的课程。`,
    buttons: [{ label: '知道了' }],
  });
