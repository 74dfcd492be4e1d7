/*
 * Draws the round icon buttons, the text buttons and the thin separators of a bar. Each component
 * gets its dimensions from the `sizes` passed in and its colors from `useTipsColors`, while `own`
 * holds the styles that depend on neither. In the style arrays later entries win, so their order
 * decides which look prevails. Both kinds of button stay out of the tab order; `ActionButton`
 * alone holds state, the time of its last accepted tap.
 */
import { type ReactNode, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { ON_MAIN } from '@/app/theme/roles';
import { useTipsColors } from './colors';
import type { TipsSizes } from './tipsRules';

export const DOUBLE_TAP_MS = 400;

type ActionButtonProps = {
  label: string;
  icon: IconName;
  sizes: TipsSizes;
  isHighlighted?: boolean;
  /** For buttons that switch something on and off; undefined for others. */
  isOn?: boolean;
  color?: string;
  disabled?: boolean;
  /** Drawn instead of the icon. */
  children?: ReactNode;
  /**
   * Runs on accepted taps only; `press` drops a quick second tap if `isOn` is given.
   */
  onPress?: () => void;
};

/** Never takes the focus, so that the learner can type on. */
export function ActionButton(props: ActionButtonProps) {
  const { label, icon, sizes, isHighlighted = false, isOn, color, disabled = false, children, onPress } = props;
  const colors = useTipsColors();
  // An explicit `color` wins even over the highlight, though the highlighted background is still
  // drawn.
  const ink = color ?? (isHighlighted ? colors.highlight : colors.ink);
  // Starts one full interval before zero, so that a tap at time 0 still counts: 0 - (-400) is 400,
  // which isn't below the limit. A ref is enough, because nothing drawn depends on it.
  const switchedAt = useRef(-DOUBLE_TAP_MS);
  /** Ignores the second tap of a double tap, which would undo the first. */
  function press(): void {
    const now = performance.now();
    // With `isOn` undefined, quick taps all pass. Otherwise the interval runs from the last
    // accepted tap, since an ignored one returns before the time is stored: after a tap at 1000,
    // one at 1300 is dropped and one at 1400 passes.
    if (isOn !== undefined && now - switchedAt.current < DOUBLE_TAP_MS) return;
    switchedAt.current = now;
    onPress?.();
  }
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-pressed={isOn}
      tabIndex={-1}
      disabled={disabled}
      hitSlop={{ top: 6, bottom: 6 }}
      onPress={press}
      style={({ pressed }) => [
        own.button,
        { width: sizes.button, height: sizes.button, marginHorizontal: sizes.buttonMargin },
        isHighlighted && { backgroundColor: colors.highlightGround },
        disabled && own.disabled,
        pressed && own.pressed,
      ]}
    >
      {children ?? <Icon name={icon} size={sizes.icon + 2} color={ink} />}
    </Pressable>
  );
}

type TextActionButtonProps = {
  label: string;
  sizes: TipsSizes;
  isHighlighted?: boolean;
  /** The button for the next step, which stands out. */
  isPrimary?: boolean;
  /** Less prominent than the buttons beside it. */
  isQuiet?: boolean;
  disabled?: boolean;
  onPress?: () => void;
};

/**
 * If `isHighlighted` and `isPrimary` are both set, the primary background and text color win, as
 * they come later in the arrays. `own.primary` likewise replaces the padding and margin taken from
 * `sizes`.
 */
export function TextActionButton({ label, sizes, disabled, onPress, ...look }: TextActionButtonProps) {
  const { isHighlighted, isPrimary, isQuiet } = look;
  const colors = useTipsColors();
  return (
    <Pressable
      role="button"
      aria-label={label}
      tabIndex={-1}
      disabled={disabled}
      hitSlop={{ top: 6, bottom: 6 }}
      onPress={onPress}
      style={({ pressed }) => [
        own.button,
        { height: sizes.button, paddingHorizontal: sizes.textPadding, marginHorizontal: sizes.buttonMargin },
        isHighlighted && { backgroundColor: colors.textGround },
        isPrimary && [own.primary, { backgroundColor: colors.primary }],
        disabled && !isHighlighted && own.disabled, // a highlighted label has to stay readable
        pressed && own.pressed,
      ]}
    >
      <Label
        numberOfLines={1}
        style={[
          isQuiet ? own.quietText : own.text,
          { color: isHighlighted ? colors.highlight : colors.ink },
          isPrimary && own.primaryText,
        ]}
      >
        {label}
      </Label>
    </Pressable>
  );
}

export function PillSeparator({ sizes }: { sizes: TipsSizes }) {
  const { border } = useTipsColors();
  return <View style={[own.separator, { backgroundColor: border, marginHorizontal: sizes.separatorMargin }]} />;
}

const own = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center', borderRadius: 14 },
  disabled: { opacity: 0.3 },
  pressed: { opacity: 0.6 },
  text: { fontSize: 12, lineHeight: 18, fontWeight: 'bold', letterSpacing: 0.5 },
  primary: { marginHorizontal: 4, paddingHorizontal: 14 },
  primaryText: { color: ON_MAIN },
  quietText: { fontSize: 12, lineHeight: 18, letterSpacing: 1 },
  separator: { width: 1, height: 22 },
});
