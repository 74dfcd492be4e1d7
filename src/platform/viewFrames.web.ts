import type { PlayFrames } from './viewFrames';

// The browser itself animates, since React Native's `Animated` runs a script for each frame, too slow for many cards.

export const playFrames: PlayFrames | null = (view, frames, { durationMs, runs, onEnd }) => {
  const element = view as HTMLElement;
  const animation = element.animate([...frames], {
    duration: durationMs,
    iterations: runs,
    fill: 'both',
  });
  animation.addEventListener('finish', onEnd);
  return {
    stop() {
      animation.removeEventListener('finish', onEnd);
      animation.cancel();
    },
  };
};
