import type { JsonRecord } from '@/app/values/values';
import { whenHeard } from './studyPresence';
import type { ProgressType } from '@/data/courses/progressRecords';
import { completeCourse, saveVisit, secondsOfPass, type StudyPlace, uploadAfterStudy } from './recorder';
import { createSession, type Visit } from './records';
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

  /** What earlier visits have studied of the present pass, for each way to practise. */
  const before = new Map<ProgressType, number>();
  let isAnew = false;

  /** The present pass, with all of its visits, whichever way the learner has practised in this one. */
  function studiedSeconds(type: ProgressType): number {
    if (!before.has(type)) before.set(type, secondsOfPass(place(), type));
    return (isAnew ? 0 : before.get(type)!) + visit.seconds() - earlierSeconds;
  }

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
    if (!isOver) await saveVisit(place(), at.type, studiedSeconds(at.type), session(at, false));
  }

  async function save(): Promise<void> {
    if (isWorthKeeping(visit.seconds())) await keep(standing());
  }

  return {
    /** For the result: of the present pass. */
    seconds: () => studiedSeconds(standing().type),
    keep,
    setStudying(isStudying: boolean): void {
      visit.setStudying(isStudying);
      stopFollowing();
      stopFollowing = isStudying ? whenHeard(visit.catchUp) : () => {};
    },
    async complete(): Promise<void> {
      isOver = true;
      const at = standing();
      studiedSeconds(at.type); // the finished pass leaves the progress now, and its result still asks
      await completeCourse(place(), at.type, session(at, true));
    },
    /** The course begins anew. */
    reopen(): void {
      isOver = false;
      earlierSeconds = visit.seconds();
      isAnew = true;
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
