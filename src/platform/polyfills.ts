/** Only older browsers need polyfills. */
export const afterPolyfills = (start: () => void): void => start();
