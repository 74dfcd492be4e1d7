import type { JsonRecord } from '@/app/values/values';
import { onEachPlayedText } from './studyPresence';
import { completeCourse, saveVisit, type StudyPlace, uploadAfterStudy } from './recorder';
import { createSession, secondsStudiedBefore, type Visit } from './records';
import { createVisit } from './visit';

type PracticeState = Pick<Visit, 'type' | 'answers' | 'totalCount' | 'index' | 'lastQuestionText'> &
  Partial<Pick<Visit, 'startedAt' | 'lessonTitle' | 'firstRates'>>;

type Setup = {
  /** A function, since titles can be loaded after the practice has begun. */
  place(): StudyPlace;
  currentState(): PracticeState;
  isWorthKeeping(studiedSeconds: number): boolean;
};

/** Saves a visit to a lesson in the course's progress. */
export function createVisitRecord({ place, currentState, isWorthKeeping }: Setup) {
  const visit = createVisit({ save: () => void savePartialProgress() });
  /** The course is finished, or the learner has left: nothing more is saved. */
  let isOver = false;
  let secondsBeforeRestart = 0;
  let stopFollowing = () => {};

  const studiedSeconds = () => visit.seconds() - secondsBeforeRestart;

  function session(at: PracticeState, isCourseCompleted: boolean): JsonRecord {
    const { coursePackId, courseId, courseTitle, coursePackName } = place();
    return createSession({
      coursePackId,
      courseId,
      lessonTitle: courseTitle,
      lessonLabel: coursePackName,
      startedAt: visit.startedAt,
      durationSeconds: visit.consumeSessionDurationDelta(),
      isCourseCompleted,
      now: Date.now(),
      ...at,
    });
  }

  async function keep(at: PracticeState): Promise<void> {
    if (!isOver) await saveVisit(place(), at.type, studiedSeconds(), session(at, false));
  }

  async function savePartialProgress(): Promise<void> {
    if (isWorthKeeping(visit.seconds())) await keep(currentState());
  }

  return {
    /** Includes the time of answers from earlier visits. */
    seconds: () => studiedSeconds() + secondsStudiedBefore(currentState().answers, visit.startedAt),
    keep,
    setStudying(isStudying: boolean): void {
      visit.setStudying(isStudying);
      stopFollowing();
      stopFollowing = isStudying ? onEachPlayedText(visit.catchUp) : () => {};
    },
    async complete(): Promise<void> {
      isOver = true;
      const at = currentState();
      await completeCourse(place(), at.type, session(at, true));
    },
    restart(): void {
      isOver = false;
      secondsBeforeRestart = visit.seconds();
    },
    async leave(): Promise<void> {
      if (isOver) return; // the upload has started when the course was finished
      const saved = savePartialProgress();
      isOver = true;
      await saved;
      uploadAfterStudy();
    },
  };
}
