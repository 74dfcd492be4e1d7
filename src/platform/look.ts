import { type RefCallback, useSyncExternalStore } from 'react';

type Followed = { subscribe(onChange: () => void): () => void };

/**
 * In a browser, a change of the store changes only the style: a re-render after each key press would be slow.
 *
 * All looks of a view need the same CSS properties, since a new look doesn't remove those of the last one.
 */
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
