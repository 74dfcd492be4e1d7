/** The family of the app's interface texts; Chinese letters come from the device. */
export const TEXT_FONT = 'Roboto';
