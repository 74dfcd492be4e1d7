import type { PlayFrames } from './viewFrames';

// React Native's `Animated` sets each view's style by script, which is too slow for a dozen moving cards on a cheap
// phone. The browser's own animations need no script.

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
