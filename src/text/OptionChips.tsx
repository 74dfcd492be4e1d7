/*
 * Draws a titled row of chips that acts as a radio group. It holds no state: the highlight follows
 * `selected`, and a press only reports the chip's value, so the parent must pass the new value
 * back before the view changes.
 */
import { Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { textControlColors } from './colors';

type OptionChipsProps<Value extends string> = {
  /**
   * Shown above the chips, and also read out as the group's name.
   */
  title: string;
  /**
   * Values must be unique, since they serve as React keys and decide which chip is highlighted.
   */
  options: readonly { readonly value: Value; readonly label: string }[];
  /** With an unknown value, no chip is highlighted. */
  selected?: string;
  /** Called for every press, even on the chip that is selected already. */
  onSelect?: (value: Value) => void;
  isDarkMode: boolean;
  /**
   * Applies to the outer block around title and chips, not to the chips.
   */
  style?: StyleProp<ViewStyle>;
};

/** A setting with a handful of values, one chip for each. */
export function OptionChips<Value extends string>({
  title,
  options,
  selected,
  onSelect,
  isDarkMode,
  style,
}: OptionChipsProps<Value>) {
  // Looked up on each render, so a change of `isDarkMode` recolours the chips at once.
  const colors = textControlColors[isDarkMode ? 'dark' : 'light'];
  return (
    <View style={style}>
      <Text style={[styles.title, { color: colors.quiet }]}>{title}</Text>
      <View role="radiogroup" aria-label={title} style={styles.chips}>
        {options.map(({ value, label }) => {
          // Strict comparison: a missing `selected` matches no chip, and two options with the same
          // value would both light up.
          const isSelected = value === selected;
          const { label: ink, border, ground } = isSelected ? colors.selectedOption : colors.option;
          return (
            <Pressable
              key={value}
              role="radio"
              aria-checked={isSelected}
              aria-label={label}
              hitSlop={4}
              onPress={() => onSelect?.(value)}
              style={({ pressed }) => [
                styles.chip,
                { borderColor: border, backgroundColor: ground },
                pressed && styles.pressed,
              ]}
            >
              <Text numberOfLines={1} style={[styles.label, isSelected && styles.selectedLabel, { color: ink }]}>
                {label}
              </Text>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

/**
 * The gap of 8 is twice the chips' `hitSlop` of 4, so the touch areas of neighbours meet without
 * overlapping. Chips that don't fit wrap onto a new row.
 */
const styles = StyleSheet.create({
  title: { marginBottom: 10, fontSize: 13, fontWeight: '700' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, width: '100%' },
  chip: {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 68,
    paddingHorizontal: 12,
    paddingVertical: 9,
    borderWidth: 1,
    borderRadius: 8,
  },
  pressed: { opacity: 0.85 },
  label: { fontSize: 12, lineHeight: 18, fontWeight: '500', textAlign: 'center' },
  selectedLabel: { fontWeight: '700' },
});
