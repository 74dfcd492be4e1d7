export type LessonTitles = { book: string; unit: string; fallback: string };

/** With a book and a unit, the unit leads to the contents; otherwise one text stands alone. */
export function titleParts({ book, unit, fallback }: LessonTitles): { book: string; unit: string } | string {
  const [bookTitle, unitTitle] = [book.trim(), unit.trim()];
  if (bookTitle && unitTitle) return { book: bookTitle, unit: unitTitle };
  return bookTitle || unitTitle || fallback.trim() || '课程';
}

/** Minutes and seconds, and the hours once there is one. */
export function clockText(seconds: number): string {
  const whole = Math.max(0, Math.floor(seconds) || 0);
  const parts = [Math.floor(whole / 60) % 60, whole % 60];
  if (whole >= 3600) parts.unshift(Math.floor(whole / 3600));
  return parts.map((part) => String(part).padStart(2, '0')).join(':');
}
