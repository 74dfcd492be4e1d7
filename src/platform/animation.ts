/** Whether animations can run outside of JavaScript, so that they stay smooth while the app is busy. */
export const useNativeDriver: boolean = true;
