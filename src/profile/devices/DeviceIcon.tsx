/*
 * Draws the square at the start of a device's row. The brand lookup yields either a name for a
 * coloured tile or a sign from the icon font, and both are drawn in a cell of the same size, so
 * the rows line up.
 */
import { StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { resolveDeviceIcon } from './brands';
import type { DeviceItem } from './deviceList';

/** The logo of a phone's maker or of a browser, or else a general icon. */
export function DeviceIcon({ device }: { device: DeviceItem }) {
  const { colors } = useAppTheme();
  const icon = resolveDeviceIcon(device);
  // The presence of "label" tells the two shapes of BrandIcon apart and lets TypeScript accept
  // tile and fontSize here.
  if (icon && 'label' in icon) {
    return (
      <View style={[styles.cell, { backgroundColor: icon.tile }]}>
        <Label numberOfLines={1} style={[styles.name, { color: icon.color, fontSize: icon.fontSize }]}>
          {icon.label}
        </Label>
      </View>
    );
  }
  // Without a known brand, icon is undefined, and both the sign and its colour fall back to the
  // general phone.
  return (
    <View style={[styles.cell, { backgroundColor: colors.surface }]}>
      <Icon name={icon?.sign ?? 'cellphone'} size={24} color={icon?.color ?? colors.onSurfaceVariant} />
    </View>
  );
}

const styles = StyleSheet.create({
  cell: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  name: { lineHeight: 16, fontWeight: '900', textAlign: 'center' },
});
