/** Starts the app once no other tab runs it. On Android there is only one window. */
export const startAlone = (start: () => void): void => start();
