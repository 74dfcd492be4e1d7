import { useEffect } from 'react';
import type { RouteParams } from '@/app/navigation';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import type { LessonMachine } from '@/lesson/engine/createLesson';
import type { LessonHost } from '@/lesson/engine/lessonHost';
import { whenIdle } from '@/platform/idle';
import { lessonSummary, summaryRouteParams } from '@/study/summary';

/** Once the lesson is complete, its result takes its place. */
export function useResult(machine: LessonMachine, host: LessonHost): void {
  useEffect(() => {
    let isGone = false;
    const leaveMachine = machine.subscribe((lesson, before) => {
      if (lesson.stage !== 'completed' || before.stage === 'completed') return;
      const { answerCompletionEffectEnabled, answerCompletionEffectStyle } = useLearnSettings.getState().bookSettings;
      const payload = lessonSummary({
        routeParams: { ...host.params },
        type: lesson.mode,
        isSentenceMode: host.place.courseMode === 'sentenceMode',
        answers: lesson.answers,
        next: host.next,
        effect: { answerCompletionEffectEnabled, answerCompletionEffectStyle },
      });
      const params = summaryRouteParams(payload) as RouteParams<'Result'>;
      whenIdle(() => {
        if (!isGone) host.navigation.replace('Result', params);
      });
    });
    return () => {
      isGone = true;
      leaveMachine();
    };
  }, [machine, host]);
}
