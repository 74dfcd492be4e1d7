/*
 * Keeps the device's setting for reduced motion in a module variable, so that it can be read
 * synchronously, outside components too. It is false until the first answer arrives. Answers and
 * later changes go through `learn`, which stores the value before it tells the subscribed
 * components, since they read it again at once.
 */
import { useSyncExternalStore } from 'react';
import { AccessibilityInfo } from 'react-native';

let isReduced = false;
const listeners = new Set<() => void>();

function learn(answer: boolean): void {
  isReduced = answer;
  listeners.forEach((listener) => listener());
}

// A failed query is ignored and leaves the value as it is.
AccessibilityInfo.isReduceMotionEnabled().then(learn, () => {});
AccessibilityInfo.addEventListener('reduceMotionChanged', learn);

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Whether the learner has turned off animations in the device's settings. */
export const isMotionReduced = (): boolean => isReduced;

export const useReduceMotion = (): boolean => useSyncExternalStore(subscribe, isMotionReduced);
