import { useEffect, useRef } from 'react';
import { awaitPractice, loadLearnSettings } from '@/app/settings/useLearnSettings';
import { courseApi, type CourseRow } from '@/data/content/courseApi';
import { whenIdle } from '@/platform/idle';
import type { StoredChoice } from '@/practice/modePicker/modes';
import { isSentenceCourse, resolveSentenceSplitCourseId } from '@/study/content/items';

/** Drawing a lesson keeps a cheap phone busy for 0.2 s, in which it answers no touch: not so soon after one. */
const CALM_MS = 500;

async function fetchText({ courseId }: CourseRow, { sentenceSplitMethod }: StoredChoice): Promise<boolean> {
  await loadLearnSettings();
  const courseMode = isSentenceCourse(courseId) ? 'sentenceMode' : 'wordMode';
  const file = resolveSentenceSplitCourseId({ courseId, courseMode, sentenceSplitMethod });
  return !(await courseApi.getCourse(file)).loadFailed;
}

const NOTHING = { choice: '', end: () => {} };

/**
 * While the learner looks at the mode picker, the lesson is drawn behind it as it would begin: the tap only shows it.
 * `prepare` draws it, and gives the way to drop it. Another choice or a closed picker leaves nothing behind.
 */
export function usePreparedLesson(lesson: CourseRow | null, prepare: (lesson: CourseRow) => () => void) {
  const work = useRef(NOTHING);
  useEffect(
    () => () => {
      work.current.end();
      work.current = NOTHING;
    },
    [lesson],
  );

  /** Hears of every touch, and of every change of the choice. */
  return function consider(practice: StoredChoice): void {
    if (!lesson) return;
    const choice = JSON.stringify(practice);
    if (work.current.choice === choice) return;
    work.current.end();
    work.current = NOTHING;
    if (practice.mode === 'walkman') return; // its player would already stand on the lock screen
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
