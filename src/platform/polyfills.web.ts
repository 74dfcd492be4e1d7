import type { afterPolyfills as contract } from './polyfills';

/** Defined in `public/index.html`: shows a message with a button to try again. */
declare const offerRetry: (reason: string) => void;

/** A browser with this method needs no polyfills, since it's the newest of those that they add. */
const isComplete = 'with' in Array.prototype;

const SLOW_AFTER_MS = 15_000;

export const afterPolyfills = ((start) => {
  if (isComplete) return start();
  const timer = setTimeout(offerRetry, SLOW_AFTER_MS, '网络较慢，还在加载，请再等一会儿');
  import('./olderBrowsers')
    .finally(() => clearTimeout(timer))
    .then(start, () => offerRetry('加载失败，请检查网络后重试'));
}) satisfies typeof contract;
