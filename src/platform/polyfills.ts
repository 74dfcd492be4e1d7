/**
 * Calls `start` synchronously, since nothing has to be loaded first.
 */
export const afterPolyfills = (start: () => void): void => start();
