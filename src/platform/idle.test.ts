import { expect, it, vi } from 'vitest';
import { nextTurn } from './idle';

it('longer work goes on when the app loses the screen, where timers may stand still', async () => {
  vi.useFakeTimers();
  const begun = nextTurn();
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  document.dispatchEvent(new Event('visibilitychange'));
  await begun;
  await nextTurn();
  expect(vi.getTimerCount()).toBe(1); // the first one's, which never came
  vi.useRealTimers();
});
