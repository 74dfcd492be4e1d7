/**
 * Browsers have no native animation driver, so JavaScript runs the animations.
 */
export const useNativeDriver: boolean = false;
