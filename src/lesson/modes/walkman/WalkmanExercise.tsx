/*
 * Plays the items of a lesson one after another and keeps the lesson and the player in step. The
 * player decides which item comes next and an effect reports it to the lesson as `jumped`, while
 * the lesson's own navigation is handed over to the player. Pausing works both ways: a paused
 * lesson pauses the player, and a player that starts again resumes the lesson. When playback
 * completes with 'nextLesson', the screen is replaced by the next lesson, whose `autoPlayWalkman`
 * parameter makes it start without a press.
 */
import { showToast } from '@/app/components/notify';
import { showListening } from '@/practice/walkman/listening';
import { useEffect, useEffectEvent, useMemo, useRef } from 'react';
import { updateWalkmanSettings, useLearnSettings } from '@/app/settings/useLearnSettings';
import { firstNonEmpty } from '@/app/values/values';
import { useCourseStore } from '@/data/courses/useCourseStore';
import type { LessonMachine } from '../../machine/createLesson';
import { displayTextsOf } from '../../engine/displayTexts';
import { buildItems, resolveSentenceSplitCourseId, sanitizeCourseContentItems } from '@/study/content/items';
import { useLesson, useLessonMachine, useSendLesson } from '../../machine/lessonContext';
import { useLessonHost } from '../../machine/lessonHost';
import { useLessonPanels } from '../../machine/lessonPanels';
import { takeOverNavigation } from '../../machine/useItemNavigation';
import { cameByItself } from '@/platform/latePresses';
import type { NextLesson } from '@/practice/walkman/recordings';
import { useResolvedWalkmanPlayback } from '@/practice/walkman/useResolvedWalkmanPlayback';
import { WalkmanSection } from './WalkmanSection';

/** Lessons whose walkman has started automatically, which happens only once. */
const begun = new WeakSet<LessonMachine>();

/** Whether the learner is being asked to confirm leaving the lesson. */
const isLeaving = (): boolean => useLessonPanels.getState().open === 'exit';

/** The `key` remounts the player when the lesson is restarted. */
export function WalkmanExercise() {
  return <Playback key={useLesson(({ startedAt }) => startedAt)} />;
}

/** The walkman (随身听) plays a lesson hands-free. */
function Playback() {
  const machine = useLessonMachine();
  const send = useSendLesson();
  const { place, params } = useLessonHost();
  const items = useLesson((lesson) => lesson.items);
  const settings = useLearnSettings(({ practiceSettings }) => practiceSettings.walkmanSettings);
  const pronunciation = useLearnSettings(({ bookSettings }) => bookSettings.pronunciation);
  const pronunciationVolume = useLearnSettings(({ bookSettings }) => bookSettings.pronunciationVolume);
  const pronunciationRate = useLearnSettings(({ bookSettings }) => bookSettings.pronunciationRate);

  const { next, goOn } = useNextLesson();
  const walkman = useResolvedWalkmanPlayback({
    sentences: items,
    settings,
    pronunciation,
    pronunciationVolume,
    pronunciationRate,
    lessonTitle: firstNonEmpty(place.courseTitle, place.coursePackName),
    onSentenceComplete: (item) => send({ type: 'heard', item }),
    onComplete({ completionBehavior }) {
      if (completionBehavior === 'nextLesson') void goOn();
    },
    onFailure: (text) => showToast(text, 'error'),
    next,
  });
  const item = walkman.currentSentence;
  const isPaused = useLesson((lesson) => lesson.isPaused);
  // The lesson follows the walkman, because buttons such as "favourite" act on the lesson's item.
  const index = walkman.playOrder[walkman.currentIndex];
  // `playOrder` turns a position in the playback into an index in `items`: with the order [2, 0,
  // 1], position 0 sends index 2. `items` is a dependency so that the index is sent again when the
  // list is replaced.
  useEffect(() => {
    if (index !== undefined && !isPaused) send({ type: 'jumped', index });
  }, [send, index, items, isPaused]);

  const previous = useEffectEvent(() => void walkman.goToPrev());
  const following = useEffectEvent(() => void walkman.goToNext());
  // The reverse lookup: the lesson names an index in `items`, but the player wants a position.
  // With the order [2, 0, 1], index 0 becomes position 1.
  const jump = useEffectEvent((index: number) => void walkman.seekTo(walkman.playOrder.indexOf(index)));
  // Registered once per mount. The effect events read the newest `walkman` when they are called,
  // so the empty dependency list doesn't tie the buttons to the first render.
  useEffect(
    () => takeOverNavigation({ next: () => following(), previous: () => previous(), jump: (index) => jump(index) }),
    [],
  );
  const { completedCount, isPlaying } = walkman;
  useEffect(() => showListening(completedCount, isPlaying), [completedCount, isPlaying]);

  const start = useEffectEvent(() => void walkman.startPlaying());
  useEffect(() => {
    // Without items there's nothing to start, so `items` is a dependency and the check runs again
    // when they arrive. `begun` outlives the remount after a restart, so the same lesson doesn't
    // start by itself twice.
    if (!params.autoPlayWalkman || begun.has(machine) || !machine.getState().items.length) return;
    begun.add(machine);
    cameByItself();
    start();
  }, [params.autoPlayWalkman, machine, items]);

  // Pausing the lesson pauses the walkman, and resuming the lesson resumes it.
  const wasPlaying = useRef(false);
  // `wasPlaying` remembers whether the lesson's pause was what stopped the player. If the learner
  // had paused the player before, it stays false, and resuming the lesson leaves the player
  // paused. Only a change of `isPaused` may run this: if `isPlaying` ran it too, the memory would
  // be cleared as soon as the player stopped.
  const followPause = useEffectEvent(() => {
    const isInterrupted = isPaused && walkman.isPlaying;
    if (isInterrupted) walkman.pausePlaying();
    else if (!isPaused && wasPlaying.current && !isLeaving()) void walkman.resumePlaying();
    wasPlaying.current = isInterrupted;
  });
  useEffect(() => followPause(), [isPaused]);
  // If a headset or the lock screen starts the walkman again, the lesson is resumed too.
  useEffect(() => {
    if (walkman.isPlaying) send({ type: 'resumed' });
  }, [send, walkman.isPlaying]);

  const { english, chinese } = displayTextsOf(item);
  return (
    <WalkmanSection
      englishText={english}
      chineseText={chinese}
      playCount={settings.playCount}
      showsText={settings.showText}
      onToggleShowText={() => updateWalkmanSettings({ showText: !settings.showText })}
      state={walkman.isPaused ? 'paused' : walkman.isPlaying ? 'playing' : 'stopped'}
      repeat={walkman.currentRepeatIndex}
      isWaiting={walkman.isWaiting && walkman.isPlaying}
      onPrevQuestion={walkman.goToPrev}
      onNextQuestion={walkman.goToNext}
      onPlay={() => {
        // Paused is tested before playing, in the same order as for `state` above, so the button
        // does what its icon shows.
        if (walkman.isPaused) void walkman.resumePlaying();
        else if (walkman.isPlaying) void walkman.pausePlaying();
        else void walkman.startPlaying();
      }}
    />
  );
}

/**
 * `next` describes the following lesson to the player, and `goOn` opens it. Without a next course,
 * `goOn` does nothing.
 */
function useNextLesson(): { next: NextLesson | null; goOn(): Promise<void> } {
  const { place, nextCourse, navigation } = useLessonHost();
  const { coursePackId } = place;
  const courseId = nextCourse?.id ?? '';
  const mode = nextCourse?.type === 'sentence' ? 'sentenceMode' : 'wordMode';
  const sentenceSplitMethod = useLearnSettings(({ practiceSettings }) => practiceSettings.sentenceSplitMethod);
  const pronunciation = useLearnSettings(({ bookSettings }) => bookSettings.pronunciation);
  const file = resolveSentenceSplitCourseId({ courseId, courseMode: mode, sentenceSplitMethod });
  // Memoized so that the player gets the same object until the file, course or accent changes, not
  // a new one at each render.
  const next = useMemo(() => {
    const sentences = { mode: 'whole', difficulty: '' };
    const itemsOf = (statements: unknown) =>
      buildItems({ entries: sanitizeCourseContentItems(statements), courseId, courseMode: mode, sentences });
    return file ? { file, accent: pronunciation, itemsOf } : null;
  }, [file, courseId, mode, pronunciation]);
  // The course pack's active course is updated first, and only then is the screen changed.
  // `replace` keeps finished lessons from piling up behind the back button during long listening.
  async function goOn(): Promise<void> {
    if (!nextCourse) return;
    if (coursePackId) await useCourseStore.getState().updateActiveCourseMap(coursePackId, courseId, nextCourse.type);
    navigation.replace('Lesson', { courseId, coursePackId, mode, autoPlayWalkman: true });
  }
  return { next, goOn };
}
