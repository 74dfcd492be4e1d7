import type { PlayFrames } from './viewFrames';

// In a browser `Animated` sets each view's style by script, 60 times a second, which is too slow on a cheap phone with
// a dozen cards. The browser's own animations need no script.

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
