/** Needed only in browsers, where a pressed button takes the focus from a text field. */
export const keepFocus: object = {};
