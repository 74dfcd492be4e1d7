// The services use this file, too. It must import nothing, as they can't resolve the app's paths.

/** Earlier versions of the app wrote the learner's phone number into the device's id. */
export const withoutPhone = (id: string): string => id.replace(/^android_(?:\d+|unknown)_(?=\d)/, 'device_');
