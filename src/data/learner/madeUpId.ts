// The services use this file, too. It must import nothing, as they can't resolve the app's paths.

/** Removes the learner's phone number, which earlier versions of the app wrote into the device's id. */
export const withoutPhone = (id: string): string => id.replace(/^android_(?:\d+|unknown)_(?=\d)/, 'device_');
