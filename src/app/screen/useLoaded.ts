import { useCallback, useEffect, useState } from 'react';
import { messageOf } from '@/app/requests/errorWording';
import { isUnanswered, useAskUntilAnswered } from './useAskUntilAnswered';

export type Loaded<Value> = (
  | { state: 'loaded'; value: Value }
  /** There is no reply yet, or the last request has failed. */
  | { state: 'loading' | 'failed'; value: null }
) & {
  /** Also true during a refresh, while the last value is still shown. */
  isLoading: boolean;
  /** Why the last request failed, even if an older value is still shown. */
  error: unknown;
  retry: () => void;
};

type Reply<Value> = { load: () => Promise<Value>; attempt: number; value: Value | null; error: unknown };

/** Each new `load` function starts a request, so keep the function with `useCallback`. */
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
