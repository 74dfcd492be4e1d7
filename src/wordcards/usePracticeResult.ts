/*
 * Waits for the practice to reach its end, then builds the summary and swaps the page for the
 * result.
 */
import { useEffect, useEffectEvent } from 'react';
import type { RouteParams } from '@/app/navigation';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { whenIdle } from '@/platform/idle';
import { summaryRouteParams } from '@/study/summary';
import type { Practice } from './practice';
import type { PracticeHost } from './practiceContext';
import { practiceSummary } from './summary';

/** Replaces the practice by the result page after the last word. */
export function usePracticeResult(host: PracticeHost): void {
  const { machine, navigation } = host;
  // An effect event sees the host of the latest render, so a next course that loads late is
  // included without a new subscription.
  const showResult = useEffectEvent((practice: Practice) => {
    const settings = useLearnSettings.getState().bookSettings;
    const { params, nextCourse, seconds } = host;
    const payload = practiceSummary({ practice, routeParams: { ...params }, seconds: seconds(), nextCourse, settings });
    const resultParams = summaryRouteParams(payload) as RouteParams<'Result'>;
    // The parameters are complete before the wait, so the duration doesn't include it.
    whenIdle(() => navigation.replace('Result', resultParams));
  });
  useEffect(
    () =>
      machine.subscribe((practice, before) => {
        // Only the change to `finished` counts, since later updates in that phase would open the
        // result page again.
        if (practice.phase === 'finished' && before.phase !== 'finished') showResult(practice);
      }),
    [machine],
  );
}
