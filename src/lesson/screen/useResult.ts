/*
 * Waits for the step that completes the lesson, then plays a sound and swaps the lesson page for
 * the result page once the app is idle. The finished lesson comes from the subscription, while
 * place, time and next course are read from the host when the page opens.
 */
import { useEffect, useEffectEvent } from 'react';
import type { RouteParams } from '@/app/navigation';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import type { LessonMachine } from '@/lesson/machine/createLesson';
import type { Lesson } from '@/lesson/engine/lesson';
import type { LessonHost } from '@/lesson/machine/lessonHost';
import { whenIdle } from '@/platform/idle';
import { playEffectSound } from '@/sound/effects';
import { lessonSummary, summaryRouteParams } from '@/study/summary';

/** When the lesson is complete, its page is replaced by the result page. */
export function useResult(machine: LessonMachine, host: LessonHost): void {
  // Reads the newest `host`, because `host.nextCourse` is only known after the course pack was loaded.
  const openResult = useEffectEvent((lesson: Lesson) => {
    const { answerCompletionEffectEnabled, answerCompletionEffectStyle } = useLearnSettings.getState().bookSettings;
    const payload = lessonSummary({
      routeParams: { ...host.params },
      type: lesson.mode.id,
      isSentenceMode: host.place.courseMode === 'sentenceMode',
      answers: lesson.answers,
      seconds: host.seconds(),
      nextCourse: host.nextCourse,
      effect: { answerCompletionEffectEnabled, answerCompletionEffectStyle },
    });
    host.navigation.replace('Result', summaryRouteParams(payload) as RouteParams<'Result'>);
  });
  useEffect(() => {
    let isGone = false;
    const leaveMachine = machine.subscribe((lesson, before) => {
      // Lets through only the step into 'completed'. Further changes to a lesson that is already
      // complete would otherwise play the sound and open the page again.
      if (lesson.stage !== 'completed' || before.stage === 'completed') return;
      void playEffectSound('complete');
      whenIdle(() => {
        // The idle callback can still run after the cleanup below, which can't cancel it; without
        // this check, a page that was already left would navigate.
        if (!isGone) openResult(lesson);
      });
    });
    return () => {
      isGone = true;
      leaveMachine();
    };
  }, [machine]);
}
