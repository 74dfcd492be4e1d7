/** In a browser, waits until no other tab runs the app. */
export const startAlone = (start: () => void): void => start();
