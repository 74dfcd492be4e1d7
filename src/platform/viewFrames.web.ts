import type { PlayFrames } from './viewFrames';

// In a browser animated values are set by script, 60 times a second for each view: a cheap phone can't keep up with a
// dozen cards. What the browser knows beforehand it draws beside the script.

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
