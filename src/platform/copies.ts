/** Under keys that begin so stands what can be fetched again. */
export const COPY_PREFIX = '@cache_';

export const isCopy = (key: string): boolean => key.startsWith(COPY_PREFIX);
