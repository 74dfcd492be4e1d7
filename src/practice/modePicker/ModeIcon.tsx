/*
 * Draws a mode's icon on a coloured square tile that scales with one given size.
 */
import { StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { useAppTheme } from '@/app/theme/themes';
import { getModeIconStyle } from './looks';
import type { PracticeCard } from './modes';

/**
 * Corner and icon are fractions of `size`: at 42 the radius is 11.76 and the icon is round(21.84)
 * = 22.
 */
export function ModeIcon({ mode, size }: { mode: PracticeCard; size: number }) {
  const { backgroundColor, color } = getModeIconStyle(mode, useAppTheme().dark);
  return (
    <View style={[own.tile, { width: size, height: size, borderRadius: size * 0.28, backgroundColor }]}>
      <Icon name={mode.icon} size={Math.round(size * 0.52)} color={color} />
    </View>
  );
}

const own = StyleSheet.create({ tile: { alignItems: 'center', justifyContent: 'center' } });
