/*
 * Runs a lesson of words from loading to its record. Loaded words are sent to the step machine,
 * whose state gives the current word and, from it, the question. The machine's effects come back
 * here as a sound or as the completion, which saves the session and then returns to the library. A
 * visit measures the time on the page and is read only when that record is made.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import type { RouteProps } from '@/app/navigation';
import { useAppState } from '@/app/screen/useAppState';
import { firstText, toText } from '@/app/values/values';
import { getLearnReturnContext } from '@/data/courses/learnReturnContext';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { useWordLearnCourseData } from '@/lesson/engine/useWordLearnCourseData';
import { playSound } from '@/sound/effects';
import { createVisit } from '@/study/visit';
import { startTeaching, stepTeaching, type TeachingEffect, type TeachingEvent } from './teaching';
import { prepareTranslateQuestion } from './translateQuestion';
import { useStepMachine } from './useStepMachine';

type Props = RouteProps<'MobileWordLibraryLearn'>;

const RIGHT_SOUND_GAIN = 2;

/** Back to the word book that the lesson belongs to. */
async function returnToLibrary({ navigation, route }: Props): Promise<void> {
  const context = await getLearnReturnContext().catch(() => null);
  // The stored return context comes first; if it is missing or can't be read, the route's pack is
  // used, and without either the general library opens.
  const packId = context?.packId || toText(route.params.coursePackId);
  const params = packId ? { screen: 'WordLibraryDetail', params: { packId } } : { screen: 'WordLibrary' };
  // Resetting the history keeps the back button from leading into the lesson that was left.
  navigation.reset({ index: 0, routes: [{ name: 'Main', params: params as never }] });
}

/** Time counts while the learner looks at the page. */
function useStudyVisit() {
  const [visit] = useState(() => createVisit({ save: () => {} })); // recorded once, at the end
  const isFocused = useIsFocused();
  const { isActive } = useAppState();
  useEffect(() => {
    visit.setStudying(isFocused && isActive);
    // Runs before each change of focus or app state and on unmounting, so time stops counting when
    // the page is left.
    return () => visit.setStudying(false);
  }, [visit, isFocused, isActive]);
  return visit;
}

type Visit = ReturnType<typeof useStudyVisit>;

/** The lesson is one more time complete. */
async function recordCompletion(params: Props['route']['params'], visit: Visit, totalCount: number): Promise<void> {
  const { courseId, courseTitle, courseName, coursePackTitle, coursePackName } = params;
  const coursePackId = toText(params.coursePackId);
  // A lesson without both ids isn't recorded, but the learner still returns to the library.
  if (!coursePackId || !courseId) return;
  const now = Date.now();
  // The record counts every word as completed and correct, and lasts at least one second.
  const session = {
    id: `${now}-mobile-word-${courseId}`,
    type: 'word',
    startedAt: new Date(visit.startedAt).toISOString(),
    endedAt: new Date(now).toISOString(),
    durationSeconds: Math.max(1, visit.seconds()),
    coursePackId,
    courseId,
    lessonTitle: firstText(courseTitle, courseName) || `单词课程 ${courseId}`,
    lessonLabel: firstText(coursePackTitle, coursePackName),
    completedCount: totalCount,
    totalCount,
    progressPercent: 100,
    correctCount: totalCount,
    mistakeCount: 0,
  };
  const { markCourseCompleted, updateActiveCourseMap } = useCourseStore.getState();
  await markCourseCompleted(coursePackId, courseId, undefined, {}, 'word', session);
  await updateActiveCourseMap(coursePackId, courseId, 'word');
}

/** A lesson of words from the first to its record. */
export function useWordTeaching(props: Props) {
  const { params } = props.route;
  const { sourceWords, isDataLoading, hasFailed, retry } = useWordLearnCourseData(params);
  const visit = useStudyVisit();

  async function complete(goOn: (event: TeachingEvent) => void) {
    try {
      // The page is left only after the record is saved. If either step fails, the learner stays
      // here and the machine gets completionFailed.
      await recordCompletion(params, visit, sourceWords.length);
      await returnToLibrary(props);
    } catch (error) {
      console.error('[MobileWordLibraryLearn] completion failed:', error);
      goOn({ type: 'completionFailed' });
    }
  }
  const [teaching, send] = useStepMachine(startTeaching, stepTeaching, (effect: TeachingEffect, goOn) => {
    if (effect === 'complete') void complete(goOn);
    else void playSound('right', RIGHT_SOUND_GAIN);
  });
  // Sends each newly loaded list to the machine; as an effect event, it leaves sourceWords as the
  // only trigger.
  const teach = useEffectEvent(() => send({ type: 'wordsArrived', words: sourceWords }));
  useEffect(() => teach(), [sourceWords]);

  const { words, index } = teaching;
  const word = words[index];
  // Must be memoized: the options are shuffled at random, so building them in each render would
  // move them while the learner chooses. Without a current word there are no options.
  const question = useMemo(() => (word ? prepareTranslateQuestion(word, words) : { options: [] }), [word, words]);
  const leave = () => void returnToLibrary(props);
  return { teaching, send, word, question, isDataLoading, hasFailed, retry, leave };
}

export type WordTeaching = ReturnType<typeof useWordTeaching>;
