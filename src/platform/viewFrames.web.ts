import type { PlayFrames } from './viewFrames';

// React Native's `Animated` needs a script for each frame, too slow for a dozen cards on a cheap phone.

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
