/*
 * Renders one button for each side panel that is available and reports a press to the parent as
 * that panel's kind. It keeps no state: the parent's flags decide which buttons appear, and
 * opening is left to `onOpen`. Both layouts draw from the same filtered list, so they agree on
 * order, icons and wording.
 */
import { View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { Press } from '../Press';
import { useIconColors } from '../styles/colors';
import { useAiTalkStyles } from '../theme';
import type { DrawerKind } from './SideDrawer';

type DrawerButtonsProps = {
  hasHistory: boolean;
  hasCoach: boolean;
  /** Only icons, to fit into a toolbar. */
  isBare?: boolean;
  onOpen(kind: DrawerKind): void;
};

const BUTTONS = [
  { kind: 'history', icon: 'message-outline', label: '最近会话' },
  { kind: 'coach', icon: 'cog-outline', label: '会话设置' },
] as const;

/** Buttons that open the side panels as drawers, in windows without room for them. */
export function DrawerButtons({ hasHistory, hasCoach, isBare = false, onOpen }: DrawerButtonsProps) {
  const s = useAiTalkStyles();
  const { accent } = useIconColors();
  const shown = BUTTONS.filter(({ kind }) => (kind === 'history' ? hasHistory : hasCoach));
  // With neither panel available, not even the empty row is left in the layout.
  if (!shown.length) return null;
  if (isBare) {
    // A bare array without a `View`, so the buttons become direct children of the toolbar's own
    // layout.
    return shown.map(({ kind, icon, label }) => (
      <Press key={kind} label={label} styles={s.sessionToolbarAction} hitSlop={4} onPress={() => onOpen(kind)}>
        <Icon name={icon} size={20} color={accent} />
      </Press>
    ));
  }
  return (
    <View style={s.collapsedPanelActions}>
      {shown.map(({ kind, icon, label }) => (
        <Press key={kind} styles={s.collapsedPanelButton} hitSlop={5} onPress={() => onOpen(kind)}>
          <Icon name={icon} size={16} color={accent} />
          <Label style={s.collapsedPanelButtonText}>{label}</Label>
        </Press>
      ))}
    </View>
  );
}
