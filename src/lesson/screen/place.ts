import type { RouteParams } from '@/app/navigation';
import { firstNonEmpty, toText } from '@/app/values/values';
import type { CoursePack } from '@/data/content/courseApi';
import { isSentenceCourse } from '@/study/content/items';
import type { LessonPlace } from '@/lesson/engine/lesson';
import { findCourseRow, packNameOf, resolveCourseTitle } from '@/study/courseRows';
import { isBookSource } from '@/study/leaveStudy';

/** A lesson opened by the "next lesson" button has only ids, so its titles come from the course pack. */
export function lessonPlace(params: NonNullable<RouteParams<'Lesson'>>, packAtHand: CoursePack | null): LessonPlace {
  const { courseId, coursePackName, coursePackTitle, courseTitle, courseContent, mode, source, reviewData } = params;
  const coursePackId = toText(params.coursePackId);
  const pack = toText(packAtHand?.id) === coursePackId ? packAtHand : null;
  return {
    courseId,
    coursePackId,
    courseMode: mode ?? (isSentenceCourse(courseId) ? 'sentenceMode' : 'wordMode'),
    courseTitle: firstNonEmpty(courseTitle, resolveCourseTitle(findCourseRow(pack, courseId))),
    coursePackName: firstNonEmpty(packNameOf(pack), coursePackName, coursePackTitle),
    courseContent: toText(courseContent),
    isReview: isBookSource(source),
    // `reviewData` holds the mistakes that the learner has just chosen in the mistake book.
    isSelection: source === 'mistake-book' && Boolean(reviewData),
    isDaily: source === 'mistake-book',
  };
}
