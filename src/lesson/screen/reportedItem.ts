import { firstNonEmpty, toText } from '@/app/values/values';
import type { ReportedItem } from '@/lesson/chrome/dialogs/ContentErrorDialog';
import { currentItem } from '@/lesson/engine/answering';
import type { Lesson } from '@/lesson/engine/lesson';
import type { LessonHost } from '@/lesson/machine/lessonHost';

/** The item that a report of wrong content is about; null if it has no text. */
export function reportedItem(lesson: Lesson, { titles, place }: LessonHost): ReportedItem | null {
  const item = currentItem(lesson);
  const word = firstNonEmpty(item?.english, item?.parentSentence?.english);
  const definition = firstNonEmpty(item?.chinese, item?.translation, item?.parentSentence?.chinese);
  if (!word && !definition) return null;
  const wid = toText(item?.wid); // a text in learners' books
  return {
    bookId: place.coursePackId,
    unitTitle: firstNonEmpty(titles.courseUnitTitle, place.courseTitle, titles.fallback),
    wid: /^\d+$/.test(wid) ? Number(wid) : '',
    word,
    definition,
  };
}
