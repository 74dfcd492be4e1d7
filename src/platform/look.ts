import { type RefCallback, useSyncExternalStore } from 'react';

type Followed = { subscribe(onChange: () => void): () => void };

/**
 * How a view looks by the state of a store: `const { ref, style } = useLook(machine, () => LOOKS[…])`. In a browser it
 * follows without being drawn again, which is most of what a typed letter costs.
 *
 * Looks are fixed objects with the same properties each. None of these moves other views, and their values mean the same
 * to both sides: colours, opacity, `'scale(1.2)'`, and what stands below.
 */
export function useLook<Look extends object>(
  { subscribe }: Followed,
  look: () => Look,
): { ref?: RefCallback<unknown>; style: Look } {
  return { style: useSyncExternalStore(subscribe, look, look) };
}

type Visibility = { opacity?: number };

export const SEEN: Visibility = { opacity: 1 };

/** Neither read aloud nor found by searching the page. */
export const UNSEEN: Visibility = { opacity: 0 };

export const movedRight = (points: number): { transform: object[] | string } => ({
  transform: [{ translateX: points }],
});
