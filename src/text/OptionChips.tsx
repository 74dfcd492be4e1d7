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
  style?: StyleProp<ViewStyle>;
};

const COLOURS = {
  title: pair('#5b6a80', '#94a3b8'),
  idleLabel: pair('#475569', '#cbd5e1'),
  idleBorder: pair('rgba(0,0,0,0.1)', 'rgba(255,255,255,0.12)'),
  idleBackground: pair('rgba(255,255,255,0.85)', 'rgba(255,255,255,0.05)'),
  selectedLabel: pair('#1d4ed8', '#ffffff'),
  selectedBorder: pair('#3b82f6', '#60a5fa'),
  selectedBackground: pair('#dbeafe', 'rgba(59,130,246,0.5)'),
};

const colours = { light: variantOf(COLOURS, 'light'), dark: variantOf(COLOURS, 'dark') };

/** A setting with a handful of values: its title and one chip for each. */
export function OptionChips<Value extends string>({
  title,
  options,
  selected,
  onSelect,
  isDarkMode,
  style,
}: OptionChipsProps<Value>) {
  const colour = colours[isDarkMode ? 'dark' : 'light'];
  return (
    <View style={style}>
      <Text style={[styles.title, { color: colour.title }]}>{title}</Text>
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
                isSelected
                  ? { borderColor: colour.selectedBorder, backgroundColor: colour.selectedBackground }
                  : { borderColor: colour.idleBorder, backgroundColor: colour.idleBackground },
                pressed && styles.pressed,
              ]}
            >
              <Text
                numberOfLines={1}
                style={[
                  styles.label,
                  isSelected ? [styles.selectedLabel, { color: colour.selectedLabel }] : { color: colour.idleLabel },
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
