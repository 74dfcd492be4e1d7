/*
 * Drives a small machine whose wall clock is shifted against its timer, to check how long a timed
 * event waits.
 */
import { expect, it, vi } from 'vitest';
import { createMachine, type Due } from './machine';
import { createTestClock } from './testClock';

it('who pauses while the clock is put right, by hours, waits no longer for what comes next', () => {
  const clock = createTestClock();
  let ahead = 12 * 3_600_000;
  const next = vi.fn();
  type State = { due: Due<'next'> | null; isPaused: boolean };
  const machine = createMachine<State, 'ask' | 'next' | 'pause' | 'goOn', never, object>({
    start: { due: null, isPaused: false },
    step(state, event, { now }) {
      if (event === 'ask') return { ...state, due: { at: now + 2000, event: 'next' } };
      // Keeps the same `due` object: the machine compares it by identity, and a copy would be
      // measured anew.
      if (event !== 'next') return { ...state, isPaused: event === 'pause' };
      next();
      return { ...state, due: null };
    },
    context: () => ({}),
    perform() {},
    isAwake: ({ isPaused }) => !isPaused,
    clock: { ...clock, now: () => clock.now() + ahead },
  });
  machine.send('ask');
  machine.send('pause');
  // By this clock the event is now 12 hours and 2 seconds away; only the wait of 2000 ms noted at
  // "ask" brings it in time.
  ahead = 0;
  machine.send('goOn');
  clock.advance(2000);
  expect(next).toHaveBeenCalledOnce();
});
