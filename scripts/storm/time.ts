// Simulated time jumps from one event to the next, so a simulated year takes seconds. The same seed always gives the same
// run, however fast the machine is.

const RealDate = Date;

/** Runs all code that waits only for resolved promises. `setImmediate` would be slower. */
const runMicrotasks = () => new Promise<void>((resolve) => process.nextTick(resolve));

/** If the work returns a promise, the simulated clock stands still until it has resolved. */
type Work = () => void | Promise<void>;

type Event = { at: number; work: Work };

export class Time {
  now: number;
  #events: Event[] = [];

  /** Replaces the global `Date`, so that the services have the simulated time, too. */
  constructor(begin: string) {
    this.now = RealDate.parse(begin);
    const now = () => Math.floor(this.now);
    globalThis.Date = class extends RealDate {
      constructor(...given: [] | [number]) {
        super(...((given.length ? given : [now()]) as [number]));
      }
      static override now = now;
    } as DateConstructor;
  }

  /** Gives a function that cancels the work. */
  after(delayMs: number, work: Work): () => void {
    const event = { at: this.now + Math.max(0, delayMs), work };
    // Events at the same moment keep the order in which they were planned.
    let place = this.#events.length;
    while (place && this.#events[place - 1]!.at > event.at) place -= 1;
    this.#events.splice(place, 0, event);
    return () => {
      event.work = () => {};
    };
  }

  async pass(maxMs: number, isDone = () => false): Promise<void> {
    const end = this.now + maxMs;
    await runMicrotasks();
    while (!isDone()) {
      const next = this.#events[0];
      if (!next || next.at > end) {
        this.now = end;
        return;
      }
      this.#events.shift();
      this.now = next.at;
      await next.work();
      await runMicrotasks();
    }
  }

  /** Throws if `work` takes too long. */
  async until<Result>(work: Promise<Result>, maxMs: number, name: string): Promise<Result> {
    let isDone = false;
    const end = () => {
      isDone = true;
    };
    work.then(end, end);
    await this.pass(maxMs, () => isDone);
    if (!isDone) throw new Error(`${name} waits for ever`);
    return work;
  }
}
