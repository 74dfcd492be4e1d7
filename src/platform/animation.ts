/**
 * Animations given this flag run on the native side.
 */
export const useNativeDriver: boolean = true;
