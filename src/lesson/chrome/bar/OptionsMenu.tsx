/*
 * Shows a list of options as rows in a dialog, with a heading above and a cancel button below. The
 * component holds no state: the parent decides through `visible` whether it is shown, and the
 * veil, the cancel button and the window itself all report back through `onClose`. Choosing a row
 * calls `onClose` too, followed by the option's own action.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useAppTheme } from '@/app/theme/themes';
import { borderRadius } from '@/app/theme/tokens';

/**
 * `label` is the visible text and also the React key of the row, so it must be unique within a
 * list.
 */
export type Option = { icon: IconName; label: string; onPress: () => void };

type OptionsMenuProps = { visible: boolean; options: readonly Option[]; onClose: () => void };

/** A menu with the buttons for which a narrow toolbar has no room. */
export function OptionsMenu({ visible, options, onClose }: OptionsMenuProps) {
  const { colors } = useAppTheme();
  // The list and its rows share this border colour. The list draws the line at the top and each
  // row the line below itself, so no line is doubled.
  const line = { borderColor: colors.outlineVariant };
  return (
    <DialogWindow visible={visible} title="学习选项" onClose={onClose}>
      <DialogCard onVeilPress={onClose} style={own.card}>
        <Label role="heading" style={[own.title, { color: colors.onSurface }]}>
          学习选项
        </Label>
        <View style={[own.rows, line]}>
          {options.map(({ icon, label, onPress }) => (
            <Pressable
              key={label}
              role="button"
              onPress={() => {
                // The menu closes before the action runs. An action may open another panel, and a
                // close that came afterwards could shut that one instead.
                onClose();
                onPress();
              }}
              style={whenPressed([own.row, line])}
            >
              <Icon name={icon} size={18} color={colors.onSurfaceVariant} />
              <Label style={[own.label, { color: colors.onSurface }]}>{label}</Label>
            </Pressable>
          ))}
        </View>
        <Pressable
          role="button"
          onPress={onClose}
          style={whenPressed([own.cancel, { backgroundColor: colors.surfaceVariant }])}
        >
          <Label style={[own.label, { color: colors.onSurfaceVariant }]}>取消</Label>
        </Pressable>
      </DialogCard>
    </DialogWindow>
  );
}

/**
 * `minHeight` rather than `height` lets a row grow if its label needs more than one line.
 */
const own = StyleSheet.create({
  card: { maxWidth: 360, padding: 20 },
  title: { fontSize: 17, lineHeight: 24, fontWeight: 'bold' },
  rows: { marginTop: 14, borderTopWidth: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 50, borderBottomWidth: 1 },
  label: { fontSize: 15, lineHeight: 20 },
  cancel: { height: 42, marginTop: 16, borderRadius: borderRadius.md, alignItems: 'center', justifyContent: 'center' },
});
