/** Starts the app after loading polyfills. Phones need none. */
export const afterPolyfills = (start: () => void): void => start();
