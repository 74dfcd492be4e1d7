/** Whether letters can be drawn: always on Android, where `app.config.ts` puts the fonts into the package. */
export const useFonts = (): boolean => true;
