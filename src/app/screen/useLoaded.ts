import { useCallback, useEffect, useState } from 'react';
import { messageOf } from '@/app/requests/errorWording';
import { isUnanswered, useAskUntilAnswered } from './useAskUntilAnswered';

export type Loaded<Value> = (
  | { state: 'loaded'; value: Value }
  /** There is no reply yet, or the last request has failed. */
  | { state: 'loading' | 'failed'; value: null }
) & {
  /** A request is running: the first one, or a refresh while the last value is still shown. */
  isLoading: boolean;
  /** Why the last request failed, also while an older value is still shown. */
  error: unknown;
  /** Sends the request again, after a failure or to refresh the value. */
  retry: () => void;
};

type Reply<Value> = { load: () => Promise<Value>; attempt: number; value: Value | null; error: unknown };

/**
 * Loads data for a page. A new `load` function starts a new request, so wrap it in `useCallback` or define it outside
 * of the component. Outdated replies are ignored. Without a network, it retries until there is a reply. `failureText`
 * begins the log line of a failure.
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
