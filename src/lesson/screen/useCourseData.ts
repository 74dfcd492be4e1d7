/*
 * Gets the entries of a lesson from a course file or from one of the learner's books, builds items
 * from them and sends these to the lesson's machine. A setting that leads to another file loads
 * again; the others, and the mode, only build the items anew from the entries at hand. Changes to
 * the skipped words wait for the next question. When a load fails, earlier entries stay, and the
 * course is asked for again at later questions, or repeatedly if there is nothing to practise.
 */
import { useCallback, useEffect, useEffectEvent, useMemo, useState } from 'react';
import type { RouteParams } from '@/app/navigation';
import { isUnanswered, useAskUntilAnswered } from '@/app/screen/useAskUntilAnswered';
import { lessonPractice, useLearnSettings } from '@/app/settings/useLearnSettings';
import type { JsonRecord } from '@/app/values/values';
import { booksByShanghaiDay } from '@/data/books/reviewRules';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { useReviewBooksStore } from '@/data/books/useReviewBooksStore';
import { courseApi } from '@/data/content/courseApi';
import type { LessonMachine } from '@/lesson/machine/createLesson';
import { keepChosenMistakes, readChosenMistakes } from '@/study/content/chosenMistakes';
import {
  buildItems,
  type Item,
  otherSplitCourseIds,
  preparedItems,
  resolveSentenceSplitCourseId,
  sanitizeCourseContentItems,
} from '@/study/content/items';
import type { LessonPlace } from '@/lesson/engine/lesson';
import type { Mode } from '@/lesson/engine/mode';
import { reviewItemsOf } from '@/study/content/reviewItems';
import { isExcludedBySkipRules, pickSkipOptions } from '@/lesson/engine/skipRules';
import { isBookSource } from '@/study/leaveStudy';
import { useStore } from 'zustand';

type Params = NonNullable<RouteParams<'Lesson'>>;

const BOOK_STORES = {
  'mistake-book': useMistakeBooksStore,
  'favorite-book': useFavoriteBooksStore,
  'review-book': useReviewBooksStore,
};

/** Loads the entries of one of the learner's books, such as the mistake book. */
async function readBook({ source, courseId, reviewData }: Params): Promise<JsonRecord[]> {
  if (!isBookSource(source)) return [];
  // The book has to be loaded before the states are read below, since they are read only once. The
  // other two books are taken as they stand.
  await BOOK_STORES[source].getState().loadFromStorage();
  const { reviewBooks, reviewBooksToShow } = useReviewBooksStore.getState();
  const books = {
    ...useMistakeBooksStore.getState(),
    ...useFavoriteBooksStore.getState(),
    reviewBooks: booksByShanghaiDay(reviewBooks),
    reviewBooksToShow,
  };
  const isOverMistakes = source === 'mistake-book';
  // Mistakes that come with the route are kept under the course id, without waiting for it, so
  // that the lesson can find them when it is opened without them.
  if (isOverMistakes && reviewData?.length) void keepChosenMistakes(courseId, reviewData);
  // Only missing `reviewData` makes it read the kept mistakes. An empty list counts as given and
  // is passed on as it is.
  const chosen = isOverMistakes && !reviewData ? (await readChosenMistakes(courseId)).items : reviewData;
  return [...reviewItemsOf(source, courseId, chosen, books)];
}

/**
 * `isFailed` can be true while the lesson still has items from an earlier load. `isLoading` is
 * true at first and after `retry`, but not while another file loads because of a setting.
 */
export type ContentState = {
  isFailed: boolean;
  failure: unknown;
  isLoading: boolean;
  retry(): void;
};

/** Whether sentences are practised as a whole instead of in parts, because of the mode or the learner's settings. */
export const asksWholeSentences = (
  mode: Mode,
  { fullSentenceOnly, sentenceDifficulty }: { fullSentenceOnly: boolean; sentenceDifficulty: string },
): boolean => mode.needsWholeSentences || fullSentenceOnly || sentenceDifficulty === 'hard';

/** Which words needn't be typed. A change waits for the next question, since the current one can be half typed. */
export function useSkips(machine: LessonMachine): string {
  // As text, equal options are equal values. A new object from the selector would look like a
  // change each time.
  const chosen = useLearnSettings(({ bookSettings }) => JSON.stringify(pickSkipOptions(bookSettings)));
  const [skips, setSkips] = useState(chosen);
  useEffect(() => {
    if (chosen === skips) return;
    // Remembers the question that was asked when the choice changed. If the learner changes it
    // back before the next question, the subscription ends and nothing is taken over.
    const { number } = machine.getState().question;
    return machine.subscribe(({ question }) => question.number !== number && setSkips(chosen));
  }, [machine, chosen, skips]);
  return skips;
}

/**
 * `getCourse` can report a failure in its result without rejecting. This turns it into a
 * rejection, so that the repeated asking below sees it.
 */
function orThrow(course: { failure: unknown }): void {
  if (course.failure) throw course.failure;
}

/** Loads the lesson's items, and builds them again when a setting changes them. */
export function useCourseData(machine: LessonMachine, place: LessonPlace, params: Params): ContentState {
  const mode = useStore(machine, (lesson) => lesson.mode);
  const { courseId, courseMode, isReview } = place;
  const sentenceSplitMethod = useLearnSettings((settings) => lessonPractice(settings).sentenceSplitMethod);
  const difficulty = useLearnSettings((settings) => lessonPractice(settings).sentenceDifficulty);
  const isWhole = useLearnSettings((settings) => asksWholeSentences(mode, lessonPractice(settings)));
  const skips = useSkips(machine);
  const content = { courseId, courseMode, sentenceSplitMethod };
  // The load below depends on this name and not on the settings themselves, so settings that lead
  // to the same file don't load it twice.
  const file = resolveSentenceSplitCourseId(content);
  const loadCourse = () => courseApi.getCourse(file, otherSplitCourseIds(content));

  // Null means that no load has ended yet, and then nothing is sent to the machine. An empty list
  // is a result.
  const [entries, setEntries] = useState<readonly JsonRecord[] | null>(null);
  const [attempt, setAttempt] = useState(0);
  const [isFailed, setIsFailed] = useState(false);
  const [failure, setFailure] = useState<unknown>(null);
  const [isLoading, setIsLoading] = useState(true);

  useEffect(() => {
    // Each run of the effect has its own flag. A slow answer for the earlier file can't replace
    // the entries of the later one, nor arrive after the page is closed.
    let isOvertaken = false;
    const take = (loaded: readonly JsonRecord[], hasFailed: boolean, error: unknown = null) => {
      if (isOvertaken) return;
      // If loading fails after a setting was changed, the lesson keeps its items.
      setEntries((before) => (hasFailed && before?.length ? before : loaded));
      setIsFailed(hasFailed);
      setFailure(error);
      setIsLoading(false);
    };
    const loading = isReview
      ? readBook(params).then((items) => take(items, false))
      : loadCourse().then(({ statements, loadFailed, failure: error }) =>
          take(sanitizeCourseContentItems(statements), loadFailed, error),
        );
    // Reached when a book can't be read, or when the course request rejects. The empty list is
    // used only if there were no entries before.
    loading.catch((error) => {
      console.error('❌ 加载课程内容失败:', error);
      take([], true, error);
    });
    return () => {
      isOvertaken = true;
    };
    // `params` isn't a dependency: it doesn't change while a lesson is open.
    // eslint-disable-next-line react/exhaustive-deps
  }, [file, isReview, attempt]);

  const items = useMemo((): readonly Item[] | null => {
    if (!entries) return null;
    // Entries from a book are neither split into parts nor filtered by the skip rules.
    if (isReview) return preparedItems(entries, courseId);
    const sentences = { mode: isWhole ? 'whole' : 'progressive', difficulty };
    const built = buildItems({ entries, courseId, courseMode, sentences });
    const settings = JSON.parse(skips);
    // Words are left out only where they are typed from memory; other modes, such as those without
    // typing, keep them.
    return mode.typing?.isFromMemory ? built.filter((item) => !isExcludedBySkipRules(item, settings)) : built;
  }, [entries, isReview, courseId, courseMode, isWhole, difficulty, skips, mode]);

  useEffect(() => {
    if (items) machine.send({ type: 'itemsArrived', items });
  }, [machine, items]);

  // The file can be the same as before, so the count is what makes the effect load again.
  const retry = useCallback(() => {
    setIsLoading(true);
    setAttempt((count) => count + 1);
  }, []);
  // After a failure, tries again to load the course at each new question.
  const askAgain = useEffectEvent(loadCourse);
  // Works in two steps, so that the items don't change under a half typed answer: a trial load at
  // one question, and `retry` at the next one if it succeeded. Another file starts with a new
  // trial.
  useEffect(() => {
    if (!isFailed) return;
    let hasCome = false;
    return machine.subscribe(({ question }, before) => {
      if (question.number === before.question.number) return;
      if (hasCome) retry();
      else void askAgain().then(({ loadFailed }) => (hasCome ||= !loadFailed));
    });
  }, [machine, isFailed, file, retry]);
  // Only a lesson without entries asks on by itself; one that kept its entries waits for the next
  // question.
  const isWaiting = isFailed && !isLoading && !entries?.length && isUnanswered(failure);
  useAskUntilAnswered(isWaiting, () => loadCourse().then(orThrow), retry);
  return { isFailed, failure, isLoading, retry };
}
