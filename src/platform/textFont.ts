/** Roboto has no Chinese characters: the device's own font shows them. */
export const TEXT_FONT = 'Roboto';
