/*
 * Joins the app's theme with the knowledge pages' own colours, and adds a card style and text
 * styles made from both.
 */
import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { useAppTheme } from '@/app/theme/themes';
import { useKnowledgeColors } from './colors';

export function useKnowledgeLook() {
  const { dark, colors } = useAppTheme();
  const own = useKnowledgeColors();
  return useMemo(() => {
    const card = {
      backgroundColor: colors.surface,
      borderColor: own.border,
      borderWidth: 1,
      borderRadius: 16,
    } as const;
    // Order matters: `card` and the text styles replace a colour of the same name in `own`.
    return {
      dark,
      colors,
      ...own,
      card,
      ...StyleSheet.create({
        title: { color: colors.onSurface, fontWeight: '700' },
        text: { color: colors.onSurface },
        soft: { color: colors.onSurfaceVariant },
      }),
    };
  }, [dark, colors, own]);
}
