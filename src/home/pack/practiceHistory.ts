/*
 * `recordsOf` comes first: it narrows the progress to one pack and the lessons shown. Its result
 * feeds both `recentPracticeOf`, which lists the sessions, and `studyStatsOf`, which adds them up;
 * neither checks the pack again. Nothing here changes its input.
 */
import type { CompletedQuestions, ProgressItem, ProgressSession } from '@/data/courses/progressRecords';
import { isMistake } from '@/data/courses/practiceTypes';
import { type Lessons, lessonTitle } from './lessons';

// A pack's practice sessions and statistics, from the learner's progress records.

type Records = readonly ProgressItem[];

export const recordsOf = (progress: Records, packId: string, lessons: Lessons): Records => {
  const shown = new Set(lessons.map(({ courseId }) => courseId));
  return progress.filter(({ coursePackId, courseId }) => coursePackId === packId && shown.has(courseId));
};

export type PracticeItem = Pick<
  ProgressSession,
  | 'id'
  | 'courseId'
  | 'type'
  | 'lessonTitle'
  | 'endedAt'
  | 'durationSeconds'
  | 'completedCount'
  | 'totalCount'
  | 'progressPercent'
  | 'mistakeCount'
>;

export function recentPracticeOf(records: Records, lessons: Lessons, isWordPractice: boolean): PracticeItem[] {
  // Untitled lessons are named by their index, so `lessons` has to be the whole list in its order,
  // not one page or a filtered part.
  const titles = new Map(lessons.map((lesson, index) => [lesson.courseId, lessonTitle(lesson, index)]));

  const itemOf = ({ courseId, completionCount }: ProgressItem, session: ProgressSession): PracticeItem => {
    const { totalCount } = session;
    // One completion of the lesson makes all its sessions whole, including those broken off.
    // Without a total there is nothing to fill up, so the stored numbers stay.
    const isWhole = totalCount > 0 && (session.isCourseCompleted || completionCount > 0);
    // Some stored sessions have the lesson's id as `lessonTitle`.
    const isTitled = !['', courseId, `单词课程 ${courseId}`].includes(session.lessonTitle);
    return {
      ...session,
      courseId,
      type: isWordPractice ? 'word' : session.type,
      lessonTitle: isTitled ? session.lessonTitle : (titles.get(courseId) ?? courseId),
      completedCount: isWhole ? totalCount : session.completedCount,
      progressPercent: isWhole ? 100 : session.progressPercent,
    };
  };
  // `flatMap` makes a new array, so sorting in place leaves the records as they are.
  return records
    .flatMap((record) => record.sessions.map((session) => itemOf(record, session)))
    .sort((one, other) => Date.parse(other.endedAt) - Date.parse(one.endedAt));
}

export type StudyStats = {
  practiceCount: number;
  completedUnitCount: number;
  mistakeCount: number;
  durationSeconds: number;
};

const sum = (numbers: readonly number[]): number => numbers.reduce((total, number) => total + number, 0);

/**
 * `|| []` drops passed answers and also mistakes whose key is blank after trimming.
 */
const getQuestionRecordMistakeKeys = (questions: CompletedQuestions, type: ProgressItem['type']): string[] =>
  Object.entries(questions).flatMap(([key, { accuracyRate }]) => (isMistake(type, accuracyRate) && key.trim()) || []);

/**
 * A missing, unreadable or negative time counts as 0, so it can't spoil or lower the sum.
 */
const getCompletedQuestionDuration = (questions: CompletedQuestions): number =>
  sum(Object.values(questions).map(({ time }) => Math.max(0, Number(time) || 0)));

/**
 * The lesson's id keeps q1 of two lessons apart. The type is left out, so q1 missed in copying and
 * in speaking counts once.
 */
const mistakeKeysOf = ({ courseId, type, sessions, completedQuestions }: ProgressItem): string[] =>
  sessions
    .flatMap(({ mistakeQuestionKeys }) => mistakeQuestionKeys)
    .concat(getQuestionRecordMistakeKeys(completedQuestions, type))
    .map((key) => `${courseId}:${key}`);

/** Sessions and answers both store the study time, so only the larger sum counts. */
const secondsOf = ({ sessions, completedQuestions }: ProgressItem): number =>
  Math.max(
    sum(sessions.map(({ durationSeconds }) => durationSeconds)),
    getCompletedQuestionDuration(completedQuestions),
  );

export function studyStatsOf(records: Records, completedUnitCount: number): StudyStats {
  const sessions = records.flatMap((record) => record.sessions);
  // A session with keys is counted through them; adding its `mistakeCount` as well would count the
  // same mistakes twice.
  const unnamedMistakes = sessions.map(({ mistakeQuestionKeys, mistakeCount }) =>
    mistakeQuestionKeys.length ? 0 : mistakeCount,
  );
  return {
    practiceCount: sessions.length,
    completedUnitCount,
    // A Set, because the same mistake can be stored with a session and with an answer.
    mistakeCount: new Set(records.flatMap(mistakeKeysOf)).size + sum(unnamedMistakes),
    durationSeconds: Math.round(sum(records.map(secondsOf))),
  };
}
