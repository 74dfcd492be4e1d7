import { createStore, type StoreApi } from 'zustand/vanilla';

/** What goes on by itself, and when. */
export type Due<Event> = { at: number; event: Event };

export type Clock = {
  now(): number;
  /** Counts the ms that go by, also when the device's time is put right meanwhile. */
  passed(): number;
  /** Gives the way to cancel it. */
  after(ms: number, work: () => void): () => void;
};

/** Whether so little time has gone by since. A clock that was set back meanwhile would say so for hours. */
export const isWithin = (limitMs: number, since: number, now: number): boolean => now >= since && now - since < limitMs;

export const deviceClock: Clock = {
  now: () => Date.now(),
  passed: () => performance.now(),
  after(ms, work) {
    const timer = setTimeout(work, ms);
    return () => clearTimeout(timer);
  },
};

/** What a step may ask, and where it lists what has to happen outside. */
export type Turn<Effect> = { now: number; random(): number; effects: Effect[] };

type State<Event> = { due: Due<Event> | null };

type Setup<S, Event, Effect, Look> = {
  start: S;
  step(state: S, event: Event, turn: Turn<Effect> & Look): S;
  /** What else a step has to know, read anew for each event: settings for example. */
  look(): Look;
  /** Never rejects and never throws; what comes of it is sent as an event. */
  perform(effect: Effect, send: (event: Event) => void): void;
  /** After each event, with what was and what is. */
  follow?(state: S, before: S): void;
  /** While false no time passes: what is overdue happens as soon as it's true again. */
  isAwake(state: S): boolean;
  clock?: Clock;
  random?(): number;
};

export type Machine<S, Event> = StoreApi<S> & {
  send(event: Event): void;
  /** Ends its timer; later events are ignored. */
  close(): void;
};

/**
 * Runs a step function: one event after the other, then its effects, with one timer for what goes on by itself. An event
 * that is sent in the middle of another one waits for its turn.
 */
export function createMachine<S extends State<Event>, Event, Effect, Look>({
  start,
  step,
  look,
  perform,
  follow,
  isAwake,
  clock = deviceClock,
  random = Math.random,
}: Setup<S, Event, Effect, Look>): Machine<S, Event> {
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
    // A clock that is set back during a pause makes nobody wait longer.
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
    const state = step(before, event, { ...look(), now: clock.now(), random, effects });
    if (state !== before) store.setState(state, true);
    for (const effect of effects) perform(effect, send);
    if (state !== before) follow?.(state, before);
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
