import { useEffect, useEffectEvent } from 'react';
import { statusOf } from '@/app/requests/errorWording';

/** Between attempts while nothing answers: twice as long each time, so that a forgotten page rests. */
const FIRST_RETRY_MS = 3000;
const LONGEST_RETRY_MS = 60_000;

/** A request that nothing has answered may be answered later. One that was refused won't. */
export const isUnanswered = (failure: unknown): boolean => Boolean(failure) && !statusOf(failure);

/**
 * While nothing answers, asks again, unseen: a page that was opened without a network fills by itself once there is one.
 * `take` gets the first answer, which may be a refusal.
 */
export function useAskUntilAnswered<Value>(
  isWaiting: boolean,
  load: () => Promise<Value>,
  take: (answer: { value: Value } | { error: unknown }) => void,
): void {
  const loadNow = useEffectEvent(load);
  const takeNow = useEffectEvent(take);
  useEffect(() => {
    if (!isWaiting) return;
    let isOver = false;
    let timer: ReturnType<typeof setTimeout>;
    const askIn = (delay: number): void => {
      timer = setTimeout(() => {
        loadNow().then(
          (value) => !isOver && takeNow({ value }),
          (error) => {
            if (isOver) return;
            if (statusOf(error)) takeNow({ error });
            else askIn(Math.min(2 * delay, LONGEST_RETRY_MS));
          },
        );
      }, delay);
    };
    askIn(FIRST_RETRY_MS);
    return () => {
      isOver = true;
      clearTimeout(timer);
    };
  }, [isWaiting]);
}
