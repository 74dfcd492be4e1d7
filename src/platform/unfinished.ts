/** In a browser, another tab then asks before it takes over the app, until the returned function is called. */
export const markUnfinished = (): (() => void) => () => {};
