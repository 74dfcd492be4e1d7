/**
 * Pauses or resumes the endless animations in a view. Nothing to do on Android: only in browsers they slow down typing.
 */
export const holdMotion = (_view: unknown, _isHeld: boolean): void => {};
