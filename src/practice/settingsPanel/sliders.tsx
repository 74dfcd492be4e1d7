/*
 * Wraps NativeRangeSlider in two controls for the settings panel. DiscreteSlider moves over the
 * places in a list of options and translates between place and value in both directions.
 * RangeControl moves over numbers in steps and shows the value as text, holding it locally while
 * it is dragged. Neither of them stores a setting: the caller gets the new value through a
 * callback and has to pass it back as a prop.
 */
import { Children, type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { clamp } from '@/app/values/values';
import { NativeRangeSlider } from '@/text/NativeRangeSlider';
import { roundDecimal, roundHalfUp } from '@/text/rounding';
import { usePanelColors } from './colors';

/** Puts two sliders in one row if there is room. */
export const SliderPair = ({ children }: { children: ReactNode }) => (
  <View style={styles.pair}>
    {Children.map(children, (slider) => (
      <View style={styles.half}>{slider}</View>
    ))}
  </View>
);

/**
 * Options with numbers must be in ascending order, because the place for a stored number is
 * searched from the end.
 */
type DiscreteSliderProps<Value extends string | number> = {
  title: string;
  isTitleShown?: boolean;
  options: readonly { readonly value: Value; readonly label: string }[];
  value: Value;
  onChange: (value: Value) => void;
};

/** For a number that isn't an option, the next lower option counts. */
function indexOfValue<Value extends string | number>(
  options: readonly { readonly value: Value }[],
  value: Value,
): number {
  // With the options 10, 20 and 30, a stored 25 gives place 1, the option 20. A string has no
  // neighbours and must match exactly.
  const place =
    typeof value === 'number'
      ? options.findLastIndex((option) => Number(option.value) <= value)
      : options.findIndex((option) => option.value === value);
  // A number below the first option and an unknown string both give -1, which becomes the first
  // place.
  return Math.max(0, place);
}

/** A slider with a few fixed values, whose labels can be tapped too. */
export function DiscreteSlider<Value extends string | number>({
  title,
  isTitleShown = true,
  options,
  value,
  onChange,
}: DiscreteSliderProps<Value>) {
  const colors = usePanelColors();
  const last = options.length - 1;
  return (
    <View style={styles.control}>
      {isTitleShown && <Label style={[styles.title, { color: colors.ink }]}>{title}</Label>}
      <View style={styles.inset}>
        <NativeRangeSlider
          title={title}
          value={indexOfValue(options, value)}
          valueText={(place) => options[place]?.label ?? ''}
          min={0}
          max={last}
          step={1}
          clampValue={(place) => clamp(roundHalfUp(place), 0, last)}
          onValueChange={(place) => onChange(options[place]!.value)}
          isDarkMode={colors.isDark}
        />
      </View>
      <View style={styles.labels}>
        {options.map((option) => {
          // Compares exactly, unlike the thumb's place: with 25 stored among 10, 20 and 30, the
          // thumb stands at 20 but no label is marked.
          const isChosen = option.value === value;
          return (
            <Pressable
              key={option.value}
              role="button"
              aria-label={`${title} ${option.label}`}
              onPress={() => onChange(option.value)}
              style={styles.option}
            >
              <Label
                style={[styles.small, isChosen ? [styles.chosen, { color: colors.accent }] : { color: colors.quiet }]}
              >
                {option.label}
              </Label>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

type RangeControlProps = {
  title: string;
  /**
   * Accepts anything, since it is converted and checked below before it is used.
   */
  value: unknown;
  min: number;
  max: number;
  step: number;
  formatValue: (value: number) => string;
  /** Called at every step of the slider, `onComplete` when the finger is lifted. */
  onChange?: (value: number) => void;
  onComplete?: (value: number) => void;
};

/**
 * Steps are counted from the minimum, not from zero. With a minimum of 500 and steps of 100, the
 * position 1260 is 7.6 steps along, which rounds to 8 and gives 1300. If the last step would pass
 * the maximum, the maximum is taken.
 */
export function RangeControl({ title, value, min, max, step, formatValue, onChange, onComplete }: RangeControlProps) {
  const colors = usePanelColors();
  // Null means that nothing is being dragged. During a drag this value goes before the prop, so
  // the thumb and the text follow the finger even if the caller stores the value only at the end.
  const [dragged, setDragged] = useState<number | null>(null);
  // Steps below 1 need decimals, and two places remove errors of binary fractions: 0.1 + 0.2
  // becomes 0.3 again.
  const round = step < 1 ? (number: number) => roundDecimal(number, 2) : roundHalfUp;
  const limited = (number: number) => clamp(round(number), min, max);
  const stored = Number(value);
  // A value that isn't a finite number, such as undefined, is shown as the minimum. A stored
  // number is limited to the range but not moved to a step, so 1234 stays 1234 with steps of 100.
  const shown = dragged ?? (Number.isFinite(stored) ? limited(stored) : min);
  return (
    <View style={styles.control}>
      <View style={styles.heading}>
        <Label style={[styles.title, { color: colors.ink }]}>{title}</Label>
        <Label style={[styles.title, styles.value, { color: colors.accent }]}>{formatValue(shown)}</Label>
      </View>
      <NativeRangeSlider
        title={title}
        value={shown}
        min={min}
        max={max}
        step={step}
        clampValue={(position) => limited(min + roundHalfUp((position - min) / step) * step)}
        onValueChange={(next) => {
          setDragged(next);
          onChange?.(next);
        }}
        onSlidingComplete={(next) => {
          // From here on the prop is shown again, so the thumb jumps back unless the caller has
          // stored the value.
          setDragged(null);
          onComplete?.(next);
        }}
        isDarkMode={colors.isDark}
      />
      <View style={styles.heading}>
        <Label style={[styles.small, { color: colors.quiet }]}>{formatValue(min)}</Label>
        <Label style={[styles.small, { color: colors.quiet }]}>{formatValue(max)}</Label>
      </View>
    </View>
  );
}

/** Width of each option's label below a slider. */
const OPTION_WIDTH = 28;

/**
 * The labels at both ends have their centers half a label's width, 14, from the edges. The same
 * inset for the slider puts its ends above those centers.
 */
const styles = StyleSheet.create({
  pair: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 18 },
  half: { flexGrow: 1, flexBasis: 140 },
  control: { paddingVertical: 6 },
  heading: { flexDirection: 'row', justifyContent: 'space-between', gap: 8 },
  title: { fontSize: 12, lineHeight: 18, fontWeight: '500' },
  value: { fontWeight: '600', fontVariant: ['tabular-nums'] },
  small: { fontSize: 12, lineHeight: 16 },
  chosen: { fontWeight: '700' },
  inset: { marginHorizontal: OPTION_WIDTH / 2 },
  labels: { flexDirection: 'row', justifyContent: 'space-between', marginTop: -4 },
  option: { alignItems: 'center', justifyContent: 'center', width: OPTION_WIDTH, minHeight: 30 },
});
