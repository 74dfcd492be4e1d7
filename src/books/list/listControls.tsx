/*
 * Provides the small controls of the book lists: a button, a search field and a tick. `Chip` and
 * `CheckMark` draw just what their props say. `SearchField` keeps its own text and open state, and
 * reports each change to the parent through `onChangeText`; in its collapsible form it begins as a
 * bare `Chip` and turns into the field when pressed.
 */
import { useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useAppTheme } from '@/app/theme/themes';
import { LightField } from '@/platform/lightField';

/**
 * `label` is required even for a bare chip, because it is then the only name the button has.
 */
type ChipProps = {
  icon?: IconName;
  label: string;
  /** An arrow, for a button that opens a menu. */
  endIcon?: IconName;
  /**
   * Takes precedence over `tone`: a filled chip has the primary colours even with `danger`.
   */
  isFilled?: boolean;
  disabled?: boolean;
  /** Shows the icon only; screen readers still read the label. */
  isBare?: boolean;
  /**
   * Leave it out for buttons that open nothing, so that no expanded or collapsed state is
   * announced.
   */
  expanded?: boolean;
  tone?: 'danger';
  onPress: () => void;
};

/** A button of the toolbar or the edit bar. */
export function Chip({ icon, label, endIcon, isFilled, disabled, isBare, expanded, tone, onPress }: ChipProps) {
  const { colors } = useAppTheme();
  // One colour for the label and both icons. The order of the checks matches that of the
  // background and border below, so ink and ground fit together.
  const ink = isFilled ? colors.onPrimary : tone === 'danger' ? colors.error : colors.onSurfaceVariant;
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-expanded={expanded}
      disabled={disabled}
      onPress={onPress}
      style={whenPressed([
        styles.chip,
        isBare && styles.bare,
        isFilled
          ? { backgroundColor: colors.primary, borderColor: colors.primary }
          : { backgroundColor: colors.surface, borderColor: tone === 'danger' ? colors.error : colors.outlineVariant },
        disabled && styles.disabled,
      ])}
    >
      {icon && <Icon name={icon} size={18} color={ink} />}
      {!isBare && <Label style={[styles.chipText, { color: ink }]}>{label}</Label>}
      {endIcon && <Icon name={endIcon} size={18} color={ink} />}
    </Pressable>
  );
}

/**
 * `width` applies to the open field only; the collapsed button has its own fixed size.
 */
type SearchProps = { width: number; isCollapsible?: boolean; onChangeText: (text: string) => void };

/** Shows each typed letter before the list is filtered. To clear the field, give it a new `key`. */
export function SearchField({ width, isCollapsible = false, onChangeText }: SearchProps) {
  const { colors } = useAppTheme();
  // Matters only when `isCollapsible` is set; otherwise the field is shown whatever the value.
  const [isOpen, setIsOpen] = useState(false);
  // A ref, since only `onBlur` reads the text. The field holds its own value, so storing the text
  // needs no render.
  const text = useRef('');
  // This return must stay below the hooks, which have to run in the same order at each render.
  if (isCollapsible && !isOpen) return <Chip icon="magnify" label="搜索单词" isBare onPress={() => setIsOpen(true)} />;
  // `autoFocus` is tied to `isCollapsible`: there the field appears after a tap on the button, so
  // typing can start at once. A field that is always shown would otherwise take the focus as soon
  // as the page opens.
  return (
    <View style={[styles.search, { width, backgroundColor: colors.surface, borderColor: colors.outlineVariant }]}>
      <Icon name="magnify" size={18} color={colors.onSurfaceVariant} />
      <View style={styles.room}>
        <LightField
          role="searchbox"
          aria-label="搜索单词"
          placeholder="搜索单词"
          placeholderTextColor={colors.onSurfaceVariant}
          allowFontScaling={false}
          autoCapitalize="none"
          autoCorrect={false}
          autoFocus={isCollapsible}
          defaultValue=""
          onChangeText={(next) => {
            // Remembered for `onBlur`, which has to know whether anything was typed.
            text.current = next;
            onChangeText(next);
            setIsOpen(true); // stays open with its text when the phone is turned
          }}
          onBlur={() => {
            // Spaces alone count as empty and let the field collapse. With real text it stays
            // open, so the learner can see what the list is filtered by.
            if (!text.current.trim()) setIsOpen(false);
          }}
          style={[styles.input, { color: colors.onSurface }]}
        />
      </View>
    </View>
  );
}

/**
 * Only a picture, without a role of its own: the pressable around it must carry `role` and
 * `aria-checked`, as `EditActionBar` and `WordRow` do.
 */
export function CheckMark({ isChecked }: { isChecked: boolean }) {
  const { colors } = useAppTheme();
  // An unchecked box has no background, so the colour of the row or bar shows through.
  const look = isChecked
    ? { backgroundColor: colors.primary, borderColor: colors.primary }
    : { borderColor: colors.outline };
  return (
    <View style={[styles.check, look]}>{isChecked && <Icon name="check" size={14} color={colors.onPrimary} />}</View>
  );
}

/**
 * `bare` is as wide as the chip's minimum height of 40, which makes it square. `input` is
 * stretched over the whole of `room`, so a tap anywhere beside the magnifier reaches the field.
 */
const styles = StyleSheet.create({
  chip: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 12,
  },
  bare: { width: 40, paddingHorizontal: 0 },
  disabled: { opacity: 0.4 },
  chipText: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  search: {
    flexShrink: 1, // shrinks on the smallest phones, where the buttons need the room
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 12,
  },
  room: { flex: 1, alignSelf: 'stretch' },
  input: { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%', fontSize: 16, padding: 0 },
  check: { width: 20, height: 20, borderRadius: 6, borderWidth: 1.5, alignItems: 'center', justifyContent: 'center' },
});
