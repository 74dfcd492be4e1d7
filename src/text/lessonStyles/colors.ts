import { type AppTheme, darkTheme, lightTheme, useAppTheme } from '@/app/theme/themes';

/** The lesson's own colours, over those of the theme. */
const colorsOf = ({ colors, custom }: Pick<AppTheme, 'colors' | 'custom'>) => ({
  ...colors,
  ...custom.learnLegacy.screen,
});

export const lessonColors = { light: colorsOf(lightTheme), dark: colorsOf(darkTheme) };

/** What the style sheet has beside the palette. */
export const sheetColors = {
  sentenceProgress: { ground: '#F3F4F6', done: '#7E5CFF' },
  copyStatsDark: { borderColor: 'rgba(255,255,255,0.08)', backgroundColor: 'rgba(15,23,42,0.82)' },
  /** The way out of a paused lesson: quieter than the way on. */
  exit: 'rgba(255,255,255,0.72)',
  /** The upper sign of a key, in the dark. */
  upperSign: 'rgba(255,255,255,0.72)',
};

export const useLessonColors = () => lessonColors[useAppTheme().dark ? 'dark' : 'light'];
