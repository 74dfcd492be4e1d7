/** The font of the app's interface. It has no Chinese characters, so the device's own font is used for them. */
export const TEXT_FONT = 'Roboto';
