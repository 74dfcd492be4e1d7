// The simulated time of a storm, which jumps from one event to the next. It doesn't depend on the speed of this
// machine, so the same storm always takes the same course.

const RealDate = Date;

/** Lets all promises resolve that don't wait for an event. `setImmediate` would be slower. */
const turn = () => new Promise<void>((resolve) => process.nextTick(resolve));

/** What happens at a simulated moment. The simulated time stands still until the returned promise has resolved. */
type Work = () => void | Promise<void>;

type Event = { at: number; work: Work };

export class Time {
  now: number;
  #events: Event[] = [];

  /** Replaces the global `Date`, so that the whole program has this time. */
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

  /** Runs `work` after `delay` ms. Gives a function that cancels it. */
  after(delay: number, work: Work): () => void {
    const event = { at: this.now + Math.max(0, delay), work };
    // Events at the same moment happen in the order in which they were planned.
    let place = this.#events.length;
    while (place && this.#events[place - 1]!.at > event.at) place -= 1;
    this.#events.splice(place, 0, event);
    return () => {
      event.work = () => {};
    };
  }

  /** Lets time pass until `isDone`, at most for `limit` ms. */
  async pass(limit: number, isDone = () => false): Promise<void> {
    const end = this.now + limit;
    await turn();
    while (!isDone()) {
      const next = this.#events[0];
      if (!next || next.at > end) {
        this.now = end;
        return;
      }
      this.#events.shift();
      this.now = next.at;
      await next.work();
      await turn(); // everything that follows from it without a wait
    }
  }

  /** Lets time pass until `work` is done, and gives its result. Throws if that takes longer than `limit` ms. */
  async until<Result>(work: Promise<Result>, limit: number, name: string): Promise<Result> {
    let isDone = false;
    const end = () => {
      isDone = true;
    };
    work.then(end, end);
    await this.pass(limit, () => isDone);
    if (!isDone) throw new Error(`${name} waits for ever`);
    return work;
  }
}
