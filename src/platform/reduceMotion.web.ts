/*
 * Reads the setting for reduced motion from a media query at each call, so there is no copy to
 * keep in step. Without `matchMedia`, motion counts as not reduced and nothing is subscribed.
 */
import { useSyncExternalStore } from 'react';
import type { isMotionReduced as contract, useReduceMotion as hookContract } from './reduceMotion';

const query = window.matchMedia?.('(prefers-reduced-motion: reduce)');

function subscribe(listener: () => void): () => void {
  query?.addEventListener('change', listener);
  return () => query?.removeEventListener('change', listener);
}

export const isMotionReduced = (() => query?.matches ?? false) satisfies typeof contract;

export const useReduceMotion = (() => useSyncExternalStore(subscribe, isMotionReduced)) satisfies typeof hookContract;
