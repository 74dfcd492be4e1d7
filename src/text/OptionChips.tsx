import { Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { pair, variantOf } from '@/app/theme/pairs';

type OptionChipsProps<Value extends string> = {
  title: string;
  options: readonly { readonly value: Value; readonly label: string }[];
  /** No chip stands out when none of the options has this value. */
  selected?: string;
  /** Also told of a press on the chip that is selected already. */
  onSelect?: (value: Value) => void;
  isDarkMode: boolean;
  look?: keyof typeof LOOKS;
  style?: StyleProp<ViewStyle>;
};

const COLOURS = {
  title: pair('#5b6a80', '#94a3b8'),
  idleLabel: pair('#475569', '#cbd5e1'),
  selectedBorder: pair('#3b82f6', '#3b82f6'),
  clear: {
    selectedLabel: pair('#1d4ed8', '#93c5fd'),
    selectedBackground: pair('rgba(219,234,254,1)', 'rgba(59,130,246,0.2)'),
    idleBorder: pair('rgba(0,0,0,0.1)', 'rgba(255,255,255,0.12)'),
    idleBackground: pair('rgba(255,255,255,0.85)', 'rgba(255,255,255,0.05)'),
  },
  soft: {
    selectedLabel: pair('#1d4ed8', '#93c5fd'),
    selectedBackground: pair('rgba(37,99,235,0.08)', 'rgba(37,99,235,0.16)'),
    idleBorder: pair('rgba(15,23,42,0.14)', 'rgba(255,255,255,0.18)'),
    idleBackground: pair('rgba(15,23,42,0.06)', 'rgba(255,255,255,0.06)'),
  },
};

const colours = { light: variantOf(COLOURS, 'light'), dark: variantOf(COLOURS, 'dark') };

const LOOKS = {
  clear: { minWidth: 68, selectedWeight: '700' },
  soft: { minWidth: 54, selectedWeight: '600' },
} as const;

/** A setting with a handful of values: its title and one chip for each. */
export function OptionChips<Value extends string>({
  title,
  options,
  selected,
  onSelect,
  isDarkMode,
  look = 'clear',
  style,
}: OptionChipsProps<Value>) {
  const common = colours[isDarkMode ? 'dark' : 'light'];
  const colour = common[look];
  const { minWidth, selectedWeight } = LOOKS[look];
  return (
    <View style={style}>
      <Text style={[styles.title, { color: common.title }]}>{title}</Text>
      <View role="radiogroup" aria-label={title} style={styles.chips}>
        {options.map(({ value, label }) => {
          const isSelected = value === selected;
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
                {
                  minWidth,
                  borderColor: isSelected ? common.selectedBorder : colour.idleBorder,
                  backgroundColor: isSelected ? colour.selectedBackground : colour.idleBackground,
                },
                pressed && styles.pressed,
              ]}
            >
              <Text
                numberOfLines={1}
                style={[
                  styles.label,
                  isSelected
                    ? { color: colour.selectedLabel, fontWeight: selectedWeight }
                    : { color: common.idleLabel, fontWeight: '500' },
                ]}
              >
                {label}
              </Text>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  title: { marginBottom: 10, fontSize: 13, fontWeight: '700' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, width: '100%' },
  chip: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    paddingVertical: 9,
    borderWidth: 1,
    borderRadius: 8,
  },
  pressed: { opacity: 0.85 },
  label: { fontSize: 12, lineHeight: 18, textAlign: 'center' },
});
