import { shanghaiDay } from '@/app/values/days';
import { createQueue } from '@/app/values/queue';

/**
 * Counts the seconds studied on this device while the cloud's study time is being downloaded, and adds them to the
 * download, as the cloud doesn't have them yet.
 */
export function createOwnSeconds() {
  const exchanges = createQueue();
  /** Seconds since the app's start, and how many of them were uploaded. */
  let [counted, sent] = [0, 0];
  return {
    count(seconds: number): void {
      counted += seconds;
    },
    /**
     * Runs a download. `onTop` returns today's seconds that were counted since the request, and so are missing in the
     * reply.
     */
    ask<Result>(work: (onTop: (day: string) => number) => Promise<Result>): Promise<Result> {
      const [askedAt, today] = [counted, shanghaiDay(Date.now())];
      const onTop = (day: string) =>
        day === today && day === shanghaiDay(Date.now()) ? counted - Math.max(askedAt, sent) : 0;
      return exchanges.run(() => work(onTop));
    },
    /** Uploads, but never during a download: that would contain the uploaded seconds, and they would count twice. */
    send<Result>(work: () => Promise<Result>): Promise<Result> {
      return exchanges.run(() => {
        sent = counted;
        return work();
      });
    },
  };
}
