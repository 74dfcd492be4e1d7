/** Storage keys with this prefix hold copies of downloads, which may be deleted to make room. */
export const COPY_PREFIX = '@cache_';

export const isCopy = (key: string): boolean => key.startsWith(COPY_PREFIX);
