/*
 * Gathers what a pack's page shows and does. The pack from `usePack` is narrowed to the lessons of
 * one course type and then to those that pass the filter, while the practice history is computed
 * from the unfiltered lessons. Starting a lesson stores the way back and the active course, then
 * replaces the page with the learn route. If that route is 'Lesson', a tap first opens the
 * practice dialog, which calls the same start function once the learner has chosen.
 */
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

/** Data and actions of a pack's page. */
export function useCourseDetailData(settings: PackSettings, { navigation, route }: PackDetailProps) {
  const { packId, library, learnRoute } = settings;
  const { pack, ...loading } = usePack(packId);
  const activeCourseId = useCourseStore(({ activeCourseMap }) => getActiveCourseId(activeCourseMap, packId));
  const [courseType, setCourseType] = useCourseType(pack, activeCourseId, settings);
  const [filterStatus, setFilterStatus] = useState<FilterStatus>('all');

  const lessons = lessonsOf(pack, courseType);
  const courses = useMemo(() => filterLessons(lessons, filterStatus), [lessons, filterStatus]);
  const history = usePracticeHistory(packId, lessons, courseType);
  // Searched in the unfiltered lessons, so a filter that hides the active lesson doesn't change
  // what the continue button opens. An active lesson of the other course type isn't found here,
  // and the first lesson takes its place.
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
      // Read when the lesson starts rather than subscribed to, so the actions need no place among
      // the dependencies.
      const { setCurrentCourse, updateActiveCourseMap } = useCourseStore.getState();
      // No `await`, so that storing doesn't delay the lesson.
      void setLearnReturnContext({ entryType: library.libraryType, packId });
      void updateActiveCourseMap(packId, lesson.courseId, courseType);
      setCurrentCourse(lesson);
      // The lesson replaces this page; `setLearnReturnContext` leads back afterwards.
      navigation.dispatch(StackActions.replace(learnRoute, paramsOf(lesson)));
    },
    [navigation, learnRoute, library, packId, paramsOf, courseType],
  );

  const { choose, ...practiceChoice } = usePracticeChoice(route.key, {
    start: startLesson,
    // Uses the same params as `startLesson`. `getParent()` is undefined without an enclosing
    // navigator, so the page has to sit in a nested one.
    prepare: (lesson) => preparePage(navigation.getParent()!, 'Lesson', paramsOf(lesson)),
  });
  // With another `learnRoute` the dialog never opens, since only `choose` sets a waiting lesson.
  const handleStartCourse = learnRoute === 'Lesson' ? choose : startLesson;

  return {
    ...loading,
    /** Props of the dialog where the learner chooses how to practise a text lesson. */
    practiceChoice,
    displayPack: pack && { ...pack, description: pack[DESCRIPTIONS[library.descriptionSource]] },
    courseType,
    setCourseType,
    filterStatus,
    setFilterStatus,
    /** The lessons that pass the filter. */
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

/**
 * One shared array, because a fresh `[]` on each render would make the memos that depend on
 * `lessons` run again every time.
 */
const NO_LESSONS: Lessons = [];

const lessonsOf = (pack: CoursePack | null, courseType: CourseType): Lessons =>
  (courseType === 'word' ? pack?.courses : pack?.sentenceCourses) ?? NO_LESSONS;

const DESCRIPTIONS = { word: 'wordDescription', sent: 'sentenceDescription' } as const;

/** Whether the page lists word or text lessons: at first the kind that the learner opened last. */
function useCourseType(
  pack: CoursePack | null,
  activeCourseId: string | undefined,
  { onlyKind, library }: PackSettings,
) {
  // Undefined until the learner picks a type. Were the default the initial state, it would be
  // fixed at the first render, perhaps before the pack has arrived.
  const [chosen, setCourseType] = useState<CourseType>();
  const kinds: readonly CourseType[] = ['sentence', 'word'];
  // 'sentence' comes first, so it wins should both lists contain the active lesson.
  const ofActive = kinds.find((kind) => lessonsOf(pack, kind).some(({ courseId }) => courseId === activeCourseId));
  // A page limited to one kind ignores the learner's choice. Without either, an active lesson
  // found in `pack.courses` gives 'word', even where the library's default is 'sentence'.
  return [onlyKind ?? chosen ?? ofActive ?? library.courseType, setCourseType] as const;
}

function usePracticeHistory(packId: string, lessons: Lessons, courseType: CourseType) {
  const progress = useCourseStore((state) => state.progress);
  return useMemo(() => {
    // Finished lessons are counted with `isDone` on the lessons themselves, apart from the records
    // taken from `progress`.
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
