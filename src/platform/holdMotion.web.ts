/*
 * Pauses or plays the animations of a web element and its descendants; null has none.
 */
import type { holdMotion as contract } from './holdMotion';

export const holdMotion = ((view, isHeld) => {
  for (const animation of (view as HTMLElement | null)?.getAnimations({ subtree: true }) ?? []) {
    if (isHeld) animation.pause();
    else animation.play();
  }
}) satisfies typeof contract;
