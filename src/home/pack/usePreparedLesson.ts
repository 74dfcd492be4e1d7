import { useEffect, useRef } from 'react';
import { awaitPractice, loadLearnSettings } from '@/app/settings/useLearnSettings';
import { courseApi, type CourseRow } from '@/data/content/courseApi';
import { whenIdle } from '@/platform/idle';
import type { StoredChoice } from '@/practice/modePicker/modes';
import { isSentenceCourse, resolveSentenceSplitCourseId } from '@/study/content/items';

/** Rendering waits this long after the last tap, since it blocks slow phones for 0.2 s. */
const CALM_MS = 500;

async function fetchText({ courseId }: CourseRow, { sentenceSplitMethod }: StoredChoice): Promise<boolean> {
  await loadLearnSettings();
  const courseMode = isSentenceCourse(courseId) ? 'sentenceMode' : 'wordMode';
  const file = resolveSentenceSplitCourseId({ courseId, courseMode, sentenceSplitMethod });
  return !(await courseApi.getCourse(file)).loadFailed;
}

const NOTHING = { choice: '', end: () => {} };

/** Renders a lesson hidden while the learner chooses how to practise, so that it opens at once. */
export function usePreparedLesson(lesson: CourseRow | null, prepare: (lesson: CourseRow) => () => void) {
  const work = useRef(NOTHING);
  useEffect(
    () => () => {
      work.current.end();
      work.current = NOTHING;
    },
    [lesson],
  );

  /** Prepares the lesson anew when the learner chooses another way to practise. */
  return function consider(practice: StoredChoice): void {
    if (!lesson) return;
    const choice = JSON.stringify(practice);
    if (work.current.choice === choice) return;
    work.current.end();
    work.current = NOTHING;
    if (practice.mode === 'walkman') return; // its player would appear on the lock screen
    const text = fetchText(lesson, practice);
    const timer = setTimeout(async () => {
      if (!(await text)) return;
      whenIdle(() => {
        if (work.current !== mine) return;
        awaitPractice(practice);
        const drop = prepare(lesson);
        work.current = {
          choice,
          end() {
            drop();
            awaitPractice({});
          },
        };
      });
    }, CALM_MS);
    const mine = { choice: '', end: () => clearTimeout(timer) };
    work.current = mine;
  };
}
