import type { JsonRecord } from '@/app/values/values';
import { whenHeard } from './studyPresence';
import { completeCourse, saveVisit, type StudyPlace, uploadAfterStudy } from './recorder';
import { createSession, secondsBefore, type Visit } from './records';
import { createVisit } from './visit';

/** The current state of a practice. */
type Standing = Pick<Visit, 'type' | 'answers' | 'totalCount' | 'index' | 'lastQuestionText'> &
  Partial<Pick<Visit, 'startedAt' | 'lessonTitle'>>;

type Setup = {
  /** Returns the course and its pack. A function, since their titles may be loaded after the practice has begun. */
  place(): StudyPlace;
  standing(): Standing;
  isWorthKeeping(studiedSeconds: number): boolean;
};

/** Saves a visit in the course's progress: regularly, when the course is finished, and when the learner leaves. */
export function createVisitRecord({ place, standing, isWorthKeeping }: Setup) {
  const visit = createVisit({ save: () => void save() });
  /** The course is finished, or the learner has left: nothing more is saved. */
  let isOver = false;
  /** Seconds that were studied in this visit before the learner started the course again. */
  let earlierSeconds = 0;
  let stopFollowing = () => {};

  const studiedSeconds = () => visit.seconds() - earlierSeconds;

  function session(at: Standing, isCourseCompleted: boolean): JsonRecord {
    const { coursePackId, courseId, courseTitle, coursePackName } = place();
    return createSession({
      coursePackId,
      courseId,
      lessonTitle: courseTitle,
      lessonLabel: coursePackName,
      startedAt: visit.startedAt,
      durationSeconds: visit.takeSeconds(),
      isCourseCompleted,
      now: Date.now(),
      ...at,
    });
  }

  /** Saves what was studied since the last time. */
  async function keep(at: Standing): Promise<void> {
    if (!isOver) await saveVisit(place(), at.type, studiedSeconds(), session(at, false));
  }

  async function save(): Promise<void> {
    if (isWorthKeeping(visit.seconds())) await keep(standing());
  }

  return {
    /** For the result: the seconds of this visit, and those of answers from earlier visits. */
    seconds: () => studiedSeconds() + secondsBefore(standing().answers, visit.startedAt),
    keep,
    setStudying(isStudying: boolean): void {
      visit.setStudying(isStudying);
      stopFollowing();
      stopFollowing = isStudying ? whenHeard(visit.catchUp) : () => {};
    },
    async complete(): Promise<void> {
      isOver = true;
      const at = standing();
      await completeCourse(place(), at.type, session(at, true));
    },
    /** Called when the learner starts the course again: the seconds studied so far no longer count. */
    reopen(): void {
      isOver = false;
      earlierSeconds = visit.seconds();
    },
    /** Saves what was studied, and starts the upload. */
    async leave(): Promise<void> {
      if (isOver) return; // the upload has started when the course was finished
      const saved = save();
      isOver = true;
      await saved;
      uploadAfterStudy();
    },
  };
}
