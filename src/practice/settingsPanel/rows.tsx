/*
 * Provides the cards, rows, switches and choices that the settings panel is built from. The parts
 * hold no state: the value comes in as a prop, a tap calls the handler, and the drawing changes
 * when the caller passes the new value. SettingSwitch closes that circle itself by reading and
 * writing a stored book setting and handing the result to Toggle. Colors that depend on the theme
 * are taken from usePanelColors at each drawing, while the style sheet holds the fixed sizes.
 */
import { Fragment, type ReactNode, Children } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { ACCENT, CHOSEN, ON_ACCENT, usePanelColors } from './colors';
import { type SwitchField, useBookSetting } from './useBookSetting';

/** A card with a line between its visible children. */
export function SectionCard({ title, children }: { title?: string; children: ReactNode }) {
  const colors = usePanelColors();
  // toArray drops null, undefined and booleans, so a child written as "condition && row" leaves no
  // stray divider: [row, false, row] becomes two parts with one line between them. A fragment
  // counts as a single child, and so does a component that draws nothing.
  const parts = Children.toArray(children);
  return (
    <View
      role="group"
      aria-label={title}
      style={[styles.card, { borderColor: colors.edge, backgroundColor: colors.card }]}
    >
      {title ? (
        <Label role="heading" style={[styles.title, { color: colors.quiet }]}>
          {title}
        </Label>
      ) : null}
      {parts.map((part, place) => (
        <Fragment key={place}>
          {place > 0 && <View style={[styles.divider, { backgroundColor: colors.line }]} />}
          {part}
        </Fragment>
      ))}
    </View>
  );
}

type Words = { label: string; description?: string };

/**
 * The words take all the width that is left, which pushes a control after them to the right edge.
 * An empty description takes no line.
 */
export function RowWords({ label, description }: Words) {
  const colors = usePanelColors();
  return (
    <View style={styles.words}>
      <Label style={[styles.label, { color: colors.ink }]}>{label}</Label>
      {description ? <Label style={[styles.description, { color: colors.quiet }]}>{description}</Label> : null}
    </View>
  );
}

export const SettingRow = ({ children, ...words }: Words & { children: ReactNode }) => (
  <View style={styles.row}>
    <RowWords {...words} />
    {children}
  </View>
);

/**
 * An icon does more than decorate: it also gives the row a tinted background with padding at the
 * sides.
 */
type ToggleProps = Words & { value: boolean; onToggle: () => void; icon?: IconName };

/** A row with a switch, which a tap anywhere on the row toggles. */
export function Toggle({ value, onToggle, icon, ...words }: ToggleProps) {
  const colors = usePanelColors();
  // The row as a whole is the switch for screen readers, so its state and name are given here. The
  // track and the knob only draw the same value.
  return (
    <Pressable
      role="switch"
      aria-checked={value}
      aria-label={words.label}
      accessibilityHint={words.description}
      onPress={onToggle}
      style={whenPressed([styles.row, icon && [styles.highlighted, { backgroundColor: colors.tint }]])}
    >
      {icon && (
        <View style={styles.badge}>
          <Icon name={icon} size={18} color={ON_ACCENT} />
        </View>
      )}
      <RowWords {...words} />
      <View style={[styles.track, { backgroundColor: value ? ACCENT : colors.off }]}>
        <View style={[styles.knob, value && styles.knobOn]} />
      </View>
    </Pressable>
  );
}

/** A row that switches one of the learner's settings on or off. */
export function SettingSwitch({ field, ...words }: Words & { field: SwitchField }) {
  const [value, change] = useBookSetting(field);
  // Boolean() lets a missing value count as off, and the first tap then stores true, since the
  // negation of undefined is true.
  return <Toggle {...words} value={Boolean(value)} onToggle={() => change(!value)} />;
}

/**
 * The type of the values is inferred from the options. The selected value may be any string, and
 * one that is not among the options leaves all segments unmarked.
 */
type SegmentsProps<Value extends string> = {
  title: string;
  options: readonly { readonly value: Value; readonly label: string }[];
  selected: string;
  onSelect: (value: Value) => void;
};

/**
 * A tap on the segment already selected calls onSelect again, so the handler must accept the same
 * value twice.
 */
export function Segments<Value extends string>({ title, options, selected, onSelect }: SegmentsProps<Value>) {
  const colors = usePanelColors();
  return (
    <View role="radiogroup" aria-label={title} style={[styles.segments, { backgroundColor: colors.field }]}>
      {options.map(({ value, label }) => {
        const isSelected = value === selected;
        return (
          <Pressable
            key={value}
            role="radio"
            aria-checked={isSelected}
            aria-label={label}
            onPress={() => onSelect(value)}
            style={whenPressed([styles.segment, isSelected && styles.chosen])}
          >
            <Label numberOfLines={1} style={[styles.segmentText, { color: isSelected ? ON_ACCENT : colors.quiet }]}>
              {label}
            </Label>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * Inside its padding of 2 the track is 40 wide, twice the knob's 20, so switching on moves the
 * knob from the left half to the right. The "flex-end" of knobOn works sideways only because the
 * track is a column, the default direction.
 */
const styles = StyleSheet.create({
  card: { marginBottom: 16, paddingHorizontal: 14, paddingVertical: 10, borderWidth: 1, borderRadius: 16 },
  title: { marginTop: 4, marginBottom: 6, fontSize: 12, fontWeight: '700', letterSpacing: 2 },
  divider: { height: 1, marginVertical: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48, paddingVertical: 6 },
  highlighted: { marginVertical: 4, paddingHorizontal: 10, borderRadius: 12 },
  badge: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 32,
    height: 32,
    borderRadius: 16,
    backgroundColor: ACCENT,
  },
  words: { flex: 1, gap: 2 },
  label: { fontSize: 13, lineHeight: 18, fontWeight: '500' },
  description: { fontSize: 12, lineHeight: 16 },
  track: { width: 44, height: 24, padding: 2, borderRadius: 12 },
  knob: { width: 20, height: 20, borderRadius: 10, backgroundColor: ON_ACCENT },
  knobOn: { alignSelf: 'flex-end' },
  segments: { flexDirection: 'row', padding: 3, borderRadius: 10 },
  segment: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 34,
    paddingHorizontal: 10,
    borderRadius: 8,
  },
  chosen: { backgroundColor: CHOSEN },
  segmentText: { fontSize: 12, fontWeight: '600' },
});
