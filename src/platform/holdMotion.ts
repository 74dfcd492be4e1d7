/** Stops what moves for ever within a view, or lets it go on. Only browsers have work with it at every letter. */
export const holdMotion = (_view: unknown, _isHeld: boolean): void => {};
