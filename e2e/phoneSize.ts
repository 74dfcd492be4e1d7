/** With an open keyboard: `{ ...PHONE, height: 500 }`. */
export const PHONE = { width: 390, height: 844 };
