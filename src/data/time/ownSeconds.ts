import { shanghaiDay } from '@/app/values/days';
import { createQueue } from '@/app/values/queue';

/**
 * What a clock counts here while the cloud's days are on their way: that comes on top of them, for no other device has
 * counted it. So a learner's devices add up when they are used by turns. Of what was counted before the cloud was
 * asked, the longer time holds: nobody knows whether the cloud has it already.
 */
export function createOwnSeconds() {
  const exchanges = createQueue();
  /** Seconds since the app's start, and how many of them the cloud may have. */
  let [counted, sent] = [0, 0];
  return {
    count(seconds: number): void {
      counted += seconds;
    },
    /** `onTop` gives the seconds to add to a day of the cloud's. A late reply adds none to a day that is over. */
    ask<Result>(work: (onTop: (day: string) => number) => Promise<Result>): Promise<Result> {
      const [askedAt, today] = [counted, shanghaiDay(Date.now())];
      const onTop = (day: string) =>
        day === today && day === shanghaiDay(Date.now()) ? counted - Math.max(askedAt, sent) : 0;
      return exchanges.run(() => work(onTop));
    },
    /** Never while the days come down, or what goes up would be taken for another device's. */
    send<Result>(work: () => Promise<Result>): Promise<Result> {
      return exchanges.run(() => {
        sent = counted;
        return work();
      });
    },
  };
}
