import { useIsFocused } from '@react-navigation/native';
import { useEffect, useMemo, useState } from 'react';
import type { AppNavigation } from '@/app/navigation';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { useIsAway } from '@/study/studyPresence';
import { findNextCourse } from '@/study/courseRows';
import { useCoursePack } from '@/study/useCoursePack';
import { useNextText } from '@/study/useNextText';
import { leaveStudy } from '@/study/leaveStudy';
import { createPractice, type PracticeMachine } from './createPractice';
import { closePanel, usePracticePanels } from './panels';
import { createPorts } from './ports';
import { isCardMode } from './practice';
import type { PracticeHost } from './practiceContext';
import { createSpeech } from './speech';
import { wordLessonPlace, type PracticeStart, type WordLearnRouteParams } from './useWordLesson';

function open(start: PracticeStart, params: WordLearnRouteParams) {
  const speech = createSpeech();
  const place = () => wordLessonPlace(params);
  const { ports, seconds, leave } = createPorts({ place, speech, practice: () => machine.getState() });
  const { autoStartPracticeMode, autoStartWalkman } = params;
  const machine: PracticeMachine = createPractice({
    ...start,
    mode: isCardMode(autoStartPracticeMode) ? autoStartPracticeMode : null,
    isWalkmanMode: autoStartWalkman === true,
    ports,
  });
  return {
    machine,
    speech,
    place,
    seconds,
    async end() {
      machine.close();
      speech.release();
      await leave();
    },
  };
}

/** Opens a practice that ends when its page unmounts. */
export function useOpenPractice(
  start: PracticeStart,
  params: WordLearnRouteParams,
  navigation: AppNavigation,
): PracticeHost {
  const [{ end, ...practice }] = useState(() => open(start, params));
  const { machine } = practice;

  // Saves the visit on unmount: Android's back gesture and a browser's back button don't call `navigateBackFromPractice`.
  useEffect(() => () => void end(), [end]);

  const accent = useLearnSettings(({ bookSettings }) => (bookSettings.pronunciation === 'british' ? 'uk' : 'us'));
  useEffect(() => machine.send({ type: 'accentChosen', accent }), [machine, accent]);

  const isFocused = useIsFocused();
  const isAway = useIsAway();
  useEffect(() => {
    machine.send({ type: 'focusChanged', isFocused: isFocused && !isAway });
    if (!isFocused) closePanel();
  }, [machine, isFocused, isAway]);

  // Otherwise a panel that is open at the end would open again with the next practice.
  useEffect(() => closePanel, []);

  const isCovered = usePracticePanels((panels) => panels.open !== null);
  useEffect(() => machine.send({ type: 'covered', isCovered }), [machine, isCovered]);

  const { courseId, coursePackId } = params;
  const pack = useCoursePack(coursePackId ?? '');
  const nextCourse = useMemo(
    () => (coursePackId ? findNextCourse(pack, courseId, false) : null),
    [coursePackId, pack, courseId],
  );
  useNextText(nextCourse);

  return useMemo(
    () => ({
      ...practice,
      params,
      navigation,
      nextCourse,
      async navigateBackFromPractice() {
        void end(); // not awaited: the answers are in memory already
        await leaveStudy(navigation, 'word-library', params.backPackId || coursePackId);
      },
    }),
    // eslint-disable-next-line react/exhaustive-deps -- `practice` is a new object in each render, but its content never changes
    [machine, params, navigation, nextCourse, coursePackId, end],
  );
}
