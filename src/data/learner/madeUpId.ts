// The services import this file too, so it imports nothing.

/**
 * Removes a phone number from a device's id. Earlier versions put the first learner's number into it, and on a shared
 * computer the next learner signed in under that.
 */
export const withoutPhone = (id: string): string => id.replace(/^android_(?:\d+|unknown)_(?=\d)/, 'device_');
