import type { afterPolyfills as contract } from './polyfills';

/** Defined in `public/index.html`: shows a message with a button to try again. */
declare const offerRetry: (reason: string) => void;

/** `with` is the newest method that the polyfills add, so a browser that has it needs none of them. */
const isComplete = 'with' in Array.prototype;

const SLOW_AFTER_MS = 15_000;

export const afterPolyfills = ((start) => {
  if (isComplete) return start();
  const timer = setTimeout(offerRetry, SLOW_AFTER_MS, '网络较慢，还在加载，请再等一会儿');
  import('./olderBrowsers')
    .finally(() => clearTimeout(timer))
    .then(start, () => offerRetry('加载失败，请检查网络后重试'));
}) satisfies typeof contract;
