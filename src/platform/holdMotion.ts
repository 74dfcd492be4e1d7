/** In browsers, pauses or resumes endless animations, which slow down typing there. Does nothing on Android. */
export const holdMotion = (_view: unknown, _isHeld: boolean): void => {};
