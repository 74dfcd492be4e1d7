/*
 * Checks that the result modal ignores keys pressed just after it appears, and obeys them half a
 * second later.
 */
import { act, fireEvent } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { draw } from '@/testing/render';
import { createReplay } from '../replay';
import { SpeakingAssessmentResultModal } from './SpeakingAssessmentResultModal';

it('a key that was meant to end the recording leaves its score in sight', () => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockImplementation(() => {}); // nothing can be heard here
  const leave = vi.fn();
  const replay = createReplay({ player: { stop: () => {} } as never, clock: {} as never });
  const evaluation = {
    total: 90,
    metrics: [90, 90, 90],
    wordScores: [90],
    source: 'tencent',
    finalMessage: {},
  } as const;
  // One spy stands for all three actions, so leaving in any way is noticed.
  const actions = { onRetry: leave, onEnterAction: leave, onClose: leave };
  draw(<SpeakingAssessmentResultModal visible englishText="Hello." {...{ evaluation, replay, ...actions }} />);
  const press = (key = 'v') => fireEvent.keyDown(document.activeElement!, { key });
  press();
  // `fireEvent` returns false if a listener prevented the default action, which in a browser would
  // let Enter click the focused button.
  expect(press('Enter'), 'the focused button hears no Enter').toBe(false);
  expect(leave).not.toHaveBeenCalled();
  act(() => void vi.advanceTimersByTime(500));
  press();
  expect(leave).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
