/*
 * Builds one style sheet for the dictionary page from a theme and the window's `look`, by way of a
 * shared palette.
 */
import { StyleSheet } from 'react-native';
import type { AppTheme } from '@/app/theme/themes';
import { createLookupPalette, type Look } from './palette';
import { detailStyles } from './detail';
import { pickStyles } from './picks';
import { recentStyles } from './recent';
import { searchStyles } from './search';

export function createWordLookupStyles(theme: AppTheme, look: Look) {
  const palette = createLookupPalette(theme.dark, look);
  // The parts share one flat namespace: if two use the same name, the later one wins.
  const sheet = StyleSheet.create({
    ...searchStyles(palette),
    ...recentStyles(palette),
    ...pickStyles(palette),
    ...detailStyles(palette, look),
  });
  return { ...sheet, ...look, colors: palette.colors };
}

export type WordLookupStyles = ReturnType<typeof createWordLookupStyles>;
