/*
 * Sets up an open lesson: the machine that runs it and the host that tells its views about titles,
 * the next course and how to leave. The machine, voice and ports are created once and stay for the
 * life of the page, while the place and the host follow the course pack when it arrives. Effects
 * pass focus and the chosen mode on to the machine. Closing the page ends the visit, also when the
 * learner didn't use the leave button.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useMemo, useState } from 'react';
import type { RouteProps } from '@/app/navigation';
import type { PracticeSettings } from '@/app/settings/learnSettings';
import { lessonPractice, updatePracticeSettings, useLearnSettings } from '@/app/settings/useLearnSettings';
import { firstNonEmpty, toText } from '@/app/values/values';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { useLearner } from '@/data/learner/learner';
import { createLesson, type LessonMachine } from '@/lesson/machine/createLesson';
import type { LessonHost, LessonRouteParams } from '@/lesson/machine/lessonHost';
import { closeAllPanels } from '@/lesson/machine/lessonPanels';
import { createPorts } from '@/lesson/machine/ports';
import { modeNamed, modes } from '../modes';
import { createLessonVoice } from '@/lesson/machine/voice';
import { useIsAway } from '@/study/studyPresence';
import { buildLessonUnitTitle, findCourseRow, findNextCourse } from '@/study/courseRows';
import { setLearning } from '@/study/recorder';
import { useCoursePack } from '@/study/useCoursePack';
import { useNextText } from '@/study/useNextText';
import { isBookSource, leaveStudy } from '@/study/leaveStudy';
import { lessonPlace } from './place';

type Props = RouteProps<'Lesson'>;

const BOOK_TITLES = { 'review-book': '复习本', 'mistake-book': '错题本', 'favorite-book': '收藏本' };

/** The practice settings from the route, completed by the learner's stored ones. */
function askedPractice(params: LessonRouteParams, stored: PracticeSettings): Partial<PracticeSettings> {
  // The route's values go first. Without one for `fullSentenceOnly`, it is true only for hard
  // sentences in a mode that doesn't ask for whole sentences anyway: a mode that does gets false
  // even with "hard".
  const { id: mode, needsWholeSentences } = modeNamed(params.practiceMode);
  const sentenceDifficulty = params.sentenceDifficulty ?? stored.sentenceDifficulty;
  return {
    mode,
    sentenceDifficulty,
    sentenceSplitMethod: firstNonEmpty(params.sentenceSplitMethod, stored.sentenceSplitMethod),
    fullSentenceOnly: params.fullSentenceOnly ?? (!needsWholeSentences && sentenceDifficulty === 'hard'),
  };
}

type OpenLesson = { machine: LessonMachine; seconds(): number; leave(): Promise<void> };

/** Creates the state of a lesson, which lives as long as the page. */
export function useOpenLesson({ route, navigation }: Props): { machine: LessonMachine; host: LessonHost } {
  const { params } = route;
  const [{ machine, seconds, leave }] = useState((): OpenLesson => {
    // Reads the store at each call, because the pack can arrive after the lesson has opened. The
    // ports get this function; the machine gets the place as it is now.
    const placeNow = () => lessonPlace(params, useCourseStore.getState().currentCoursePack);
    const place = placeNow();
    const hasPhonics = place.courseMode === 'wordMode' && !place.isReview;
    const voice = createLessonVoice({ hasPhonics });
    const {
      ports,
      seconds,
      leave: endVisit,
    } = createPorts({
      place: placeNow,
      voice,
      // `machine` is declared further down, so this has to stay a function that isn't called
      // before `createLesson` has returned.
      lesson: () => machine.getState(),
      onStudying: setLearning,
    });
    const chosen = lessonPractice(useLearnSettings.getState()).mode;
    // A review starts as dictation, whatever the route or the settings say.
    const mode = place.isReview ? modes.dictation : modeNamed(params.practiceMode || chosen);
    const machine: LessonMachine = createLesson({ place, mode, ports });
    return {
      machine,
      seconds,
      // Can run twice, once from the host and once when the page is closed, so each of the three
      // steps has to bear a second call. The machine and the voice end at once; only the end of
      // the visit is awaited.
      async leave() {
        machine.close();
        voice.release();
        await endVisit();
      },
    };
  });

  // A lesson from one of the learner's books asks for no pack.
  const pack = useCoursePack(isBookSource(params.source) ? '' : toText(params.coursePackId));
  const place = useMemo(() => lessonPlace(params, pack), [params, pack]);

  // Saves the study time and progress when the page is closed, for whatever reason.
  useEffect(() => () => void leave(), [leave]);

  const isFocused = useIsFocused();
  const isAway = useIsAway();
  // A learner who is away counts as not focused, even with the page in front.
  useEffect(() => {
    machine.send({ type: 'focusChanged', isFocused: isFocused && !isAway });
  }, [machine, isFocused, isAway]);
  // Runs after the effect above, so the machine knows that the page lost its focus before it is
  // resumed. The lesson isn't left paused with its dialog closed.
  useEffect(() => {
    if (isFocused) return;
    closeAllPanels();
    machine.send({ type: 'resumed' });
  }, [machine, isFocused]);

  useEffect(() => {
    // A preloaded page isn't in the navigator yet: `setOptions` would throw.
    if (isFocused && place.courseTitle) navigation.setOptions({ title: place.courseTitle });
  }, [navigation, isFocused, place.courseTitle]);

  // The panels are in a store shared by lessons, so a new lesson begins by closing what another
  // left open.
  useEffect(() => closeAllPanels(), [machine]);

  // Stores what the route asks for. This must stay above the next effect, which reads the mode
  // back from the store.
  useEffect(() => {
    if (!params.practiceMode || place.isReview) return;
    updatePracticeSettings(askedPractice(params, useLearnSettings.getState().practiceSettings));
    // Runs only when the lesson opens, since running again would undo the learner's choice of another practice mode.
    // eslint-disable-next-line react/exhaustive-deps
  }, [machine]);
  const chosenMode = useLearnSettings((settings) => lessonPractice(settings).mode);
  useEffect(() => {
    const { mode } = lessonPractice(useLearnSettings.getState()); // the effect above can have changed it
    machine.send({ type: 'modeChosen', mode: modeNamed(mode) });
  }, [machine, chosenMode]);

  // An empty id falls back to `uid`, and without either the result is null.
  const userId = useLearner(({ learner }) => firstNonEmpty(learner?.id, learner?.uid) || null);
  const host = useMemo((): LessonHost => {
    const row = findCourseRow(pack, place.courseId);
    const unit = buildLessonUnitTitle(place.courseTitle, place.courseContent || row?.content);
    // An empty text means that the lesson isn't from a book. A book gives its own title, no unit
    // title and no next course.
    const book = isBookSource(params.source) ? BOOK_TITLES[params.source] : '';
    return {
      routeKey: route.key,
      params,
      place,
      navigation,
      titles: {
        courseBookTitle: book || place.coursePackName,
        courseUnitTitle: book ? '' : unit,
        fallback: book || place.courseTitle || '课程',
      },
      nextCourse: book ? null : findNextCourse(pack, place.courseId, place.courseMode === 'sentenceMode'),
      userId,
      seconds,
      async leave() {
        void leave(); // not awaited: the progress is in memory at once
        await leaveStudy(navigation, params.source, params.coursePackId);
      },
    };
  }, [route.key, params, place, navigation, pack, userId, seconds, leave]);

  useNextText(host.nextCourse);

  return { machine, host };
}
