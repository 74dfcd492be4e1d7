import { beforeEach, expect, it, vi } from 'vitest';
import { whenBack } from '@/platform/back';

/** The browser arrives at an entry, as after a press of its back button. */
function arriveAt(entry: { layers?: number } | null): void {
  history.replaceState(entry, '');
  window.dispatchEvent(new PopStateEvent('popstate', { state: entry }));
}

beforeEach(() => {
  vi.useFakeTimers();
  return () => void vi.useRealTimers();
});

it('a dialog that opens as the last one closes stays, until somebody goes back', () => {
  const go = vi.spyOn(history, 'go').mockReturnValue();
  const leaveQuestion = whenBack(() => {});
  vi.runAllTimers();
  leaveQuestion();
  vi.runAllTimers();
  expect(go).toHaveBeenCalledWith(-1);

  const close = vi.fn<() => void>();
  const leaveAlert = whenBack(close);
  arriveAt(null);
  expect(close).not.toHaveBeenCalled();
  expect(history.state).toMatchObject({ layers: 1 });

  arriveAt(null);
  expect(close).toHaveBeenCalledOnce();
  leaveAlert();
});
