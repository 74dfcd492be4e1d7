import { formatDuration, formatDurationLong } from '@/app/values/formats';

export type LessonTitles = { courseBookTitle: string; courseUnitTitle: string; fallback: string };

/** The titles in the toolbar: book and unit, or a single text if one of them is unknown. */
export function titleParts({
  courseBookTitle,
  courseUnitTitle,
  fallback,
}: LessonTitles): { courseBookTitle: string; courseUnitTitle: string } | string {
  const [bookTitle, unitTitle] = [courseBookTitle.trim(), courseUnitTitle.trim()];
  if (bookTitle && unitTitle) return { courseBookTitle: bookTitle, courseUnitTitle: unitTitle };
  return bookTitle || unitTitle || fallback.trim() || '课程';
}

/** Seconds as "59:59" or "1:00:00". */
export const clockText = (seconds: number): string =>
  seconds >= 3600 ? formatDurationLong(seconds).replace(/^0/, '') : formatDuration(seconds);
