/*
 * Draws a small menu above the panel that contains it. A transparent veil lies beneath the menu
 * and takes presses beside it, which close the menu, as the back layer does.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Veil } from '@/app/components/DialogCard';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useBackLayer } from '@/app/screen/useBackLayer';
import { useAppTheme } from '@/app/theme/themes';
import { componentShadows, shape } from '@/app/theme/tokens';

/**
 * The label is also the React key, so two entries of one menu need different labels.
 */
export type MenuEntry = { label: string; icon: IconName; color: string; onPress: () => void };

/**
 * Pressing an entry calls only its own onPress, so that handler has to close the menu if it should
 * go away.
 */
export function BookMenu({ entries, onClose }: { entries: readonly MenuEntry[]; onClose: () => void }) {
  // Always active, so the menu must be mounted only while it is open.
  useBackLayer(true, onClose);
  const { colors } = useAppTheme();
  return (
    <>
      <Veil color="transparent" onPress={onClose} />
      <View role="menu" style={[styles.menu, { backgroundColor: colors.surface, borderColor: colors.outlineVariant }]}>
        {entries.map(({ label, icon, color, onPress }, position) => (
          <Pressable
            key={label}
            role="menuitem"
            onPress={onPress}
            style={({ pressed }) => [
              styles.entry,
              position > 0 && styles.divided,
              { borderColor: colors.outlineVariant },
              pressed && styles.pressed,
            ]}
          >
            <Icon name={icon} size={20} color={color} />
            <Label style={[styles.text, { color }]}>{label}</Label>
          </Pressable>
        ))}
      </View>
    </>
  );
}

/**
 * The menu is placed absolutely within the parent's box, since the component adds no wrapper of
 * its own.
 */
const styles = StyleSheet.create({
  menu: {
    ...componentShadows.dropdown,
    position: 'absolute',
    top: 64,
    right: 48,
    minWidth: 168,
    borderWidth: 1,
    borderRadius: shape.card,
  },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48, paddingHorizontal: 16 },
  divided: { borderTopWidth: StyleSheet.hairlineWidth },
  pressed: { opacity: 0.6 },
  text: { fontSize: 15, lineHeight: 20 },
});
