import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { useAppTheme } from '@/app/theme/themes';

export const ACCENT = '#7650FA';

/** What the pages of the knowledge base look like together. */
export function useKnowledgeLook() {
  const { dark, colors } = useAppTheme();
  return useMemo(() => {
    const border = dark ? '#2B3548' : '#E8E5F3';
    const card = { backgroundColor: colors.surface, borderColor: border, borderWidth: 1, borderRadius: 16 } as const;
    return {
      dark,
      colors,
      border,
      /** Readable as a text on a card, other than the accent itself in the dark. */
      accentInk: dark ? '#BBA8FF' : '#6D48F0',
      tint: dark ? '#221D3F' : '#F4F0FF',
      quiet: dark ? '#182133' : '#F8F7FC',
      card,
      ...StyleSheet.create({
        title: { color: colors.onSurface, fontWeight: '700' },
        text: { color: colors.onSurface },
        soft: { color: colors.onSurfaceVariant },
      }),
    };
  }, [dark, colors]);
}
