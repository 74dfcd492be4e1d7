/** Pauses or resumes endless animations, which slow down typing in browsers. */
export const holdMotion = (_view: unknown, _isHeld: boolean): void => {};
