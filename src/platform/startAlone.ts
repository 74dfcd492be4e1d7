/** Starts the app where no other window of it is at work. Android has one window. */
export const startAlone = (start: () => void): void => start();
