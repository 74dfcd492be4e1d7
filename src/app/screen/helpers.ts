// Ready for future pages: none uses these hooks yet.

import { useCallback, useEffect, useRef, useState } from 'react';

export function useLoading(initial = false) {
  const [loading, setLoading] = useState(initial);
  const [error, setError] = useState<unknown>(null);
  // Stores a failure and also throws it again, so the caller still has to handle the rejection.
  // The empty dependency list keeps the function the same in each render.
  const withLoading = useCallback(async <Result>(task: () => Promise<Result>): Promise<Result> => {
    setLoading(true);
    setError(null);
    try {
      return await task();
    } catch (failure) {
      setError(failure);
      throw failure;
    } finally {
      setLoading(false);
    }
  }, []);
  const reset = useCallback(() => {
    setLoading(false);
    setError(null);
  }, []);
  return { loading, setLoading, error, setError, withLoading, reset };
}

export function useDebounce<Value>(value: Value, delay = 500): Value {
  const [settled, setSettled] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(value), delay);
    // Each change cancels the timer before it: with 500 ms, changes at 0 and 400 ms settle once,
    // at 900 ms.
    return () => clearTimeout(timer);
  }, [value, delay]);
  return settled;
}

export function useMount(callback?: () => void): void {
  // A ref keeps its initial value, so later callbacks are ignored.
  const first = useRef(callback);
  useEffect(() => {
    first.current?.();
  }, []);
}
