// The services call it too, so it imports nothing.

/**
 * What a device is called that has no id of its own. Earlier versions put the number of whoever first asked for a code into
 * it, and the next learner on a shared computer signed in under that.
 */
export const withoutPhone = (id: string): string => id.replace(/^android_(?:\d+|unknown)_(?=\d)/, 'device_');
