import type { afterPolyfills as contract } from './polyfills';

/** Defined in `public/index.html`. */
declare const offerRetry: (reason: string) => void;

/** Chrome 110 and Safari 16 were the first to have all that the app uses. Only older browsers fetch what they lack. */
const isComplete = 'with' in Array.prototype;

/** The page waits no longer for its first script by now, and nobody else would tell of a request that hangs. */
const SLOW_AFTER_MS = 15_000;

export const afterPolyfills = ((start) => {
  if (isComplete) return start();
  const timer = setTimeout(offerRetry, SLOW_AFTER_MS, '网络较慢，还在加载，请再等一会儿');
  import('./olderBrowsers')
    .finally(() => clearTimeout(timer))
    .then(start, () => offerRetry('加载失败，请检查网络后重试'));
}) satisfies typeof contract;
