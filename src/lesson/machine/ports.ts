/*
 * Builds the callbacks through which a lesson plays sounds, records answers, mistakes and learned
 * items, and loads earlier answers. The place and the lesson are passed as functions and read at
 * each call, so the ports follow later changes. Study time and standing go through one visit
 * record, which the ports, seconds and leave share. Records are mostly written without waiting, so
 * the lesson goes on while they are saved.
 */
import { showToast } from '@/app/components/notify';
import { isMarked, masteredNames } from '@/data/books/masteredRules';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import {
  type CompletedQuestions,
  findProgressIndex,
  normalizeProgressType,
  progressPlace,
} from '@/data/courses/progressRecords';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { createRefusal, hasIds, recordAnswer, recordLearned, recordMistake, resetProgress } from '@/study/recorder';
import { answersOfToday } from '@/study/records';
import { answersOfCurrentReview, REVIEW_BOOK_COURSE_PACK_ID } from '@/study/reviewAnswers';
import { createVisitRecord } from '@/study/visitRecord';
import { answersToChosenMistakes, beginNextRound } from '@/study/content/chosenMistakes';
import type { LessonPorts } from './createLesson';
import { type Item, markKeyOf } from '@/study/content/items';
import type { Lesson, LessonPlace } from '../engine/lesson';
import { useLessonPanels } from './lessonPanels';
import type { Mode } from '../engine/mode';
import type { DesiredSound } from '../engine/desiredSound';

export type LessonVoice = {
  say(sound: DesiredSound | null): void;
  prepare(items: readonly Item[]): void;
  playEffect(name: 'right' | 'error'): Promise<void>;
};

type Setup = {
  /** A function, because the course's title can be loaded after the lesson has begun. */
  place(): LessonPlace;
  voice: LessonVoice;
  lesson(): Lesson;
  onStudying(isStudying: boolean): void;
};

/**
 * True for a mode that plays by itself and whose progress is filed under another mode's type.
 * Recording and resetting are then skipped, so that listening neither adds to nor deletes the
 * answers of that other mode.
 */
const walkmanSharesAnswers = ({ id, playsByItself }: Mode, { courseId }: LessonPlace): boolean =>
  playsByItself && normalizeProgressType(id, courseId) !== id;

/**
 * An index past the last item gives an empty text instead of an error.
 */
function standingOf({ mode, answers, firstRates, items, index }: Lesson) {
  const lastQuestionText = String(items[index]?.english ?? '');
  return { type: mode.id, answers, firstRates, totalCount: items.length, index, lastQuestionText };
}

/**
 * Either time or an answer is enough, but only in the working stage: 0 seconds with one answer is
 * kept, 0 seconds with none is not.
 */
const isWorthKeeping = ({ stage, answers }: Lesson, seconds: number): boolean =>
  stage === 'working' && (seconds > 0 || Object.keys(answers).length > 0);

/** Connects a lesson to its sounds and to the learner's books and progress. */
export function createPorts({ place, voice, lesson, onStudying }: Setup) {
  const noticeMissingContent = createRefusal((text) => showToast(text, 'error'));

  const visit = createVisitRecord({
    place,
    currentState: () => standingOf(lesson()),
    isWorthKeeping: (seconds) => isWorthKeeping(lesson(), seconds),
  });

  // The settings play samples of their own, so the lesson's words wait until the settings are closed.
  const isHushed = () => useLessonPanels.getState().open === 'settings';
  // The one sound held back while the settings are open. Each later call replaces it, also with
  // null, so only the latest wish is played afterwards.
  let unsaid: DesiredSound | null = null;
  // While hushed, the voice gets null, which also stops what is playing at that moment.
  function say(sound: DesiredSound | null): void {
    unsaid = isHushed() ? sound : null;
    voice.say(unsaid ? null : sound);
  }
  // Runs at every change of the panels' state, not just when the settings close. Calling say
  // clears unsaid, so the held sound is played once.
  const stopWaiting = useLessonPanels.subscribe(() => {
    if (unsaid && !isHushed()) say(unsaid);
  });

  /** The saved answers of the current review of a book, without those of earlier reviews. */
  async function answersOfBook(stored: CompletedQuestions, { mode, items }: Lesson): Promise<CompletedQuestions> {
    const { courseId, coursePackId, isDaily } = place();
    const ofToday = answersOfToday(stored, Date.now());
    const isReview = coursePackId === REVIEW_BOOK_COURSE_PACK_ID;
    const ofBook = isReview ? answersOfCurrentReview(stored, courseId, Date.now()) : stored;
    // A daily review takes its answers from the chosen mistakes, a review of the review book from
    // its current round, and any other review uses the stored answers as they are.
    const answers = isDaily ? await answersToChosenMistakes(courseId, ofToday, items) : ofBook;
    // One item that is neither answered nor mastered means the review is still going on. With
    // three items, two answered and the third mastered, the code goes on to start afresh.
    if (items.some((item) => !(item.key in answers) && !ports.isMastered(item))) return answers;
    // Deletes answers of an earlier day, because the result would count them as today's.
    const isOfEarlierDay = Object.keys(stored).length > 0 && !Object.keys(ofToday).length;
    if (isOfEarlierDay && !isDaily) void resetProgress(place(), mode.id);
    // All items are answered, so the review starts again.
    if (isDaily) await beginNextRound(courseId);
    return {};
  }

  // Stays true once studying has begun, so leave can tell a used lesson from a preloaded one even
  // after a pause.
  let hasStudied = false;
  const ports: LessonPorts = {
    isMastered(item) {
      const names = masteredNames(useMasteredElementsStore.getState().masteredElements);
      return isMarked(names, item, markKeyOf(item, lesson().place));
    },
    record({ mode }, { item, record }) {
      const where = place();
      if (!walkmanSharesAnswers(mode, where)) void recordAnswer(where, mode.id, item.key, record);
    },
    // The question is the one from the moment of the mistake, so its number stays right although
    // the record is finished later. Only the first mistake sets the number; a refused record shows
    // a notice instead.
    mistake({ question }, { item, isFirst }) {
      void recordMistake(place(), item).then((isTaken) => {
        if (!isTaken) noticeMissingContent('错题本');
        else if (isFirst) useLessonPanels.setState({ mistakenQuestion: question.number }); // the lesson can be further on
      });
    },
    learned(_, item) {
      if (hasIds(place()))
        void recordLearned(place(), item).then((isTaken) => isTaken || noticeMissingContent('复习本'));
    },
    effectSound: voice.playEffect,
    say,
    prepare: voice.prepare,
    setStudying(isStudying) {
      hasStudied ||= isStudying;
      visit.setStudying(isStudying);
      onStudying(isStudying);
    },
    // Answers loaded from earlier visits don't count as work in this mode: with startedAt 1000, an
    // answer with s 900 is ignored and one with 1200 counts. The standing is taken from the state
    // passed in, because the lesson itself may have moved to the next mode.
    leaveMode(before) {
      const hasAnswered =
        Object.keys(before.firstRates).length > 0 ||
        Object.values(before.answers).some(({ s }) => s >= before.startedAt);
      if (hasAnswered) void visit.keep(standingOf(before));
    },
    complete: visit.complete,
    // The visit restarts in any case, even when the saved answers belong to another mode and are
    // left alone.
    resetProgress({ mode }) {
      visit.restart();
      if (!walkmanSharesAnswers(mode, place())) void resetProgress(place(), mode.id);
    },
    async loadAnswers(opened) {
      // Mastered words are left out, so their list has to be loaded first.
      await useMasteredElementsStore.getState().loadFromStorage();
      const { coursePackId, courseId, isReview } = place();
      const { loadProgressFromLocal } = useCourseStore.getState();
      const found = progressPlace(coursePackId, courseId, opened.mode.id);
      // Without a place for progress, or when loading fails, the lesson starts with no answers
      // instead of stopping.
      if (!found) return {};
      try {
        const progress = await loadProgressFromLocal();
        // If no record matches, the lookup gives undefined and the answers are empty.
        const stored = progress[findProgressIndex(progress, found)]?.completedQuestions ?? {};
        return isReview ? await answersOfBook(stored, opened) : stored;
      } catch (error) {
        console.error('Lesson 页面初始化课程进度失败:', error);
        return {};
      }
    },
  };

  return {
    ports,
    seconds: visit.seconds,
    /** Saves the study time and progress, unless the lesson was only preloaded. */
    async leave(): Promise<void> {
      // The subscription ends first, even for a preloaded lesson, or it would outlive the lesson
      // and could still speak. Studying is then switched off before the visit is saved.
      stopWaiting();
      if (!hasStudied) return;
      ports.setStudying(false);
      await visit.leave();
    },
  };
}
