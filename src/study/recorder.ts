/*
 * Turns a practised item or a finished visit into calls on the stores for mistakes, reviews,
 * courses and study time. Answers and learned items wait for an idle moment, while mistakes and
 * visits are saved at once. Ending or resetting a course first lets the waiting answers through.
 * The end of a course then starts an upload, and its outcome goes to `tellWhereKept`.
 */
import { messageOf } from '@/app/requests/errorWording';
import { type JsonRecord, toText } from '@/app/values/values';
import { isIncompleteLearningItem } from '@/data/content/learningContent';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { useReviewBooksStore } from '@/data/books/useReviewBooksStore';
import type { ProgressType } from '@/data/courses/progressRecords';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { UserDataSyncService } from '@/data/sync/UserDataSyncService';
import { useLearningStore } from '@/data/time/useLearningStore';
import { whenIdle } from '@/platform/idle';
import type { QuestionRecord } from './records';
import { tellWhereKept } from './tellWhereKept';

// Saves the results of a practice in the learner's books and progress. Errors are logged, never thrown.

export type StudyPlace = {
  coursePackId: string;
  courseId: string;
  courseTitle: string;
  coursePackName: string;
  /**
   * `recordMistake` stores this as `courseName`, not only as `courseContent`.
   */
  courseContent: string;
};

/**
 * An empty id counts as missing. Without both ids, `recordAnswer`, `saveVisit` and
 * `completeCourse` leave the course store alone.
 */
export const hasIds = ({ coursePackId, courseId }: StudyPlace): boolean => Boolean(coursePackId && courseId);

/**
 * Some fields hold the same text under two names: `recordMistake` passes `english` on as `word`,
 * and `chinese` as `translation`.
 */
type ItemField =
  | ('id' | 'originalId' | 'wid' | 'type' | 'english' | 'word' | 'chinese' | 'translation' | 'example')
  | ('soundmark' | 'phonetic' | 'us' | 'uk')
  | ('bookName' | 'courseId' | 'courseName' | 'courseTitle' | 'courseContent' | 'coursePackName');

/** The learner's books read only these fields. */
export type StudiedItem = Partial<Record<ItemField, unknown>>;

async function guarded<Result>(failure: string, work: () => Promise<Result>): Promise<Result | undefined> {
  try {
    // The `await` is needed here: without it, a rejected promise would leave the function before
    // `catch` could see it.
    return await work();
  } catch (error) {
    console.error(failure, messageOf(error));
    return undefined;
  }
}

/**
 * Settles with the work itself and not with the idle callback, so a caller that awaits it waits
 * for the save too.
 */
const guardedWhenIdle = <Result>(failure: string, work: () => Promise<Result>): Promise<Result | undefined> =>
  new Promise((resolve) => whenIdle(() => resolve(guarded(failure, work))));

/** An answer saved after the course's end would count for its next round. */
const allAnswersSaved = (): Promise<void> => new Promise((resolve) => whenIdle(resolve));

export async function recordAnswer(
  place: StudyPlace,
  type: ProgressType,
  key: string,
  record: QuestionRecord,
): Promise<void> {
  if (!hasIds(place) || !key) return;
  const { updateCompletedQuestions } = useCourseStore.getState();
  // Passes only the new answer, under its key. The promise resolves even if the save fails, so a
  // caller can't tell from it whether the answer was stored.
  await guardedWhenIdle('保存答题记录失败:', () =>
    updateCompletedQuestions(place.coursePackId, place.courseId, { [key]: record }, type),
  );
}

/** Tells the learner why an item wasn't added to a book, but only once for each book. */
export function createRefusal(tell: (text: string) => void): (book: string) => void {
  // Lives as long as the returned function, so a new call of `createRefusal` can tell about the
  // same book again.
  const told = new Set<string>();
  return (book) => {
    if (!told.has(book)) tell(`当前内容缺少英文或中文释义，未加入${book}`);
    told.add(book);
  };
}

/** Resolves to false if English or Chinese is missing. */
export async function recordMistake(place: StudyPlace, item: StudiedItem): Promise<boolean> {
  const { wid, english, chinese, soundmark, us, uk, type } = item;
  // A `wid` of 0 is a valid id. Only undefined and null make both ids fall back to the English
  // text, so "pen" without a `wid` gets the id "pen".
  const hasWordId = wid !== undefined && wid !== null;
  const mistake: StudiedItem = {
    id: hasWordId ? wid : english,
    originalId: hasWordId ? wid : english,
    ...(hasWordId && wid !== '' && { wid }),
    type,
    word: toText(english),
    phonetic: soundmark || us || uk || '',
    us,
    uk,
    translation: chinese,
    example: '',
    courseId: place.courseId,
    bookName: place.coursePackName,
    courseName: place.courseContent,
    courseTitle: place.courseTitle,
    coursePackName: place.coursePackName,
  };
  // A failed save gives undefined, which becomes true, so that it isn't taken for a refusal. A
  // false from `addMistake` passes through, as `??` replaces only null and undefined.
  return (await guarded('添加错题失败:', () => useMistakeBooksStore.getState().addMistake(mistake))) ?? true;
}

/** Resolves to false if English or Chinese is missing. */
export async function recordLearned(place: StudyPlace, item: StudiedItem): Promise<boolean> {
  // An item without English isn't saved, but gives true, so the caller sees no refusal.
  if (!item.english) return true;
  if (isIncompleteLearningItem(item)) return false;
  const { english, chinese, type, soundmark, us, uk, wid, id } = item;
  const { coursePackName, coursePackId, courseId, courseTitle, courseContent } = place;
  const learned: StudiedItem = {
    english,
    chinese,
    type,
    soundmark,
    us,
    uk,
    wid,
    id,
    bookName: coursePackName || coursePackId,
    courseContent,
  };
  // Titles fall back to ids here, so a course without a title is filed under its `courseId`. A
  // failure is only logged, and the result is still true.
  await guardedWhenIdle('添加复习记录失败:', () =>
    useReviewBooksStore
      .getState()
      .addLearningRecords(learned.bookName, courseId, courseTitle || courseId, courseContent, [learned]),
  );
  return true;
}

/** Starts or stops the clock for the day's study time. */
export function setLearning(isLearning: boolean): void {
  const { startLearning, pauseLearning, saveTodayLearningTime } = useLearningStore.getState();
  if (isLearning) return void startLearning();
  // The clock stops before the save begins. The save isn't awaited, so the caller goes on at once.
  pauseLearning();
  void guarded('保存学习时长失败:', saveTodayLearningTime);
}

export async function saveVisit(
  place: StudyPlace,
  type: ProgressType,
  seconds: number,
  session: JsonRecord,
): Promise<void> {
  if (!hasIds(place)) return;
  await guarded('保存学习时长失败:', () =>
    useCourseStore.getState().setProgressLearnDuration(place.coursePackId, place.courseId, seconds, type, session),
  );
}

export async function completeCourse(place: StudyPlace, type: ProgressType, session: JsonRecord): Promise<void> {
  // Returns before the upload as well, so nothing is sent for a practice without ids.
  if (!hasIds(place)) {
    console.warn('⚠️ coursePackId 或 courseId 为空，无法保存进度', place.coursePackId, place.courseId);
    return;
  }
  // Must come before the course is marked. It queues one more idle callback behind those of the
  // answers, so it relies on `whenIdle` running them in order.
  await allAnswersSaved();
  // Doesn't reject, so the upload below starts even if the course couldn't be marked.
  await guarded('保存完成记录失败:', () =>
    useCourseStore
      .getState()
      .markCourseCompleted(place.coursePackId, place.courseId, undefined, undefined, type, session),
  );
  uploadAfterStudy();
}

export async function resetProgress(place: StudyPlace, type: ProgressType): Promise<void> {
  // An answer that still waits for an idle moment would otherwise be written after the reset and
  // show up in the emptied course.
  await allAnswersSaved();
  await guarded('重置课程进度失败:', () =>
    useCourseStore.getState().resetCourseProgress(place.coursePackId, place.courseId, type),
  );
}

export function uploadAfterStudy(): void {
  // `tellWhereKept` clears its warning timer only after the upload settles. `guarded` turns a
  // rejection into undefined, so that step is reached after a failed upload too.
  void tellWhereKept(guarded('学习数据上传失败:', () => UserDataSyncService.syncUpAfterLesson()));
}
