import { shanghaiDay } from '@/app/values/days';
import { createQueue } from '@/app/values/queue';

/** Finds the seconds that were studied during a download, and so are missing in it. */
export function createOwnSeconds() {
  const syncs = createQueue();
  /** Study seconds since the app's start. */
  let [counted, uploaded] = [0, 0];
  return {
    count(seconds: number): void {
      counted += seconds;
    },
    download<Result>(work: (missingSeconds: (day: string) => number) => Promise<Result>): Promise<Result> {
      const [countedBefore, today] = [counted, shanghaiDay(Date.now())];
      const missingSeconds = (day: string) =>
        day === today && day === shanghaiDay(Date.now()) ? counted - Math.max(countedBefore, uploaded) : 0;
      return syncs.run(() => work(missingSeconds));
    },
    hasUnsent: (): boolean => counted > uploaded,
    /** Waits for a running download: its reply could contain the uploaded seconds, which would then count twice. */
    upload<Result>(work: () => Promise<Result>): Promise<Result> {
      return syncs.run(() => {
        uploaded = counted;
        return work();
      });
    },
  };
}
