/** Starts the app with all that it uses of the language; phones bring it along. */
export const afterPolyfills = (start: () => void): void => start();
