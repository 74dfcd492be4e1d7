// The services use this file, too. It must import nothing, as they can't resolve the app's paths.

/** Removes the learner's phone number, which the older form of a device's id contains. */
export const withoutPhone = (id: string): string => id.replace(/^android_(?:\d+|unknown)_(?=\d)/, 'device_');
