/*
 * Joins a word lesson to its page: the loaded words go into the teaching machine, its state and
 * `send` go out to the screen, and its effects come back as a sound or as the end of the lesson.
 * At the end the result is recorded first and the page left afterwards, so a failed record keeps
 * the learner in the lesson.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import type { RouteProps } from '@/app/navigation';
import { useAppState } from '@/app/screen/useAppState';
import { useUnfinished } from '@/app/screen/useUnfinished';
import { loadLearnSettings } from '@/app/settings/useLearnSettings';
import { toText } from '@/app/values/values';
import { getLearnReturnContext } from '@/data/courses/learnReturnContext';
import { useWordLearnCourseData } from '@/study/content/useWordLearnCourseData';
import { playSound } from '@/sound/effects';
import { findNextCourse } from '@/study/courseRows';
import { useCoursePack } from '@/study/useCoursePack';
import { useNextText } from '@/study/useNextText';
import { createVisit } from '@/study/visit';
import { recordTeaching } from './recordTeaching';
import { startTeaching, stepTeaching, type TeachingEffect, type TeachingEvent } from './teaching';
import { prepareTranslateQuestion } from './translateQuestion';
import { useStepMachine } from './useStepMachine';

type Props = RouteProps<'MobileWordLibraryLearn'>;

async function returnToLibrary({ navigation, route }: Props): Promise<void> {
  // A context that can't be read counts as none: the pack in the route decides then, and without a
  // pack the general library opens.
  const context = await getLearnReturnContext().catch(() => null);
  const packId = context?.packId || toText(route.params.coursePackId);
  const params = packId ? { screen: 'WordLibraryDetail', params: { packId } } : { screen: 'WordLibrary' };
  navigation.reset({ index: 0, routes: [{ name: 'Main', params: params as never }] });
}

/** Measures study time, only while the page is on the screen. */
function useStudyVisit() {
  const [visit] = useState(() => createVisit({ save: () => {} })); // recorded once, at the end
  const isFocused = useIsFocused();
  const { isActive } = useAppState();
  useEffect(() => {
    // Both must hold, so time stops when another page covers this one and when the app goes to the
    // background.
    visit.setStudying(isFocused && isActive);
    return () => visit.setStudying(false);
  }, [visit, isFocused, isActive]);
  return visit;
}

export function useWordTeaching(props: Props) {
  const { params } = props.route;
  const { sourceWords, isDataLoading, failure, retry } = useWordLearnCourseData(params);
  useEffect(() => void loadLearnSettings(), []);
  const visit = useStudyVisit();
  const pack = useCoursePack(toText(params.coursePackId));
  useNextText(findNextCourse(pack, toText(params.courseId), false));

  async function complete(goOn: (event: TeachingEvent) => void) {
    try {
      await recordTeaching({
        params,
        startedAt: visit.startedAt,
        seconds: visit.seconds(),
        totalCount: sourceWords.length,
      });
      await returnToLibrary(props);
    } catch (error) {
      console.error('[MobileWordLibraryLearn] completion failed:', error);
      // After the last word the machine ignores answers until this event, which returns to the
      // first step of that word. A failed return to the library ends here too.
      goOn({ type: 'completionFailed' });
    }
  }
  const [teaching, send] = useStepMachine(startTeaching, stepTeaching, (effect: TeachingEffect, goOn) => {
    if (effect === 'complete') void complete(goOn);
    else void playSound('right');
  });
  // New `sourceWords` put the lesson back to its first word, so nothing else may trigger this.
  const teach = useEffectEvent(() => send({ type: 'wordsArrived', words: sourceWords }));
  useEffect(() => teach(), [sourceWords]);

  const { words, index, learned } = teaching;
  useUnfinished(index > 0 || learned.length > 0);
  const word = words[index];
  // The options are shuffled, so without the memo they could change places at any render. Moving
  // between steps keeps `words` the same, and so the question.
  const question = useMemo(() => (word ? prepareTranslateQuestion(word, words) : { options: [] }), [word, words]);
  const leave = () => void returnToLibrary(props);
  return { teaching, send, word, question, isDataLoading, failure, retry, leave };
}

export type WordTeaching = ReturnType<typeof useWordTeaching>;
