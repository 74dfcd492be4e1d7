import type { afterPolyfills as contract } from './polyfills';

/** Of `public/index.html`. */
declare const offerRetry: (reason: string) => void;

/** Chrome 110 and Safari 16 were the first to have all of it. Only older browsers fetch what they lack. */
const isComplete = 'with' in Array.prototype;

export const afterPolyfills = ((start) => {
  if (isComplete) return start();
  import('./olderBrowsers').then(start, () => offerRetry('加载失败，请检查网络后重试'));
}) satisfies typeof contract;
