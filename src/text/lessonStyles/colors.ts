import { type AppTheme, darkTheme, lightTheme, useAppTheme } from '@/app/theme/themes';

/** The lesson's own colours, over those of the theme. */
const colorsOf = ({ colors, custom }: Pick<AppTheme, 'colors' | 'custom'>) => ({
  ...colors,
  ...custom.learnLegacy.screen,
});

export const lessonColors = { light: colorsOf(lightTheme), dark: colorsOf(darkTheme) };

export const useLessonColors = () => lessonColors[useAppTheme().dark ? 'dark' : 'light'];
