import { useEffect, useEffectEvent } from 'react';
import { statusOf } from '@/app/requests/errorWording';

/** The delay doubles with each retry. */
const FIRST_RETRY_MS = 3000;
const LONGEST_RETRY_MS = 60_000;

/** A request that the service has refused isn't worth a retry. */
export const isUnanswered = (failure: unknown): boolean => Boolean(failure) && !statusOf(failure);

/** Retries until the service replies, so that a page opened without a network fills by itself later. */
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
