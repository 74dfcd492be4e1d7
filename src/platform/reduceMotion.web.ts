import { useSyncExternalStore } from 'react';
import type { useReduceMotion as contract } from './reduceMotion';

const query = window.matchMedia?.('(prefers-reduced-motion: reduce)');

function subscribe(listener: () => void): () => void {
  query?.addEventListener('change', listener);
  return () => query?.removeEventListener('change', listener);
}

/** Known from the first frame on. */
export const useReduceMotion = (() =>
  useSyncExternalStore(subscribe, () => query?.matches ?? false)) satisfies typeof contract;
