/*
 * Draws an icon button and, when a `panel` is given, a dialog that shows it. The component keeps
 * no state: the parent owns `isActive`, which sets both the button's look and the dialog's
 * visibility. A tap on the button and a request to close the dialog both end in `onPress`, so a
 * parent with a panel has to flip `isActive` there.
 */
import type { ComponentType, ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon, type IconName } from '@/app/components/Icon';
import { useAppTheme } from '@/app/theme/themes';
import { styles as lessonStyles } from '@/text/lessonStyles';
import { ACTIVE_BUTTON_IN_DARK, PANEL_VEIL } from './colors';

type GlyphProps<Name> = { name: Name; size?: number; color?: string };

type ToolbarButtonProps<Name> = {
  label: string;
  icon?: Name;
  iconComponent?: ComponentType<GlyphProps<Name>>;
  iconSize?: number;
  iconColor?: string;
  iconActiveColor?: string;
  /** Shown instead of the icon. */
  children?: ReactNode;
  isActive?: boolean;
  /** Called for a tap on the button, and for a tap outside the open panel. */
  onPress?: () => void;
  /** Shown over the page while `isActive`. */
  panel?: ReactNode;
  style?: StyleProp<ViewStyle>;
  activeStyle?: StyleProp<ViewStyle>;
};

/** The small icon button of the lesson's toolbar and of the word popup. */
export function ToolbarButton<Name extends string = IconName>(props: ToolbarButtonProps<Name>) {
  // `iconActiveColor` falls back to `iconColor`, which must therefore be destructured before it.
  const { label, icon, iconSize = 20, iconColor, iconActiveColor = iconColor, children } = props;
  const { isActive = false, onPress, panel, style, activeStyle } = props;
  const { dark } = useAppTheme();
  // The cast widens the names that `Icon` takes to plain strings, because `Name` may be another
  // set of names when `iconComponent` is given.
  const Glyph = props.iconComponent ?? (Icon as ComponentType<GlyphProps<string>>);
  // A given `activeStyle` replaces the theme's active look instead of being added to it.
  const activeLook = activeStyle ?? (dark ? styles.activeInDark : lessonStyles.toolbarIconBtnActive);
  const close = () => onPress?.();
  return (
    <View style={lessonStyles.tooltipContainer}>
      <Pressable
        role="button"
        aria-label={label}
        onPress={onPress}
        style={[lessonStyles.toolbarIconBtn, style, isActive && activeLook]}
      >
        {children ??
          (icon ? <Glyph name={icon} size={iconSize} color={isActive ? iconActiveColor : iconColor} /> : null)}
      </Pressable>
      {panel ? (
        <DialogWindow visible={isActive} title={label} onClose={close}>
          <DialogCard onVeilPress={close} veil={PANEL_VEIL} sideMargin={16} style={styles.panel}>
            {panel}
          </DialogCard>
        </DialogWindow>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  activeInDark: { backgroundColor: ACTIVE_BUTTON_IN_DARK },
  panel: { width: 'auto', maxWidth: '100%', backgroundColor: 'transparent' },
});
