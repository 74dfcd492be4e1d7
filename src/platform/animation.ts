/** Whether the device itself can run an animation, whatever the app is busy with. */
export const useNativeDriver: boolean = true;
