/*
 * Shows the toolbar over a lesson, with the progress inside it when there is room and the mode
 * isn't only read. Presses either open a shared panel or send an event to the lesson machine; two
 * of them are checked first and may end in a toast instead. The bar fades in when it mounts and
 * fades out before focus mode is switched on.
 */
import { showToast } from '@/app/components/notify';
import { useEffect, useRef, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { useFreeHeight } from '@/app/screen/useWindow';
import { useLearningStore } from '@/data/time/useLearningStore';
import { LessonToolbar } from '@/lesson/chrome/bar/LessonToolbar';
import { ProgressSection } from '@/lesson/chrome/bar/ProgressSection';
import { clockText } from '@/lesson/chrome/bar/titles';
import { useLesson, useLessonMachine } from '@/lesson/machine/lessonContext';
import { useLessonHost } from '@/lesson/machine/lessonHost';
import { openPanel, toggleFocusMode } from '@/lesson/machine/lessonPanels';
import { useNativeDriver } from '@/platform/animation';
import { reportedItem } from './reportedItem';
import { useLessonCounts } from './useLessonProgress';

const FADE_MS = 220;

/** With less height, the progress is hidden to make room for the question. */
const PROGRESS_MIN_HEIGHT = 420;

export function LessonBar() {
  const machine = useLessonMachine();
  const host = useLessonHost();
  const isPaused = useLesson((lesson) => lesson.isPaused);
  const isLow = useFreeHeight() < PROGRESS_MIN_HEIGHT;
  const hasProgress = useLesson(({ mode }) => !mode.isOnlyRead) && !isLow;
  const { opacity, fadeOut } = useFade();

  // A review keeps its mode, so the learner gets an explanation instead of the picker.
  function openPracticeModes(): void {
    if (!host.place.isReview) return openPanel('practiceModes');
    showToast(`${host.titles.courseBookTitle}里的练习固定为听写，不能更换练习模式`, 'error');
  }

  function openReport(): void {
    // The state is read at the time of the press, so the bar needn't render again whenever the
    // item changes.
    if (reportedItem(machine.getState(), host)) return openPanel('report');
    showToast('当前没有可纠错的内容', 'error');
  }

  return (
    <Animated.View style={{ opacity, zIndex: 80 }}>
      <LessonToolbar
        titles={host.titles}
        isPaused={isPaused}
        onBack={() => openPanel('exit')}
        onOpenContentPanel={() => openPanel('contents')}
        onOpenPracticeCardDialog={openPracticeModes}
        onPause={() => machine.send({ type: isPaused ? 'resumed' : 'paused' })}
        onRestart={() => openPanel('restart')}
        onOpenFeedback={openReport}
        onToggleFocusMode={() => fadeOut(toggleFocusMode)}
        onOpenSettingsPanel={() => openPanel('settings')}
      >
        {hasProgress && <LessonProgress />}
      </LessonToolbar>
    </Animated.View>
  );
}

function LessonProgress() {
  return <TimedProgress {...useLessonCounts()} />;
}

/** Re-rendered every second, so the counts are props instead of being computed again. */
function TimedProgress({ completedCount, totalCount }: ReturnType<typeof useLessonCounts>) {
  // The clock text is made inside the selector, so a change of time that leaves the text the same
  // needs no new render.
  const learningTimeText = useLearningStore(({ todayLearningTime }) => clockText(todayLearningTime));
  // 3 of 12 items give 0.25. Without items the progress is 0, because 0 / 0 would be NaN.
  return (
    <ProgressSection
      completedCount={completedCount}
      totalCount={totalCount}
      progress={totalCount ? completedCount / totalCount : 0}
      learningTimeText={learningTimeText}
      embedded
    />
  );
}

function useFade() {
  // The initializer function creates the value once, on the first render, and it starts out
  // invisible.
  const [opacity] = useState(() => new Animated.Value(0));
  const isLeaving = useRef(false);
  useEffect(() => {
    const easing = Easing.out(Easing.quad);
    Animated.timing(opacity, { toValue: 1, duration: FADE_MS, easing, useNativeDriver }).start();
    // Stopping the animation on unmount ends a running fade as unfinished, so its `whenGone` isn't
    // called.
    return () => opacity.stopAnimation();
  }, [opacity]);

  function fadeOut(whenGone: () => void): void {
    // Further presses during the fade are ignored, so the action runs once.
    if (isLeaving.current) return;
    isLeaving.current = true;
    const easing = Easing.in(Easing.quad);
    Animated.timing(opacity, { toValue: 0, duration: FADE_MS, easing, useNativeDriver }).start(({ finished }) => {
      // Reset after an interrupted fade as well; otherwise the button would stay dead from then
      // on.
      isLeaving.current = false;
      if (finished) whenGone();
    });
  }
  return { opacity, fadeOut };
}
