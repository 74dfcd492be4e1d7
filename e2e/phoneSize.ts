/** The window of a common phone. With the keyboard open: `{ ...PHONE, height: 500 }`. */
export const PHONE = { width: 390, height: 844 };
