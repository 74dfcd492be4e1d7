import { type AppTheme, darkTheme, lightTheme, useAppTheme } from '@/app/theme/themes';

/** The theme's colours, some of them replaced by the lesson's own. */
const colorsOf = ({ colors, custom }: Pick<AppTheme, 'colors' | 'custom'>) => ({
  ...colors,
  ...custom.learnLegacy.screen,
});

export const lessonColors = { light: colorsOf(lightTheme), dark: colorsOf(darkTheme) };

/** Further colours of the lesson's styles, which aren't in the theme. */
export const sheetColors = {
  sentenceProgress: { ground: '#F3F4F6', done: '#7E5CFF' },
  copyStatsDark: { borderColor: 'rgba(255,255,255,0.08)', backgroundColor: 'rgba(15,23,42,0.82)' },
  /** The button that leaves a paused lesson. */
  exit: 'rgba(255,255,255,0.72)',
  /** The upper character on a key of the pictured keyboard, in dark mode. */
  upperSign: 'rgba(255,255,255,0.72)',
};

export const useLessonColors = () => lessonColors[useAppTheme().dark ? 'dark' : 'light'];
