import type { Clip, ClipEnd, OpenClip } from './audioClip';

/** Audio elements are reused: some browsers only play those that a tap has started before. */
const idle: HTMLAudioElement[] = [];
const MAX_IDLE = 4;

export const openClip = ((file) => {
  const element = idle.pop() ?? new Audio();
  element.preload = 'auto';
  element.src = String(file);
  let end: (result: ClipEnd) => void = () => {};
  const clip: Clip = {
    play({ from = 0, to, rate, volume }) {
      clip.stop();
      return new Promise((resolve) => {
        const listening = new AbortController();
        const on = (event: string, listen: () => void) =>
          element.addEventListener(event, listen, { signal: listening.signal });
        let timer: ReturnType<typeof setTimeout> | undefined;
        const endThis = (result: ClipEnd) => {
          if (end !== endThis) return; // stopped already
          end = () => {};
          clearTimeout(timer);
          listening.abort();
          element.pause();
          element.onplay = () => element.pause(); // after a phone call, browsers would play the rest
          resolve(result);
        };
        end = endThis;
        on('playing', () => {
          clearTimeout(timer);
          if (to !== undefined) timer = setTimeout(() => endThis('ended'), (to - element.currentTime * 1000) / rate);
        });
        on('ended', () => endThis('ended'));
        on('error', () => endThis('failed'));
        // The event can be a late one from the previous play: then `paused` is false.
        on('pause', () => element.paused && !element.ended && endThis('stopped'));
        element.onplay = null;
        element.volume = volume;
        element.playbackRate = rate;
        if (element.currentTime !== from / 1000) element.currentTime = from / 1000;
        // Browsers also refuse to play before the learner's first tap: only `NotSupportedError` means a broken file.
        element.play().catch(({ name }) => endThis(name === 'NotSupportedError' ? 'failed' : 'stopped'));
      });
    },
    stop: () => end('stopped'),
    length: () => (Number.isFinite(element.duration) ? element.duration * 1000 : 0),
    release() {
      clip.stop();
      element.removeAttribute('src');
      element.load();
      if (idle.length < MAX_IDLE) idle.push(element);
    },
  };
  return clip;
}) satisfies OpenClip;
