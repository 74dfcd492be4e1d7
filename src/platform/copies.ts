/** Marks the keys of downloads, which can be deleted when the device is full. */
export const COPY_PREFIX = '@cache_';

export const isCopy = (key: string): boolean => key.startsWith(COPY_PREFIX);
