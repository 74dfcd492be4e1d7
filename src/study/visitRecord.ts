import type { JsonRecord } from '@/app/values/values';
import { whenHeard } from './studyPresence';
import { completeCourse, saveVisit, type StudyPlace, uploadAfterStudy } from './recorder';
import { createSession, secondsBefore, type Visit } from './records';
import { createVisit } from './visit';

/** How a practice stands at the moment. */
type Standing = Pick<Visit, 'type' | 'answers' | 'totalCount' | 'index' | 'lastQuestionText'> &
  Partial<Pick<Visit, 'startedAt' | 'lessonTitle'>>;

type Setup = {
  /** Its titles may come after the practice has begun. */
  place(): StudyPlace;
  standing(): Standing;
  /** Whether there is anything to keep, after so many studied seconds. */
  isWorthKeeping(seconds: number): boolean;
};

/** Keeps a visit in the course's progress: while it goes on, when the course is done, and when the learner goes. */
export function createVisitRecord({ place, standing, isWorthKeeping }: Setup) {
  const visit = createVisit({ save: () => void save() });
  /** The course is done, or the learner has gone: nothing more is written. */
  let isOver = false;
  /** What earlier passes of the course have taken of this visit. */
  let earlierSeconds = 0;
  let stopFollowing = () => {};

  /** Of this pass in this visit, whichever way the learner has practised. */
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

  /** Writes what was studied since the last time. */
  async function keep(at: Standing): Promise<void> {
    if (!isOver) await saveVisit(place(), at.type, studiedSeconds(), session(at, false));
  }

  async function save(): Promise<void> {
    if (isWorthKeeping(visit.seconds())) await keep(standing());
  }

  return {
    /** For the result: of this visit, and of the answers that earlier ones have left. */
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
    /** The course begins anew. */
    reopen(): void {
      isOver = false;
      earlierSeconds = visit.seconds();
    },
    /** What was studied is kept, and on its way to the cloud. */
    async leave(): Promise<void> {
      if (isOver) return; // a finished course is on its way already
      const saved = save();
      isOver = true;
      await saved;
      uploadAfterStudy();
    },
  };
}
