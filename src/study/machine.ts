import { createStore, type StoreApi } from 'zustand/vanilla';

/** An event that happens by itself at a given time. */
export type Due<Event> = { at: number; event: Event };

export type Clock = {
  now(): number;
  /** A time in ms that only moves forward, even if the device's clock is changed. */
  passed(): number;
  /** Starts a timer, and returns a function that cancels it. */
  after(ms: number, work: () => void): () => void;
};

/**
 * Whether less than `limitMs` have passed since a moment. False if the moment is in the future, as after the clock was
 * set back.
 */
export const isWithin = (limitMs: number, since: number, now: number): boolean => now >= since && now - since < limitMs;

export const deviceClock: Clock = {
  now: () => Date.now(),
  passed: () => performance.now(),
  after(ms, work) {
    const timer = setTimeout(work, ms);
    return () => clearTimeout(timer);
  },
};

/** What a step function gets for an event. It adds side effects to `effects`, which run after it. */
export type Turn<Effect> = { now: number; random(): number; effects: Effect[] };

type State<Event> = { due: Due<Event> | null };

type Setup<S, Event, Effect, Look> = {
  start: S;
  step(state: S, event: Event, turn: Turn<Effect> & Look): S;
  /** Further values for the step function, such as settings; read again for each event. */
  look(): Look;
  /** Runs a side effect; must not throw or reject. Results are sent as events. */
  perform(effect: Effect, send: (event: Event) => void): void;
  /** Called after each event that changed the state. */
  follow?(state: S, before: S): void;
  /** Whether the timer runs. After a pause, an event that is overdue is sent at once. */
  isAwake(state: S): boolean;
  clock?: Clock;
  random?(): number;
};

export type Machine<S, Event> = StoreApi<S> & {
  send(event: Event): void;
  /** Stops the timer; later events are ignored. */
  close(): void;
};

/**
 * A state machine: the step function handles one event after the other, then its side effects run. One timer sends the
 * event that is due. An event sent while another one is handled waits in a queue.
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
    // Remembers how long the event has to wait: setting the clock back during a pause must not make the wait longer.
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
