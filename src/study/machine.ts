import { createStore, type StoreApi } from 'zustand/vanilla';

/** An event that the timer sends at the given time. */
export type Due<Event> = { at: number; event: Event };

export type Clock = {
  now(): number;
  /** Monotonic time in ms: setting the device's clock doesn't change it. */
  passed(): number;
  /** Returns a function that cancels the timer. */
  after(ms: number, work: () => void): () => void;
};

/** False for a moment in the future: the device's clock can have been set back. */
export const isWithin = (limitMs: number, since: number, now: number): boolean => now >= since && now - since < limitMs;

export const deviceClock: Clock = {
  now: () => Date.now(),
  passed: () => performance.now(),
  after(ms, work) {
    const timer = setTimeout(work, ms);
    return () => clearTimeout(timer);
  },
};

/** The step function adds side effects to `effects`: they run after the step. */
export type Turn<Effect> = { now: number; random(): number; effects: Effect[] };

type State<Event> = { due: Due<Event> | null };

type Setup<S, Event, Effect, Context> = {
  start: S;
  step(state: S, event: Event, turn: Turn<Effect> & Context): S;
  /** Further data for `step`, such as the settings, read again for each event. */
  context(): Context;
  /** Runs a side effect, and must never throw. */
  perform(effect: Effect, send: (event: Event) => void): void;
  onChange?(state: S, before: S): void;
  /** Whether the timer for the next event runs. */
  isAwake(state: S): boolean;
  clock?: Clock;
  random?(): number;
};

export type Machine<S, Event> = StoreApi<S> & {
  send(event: Event): void;
  /** Stops the timer; later events are ignored. */
  close(): void;
};

/** A state machine with side effects and a timer. Events are handled one after the other. */
export function createMachine<S extends State<Event>, Event, Effect, Context>({
  start,
  step,
  context,
  perform,
  onChange,
  isAwake,
  clock = deviceClock,
  random = Math.random,
}: Setup<S, Event, Effect, Context>): Machine<S, Event> {
  const store = createStore<S>(() => start);
  const waiting: Event[] = [];
  let isRunning = false;
  let isClosed = false;
  let cancelTimer = () => {};
  let timed: Due<Event> | null = null;
  let planned: { due: Due<Event> | null; wait: number } = { due: null, wait: 0 };

  function keepTime(): void {
    const state = store.getState();
    const left = state.due ? Math.max(0, state.due.at - clock.now()) : 0;
    // Remembers how long a timed event has to wait, so that setting the device's clock back can't delay it.
    if (state.due !== planned.due) planned = { due: state.due, wait: left };
    const due = isAwake(state) && !isClosed ? state.due : null;
    if (due === timed) return;
    cancelTimer();
    timed = due;
    if (due) {
      cancelTimer = clock.after(Math.min(left, planned.wait), () => {
        timed = null;
        send(due.event);
      });
    }
  }

  function take(event: Event): void {
    const before = store.getState();
    const effects: Effect[] = [];
    const state = step(before, event, { ...context(), now: clock.now(), random, effects });
    if (state !== before) store.setState(state, true);
    for (const effect of effects) perform(effect, send);
    if (state !== before) onChange?.(state, before);
  }

  function send(event: Event): void {
    if (isClosed) return;
    waiting.push(event);
    if (isRunning) return;
    isRunning = true;
    try {
      for (let next = waiting.shift(); next !== undefined && !isClosed; next = waiting.shift()) take(next);
    } finally {
      isRunning = false;
      keepTime();
    }
  }

  keepTime();
  return {
    ...store,
    send,
    close() {
      isClosed = true;
      waiting.length = 0;
      keepTime();
    },
  };
}
