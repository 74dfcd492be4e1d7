import { type RefCallback, useSyncExternalStore } from 'react';

type Followed = { subscribe(onChange: () => void): () => void };

/**
 * Styles a view by the state of a store: `const { ref, style } = useLook(machine, () => LOOKS[…])`. In a browser the
 * style changes without a re-render, which would be slow for each typed letter.
 *
 * All looks of a view are constants with the same properties. Use only styles that don't change the layout and are
 * valid in CSS, too: colours, opacity, `'scale(1.2)'`, and `SEEN`, `UNSEEN` and `movedRight` from this file.
 */
export function useLook<Look extends object>(
  { subscribe }: Followed,
  look: () => Look,
): { ref?: RefCallback<unknown>; style: Look } {
  return { style: useSyncExternalStore(subscribe, look, look) };
}

type Visibility = { opacity?: number };

export const SEEN: Visibility = { opacity: 1 };

/** Hides a view, in a browser also from screen readers and the page's search. */
export const UNSEEN: Visibility = { opacity: 0 };

export const movedRight = (points: number): { transform: object[] | string } => ({
  transform: [{ translateX: points }],
});
