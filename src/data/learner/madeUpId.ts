// The services use this file too, but can't resolve the paths of the app's imports: so it has none.

/** Removes the learner's phone number, which earlier versions of the app wrote into the device's id. */
export const withoutPhone = (id: string): string => id.replace(/^android_(?:\d+|unknown)_(?=\d)/, 'device_');
