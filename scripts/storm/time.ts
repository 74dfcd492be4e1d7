// Time as it passes for the devices and the services of a storm: from one event straight to the next. Nothing in it
// depends on the speed of this machine, so the same storm takes the same course every time.

const RealDate = Date;

/** Until all promises that can be kept without a wait are kept; `setImmediate` would ask the system each time. */
const turn = () => new Promise<void>((resolve) => process.nextTick(resolve));

/** What the work gives back is waited for: time stands still meanwhile. */
type Work = () => void | Promise<void>;

type Event = { at: number; work: Work };

export class Time {
  now: number;
  #events: Event[] = [];

  /** From here on, whoever in this program asks for the date is told this time. */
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

  /** Gives a function that cancels the event. */
  after(delay: number, work: Work): () => void {
    const event = { at: this.now + Math.max(0, delay), work };
    // Of two events at one moment the first that was planned comes first.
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

  /** What the work comes to. Rejects when it takes longer than `limit` ms. */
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
