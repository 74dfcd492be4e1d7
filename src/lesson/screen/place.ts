import { firstNonEmpty, toText } from '@/app/values/values';
import type { CoursePack } from '@/data/content/courseApi';
import { isSentenceCourse } from '@/study/content/items';
import type { LessonPlace } from '@/lesson/engine/lesson';
import type { LessonRouteParams } from '@/lesson/machine/lessonHost';
import { findCourseRow, packNameOf, resolveCourseTitle } from '@/study/courseRows';
import { isBookSource } from '@/study/leaveStudy';

/** A lesson opened by the "next lesson" button has only ids, so its titles come from the course pack. */
export function lessonPlace(params: LessonRouteParams, packAtHand: CoursePack | null): LessonPlace {
  const { courseId, coursePackName, coursePackTitle, courseTitle, courseContent, mode, source } = params;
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
    isDaily: source === 'mistake-book',
  };
}
