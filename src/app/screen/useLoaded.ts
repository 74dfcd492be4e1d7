import { useCallback, useEffect, useState } from 'react';
import { messageOf } from '@/app/requests/errorWording';
import { isUnanswered, useAskUntilAnswered } from './useAskUntilAnswered';

export type Loaded<Value> = (
  | { state: 'loaded'; value: Value }
  /** Nothing has come yet, or the last attempt failed. */
  | { state: 'loading' | 'failed'; value: null }
) & {
  /** A request is under way: the first one, or a refresh of the value that is shown. */
  isLoading: boolean;
  /** Why the last attempt failed, also when an older value is still there. */
  error: unknown;
  /** Asks again: after a failure, or for something newer. */
  retry: () => void;
};

type Reply<Value> = { load: () => Promise<Value>; attempt: number; value: Value | null; error: unknown };

/**
 * Loads something for a page. Each `load` is a request of its own, so it comes from `useCallback` or stands outside of
 * the component. A reply that was overtaken by another request is dropped. `failureText` begins the line in the log.
 * Without a network it goes on asking, unseen: the page fills by itself once there is one.
 */
export function useLoaded<Value extends object>(load: () => Promise<Value>, failureText: string): Loaded<Value> {
  const [attempt, setAttempt] = useState(0);
  const [reply, setReply] = useState<Reply<Value>>();
  useEffect(() => {
    let isOvertaken = false;
    load().then(
      (value) => {
        if (!isOvertaken) setReply({ load, attempt, value, error: null });
      },
      (error) => {
        console.warn(failureText, messageOf(error));
        if (isOvertaken) return;
        setReply((last) => ({ load, attempt, value: last?.load === load ? last.value : null, error }));
      },
    );
    return () => {
      isOvertaken = true;
    };
  }, [load, attempt, failureText]);

  const retry = useCallback(() => setAttempt((last) => last + 1), []);
  const current = reply?.load === load ? reply : undefined;
  const isLoading = current?.attempt !== attempt;
  const isWaiting = !isLoading && !current?.value && isUnanswered(current?.error);
  useAskUntilAnswered(isWaiting, load, (answer) => setReply({ load, attempt, value: null, error: null, ...answer }));

  const status = { isLoading, error: isLoading ? null : current?.error, retry };
  if (current?.value) return { state: 'loaded', value: current.value, ...status };
  return { state: isLoading ? 'loading' : 'failed', value: null, ...status };
}
