import { type RefCallback, useSyncExternalStore } from 'react';

type Followed = { subscribe(onChange: () => void): () => void };

/** All styles that `look` returns must set the same properties: in browsers, a missing one keeps its old value. */
export function useLook<Look extends object>(
  { subscribe }: Followed,
  look: () => Look,
): { ref?: RefCallback<unknown>; style: Look } {
  return { style: useSyncExternalStore(subscribe, look, look) };
}

type Visibility = { opacity?: number };

export const SEEN: Visibility = { opacity: 1 };

export const UNSEEN: Visibility = { opacity: 0 };

export const movedRight = (points: number): { transform: object[] | string } => ({
  transform: [{ translateX: points }],
});
