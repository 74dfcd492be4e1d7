/*
 * Draws the controls that narrow the order list: two date fields, a button that clears them and an
 * order number search. The parent owns the filter; the controls send it patches or ask it to open
 * the calendar. Typed text stays here until it is submitted, so the list doesn't change with each
 * keystroke.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, TextInput, View } from 'react-native';
import { DialogButton } from '@/app/components/DialogButton';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { usePromoterColors } from './colors';
import type { OrderFilter } from './promoterRules';

/**
 * These are keys of OrderFilter too, so filter[target] reads the matching date.
 */
export type DateTarget = 'start' | 'end';

/**
 * Sets the order on screen. `as const` keeps `target` typed as a DateTarget instead of any string.
 */
const DATES = [
  ['start', '开始日期'],
  ['end', '结束日期'],
] as const;

type OrderToolsProps = {
  filter: OrderFilter;
  onOpenDate: (target: DateTarget) => void;
  /**
   * A patch holds just the changed fields, and the parent keeps the rest. Clearing sends both
   * dates in one patch.
   */
  onChange: (patch: Partial<OrderFilter>) => void;
};

export function OrderTools({ filter, onOpenDate, onChange }: OrderToolsProps) {
  const colors = usePromoterColors();
  // Reads the filter at mount only. Switching to the withdrawals tab unmounts this, so on return
  // the box shows the last submitted query, and text that wasn't submitted is gone.
  const [query, setQuery] = useState(filter.query);
  // Shared by the button and the keyboard's submit key. The text goes out as typed, and an empty
  // box sends an empty query, which replaces the earlier one.
  const search = () => onChange({ query });
  const box = { backgroundColor: colors.panelBg, borderColor: colors.border };
  return (
    <View style={styles.tools}>
      <View style={styles.group}>
        {DATES.map(([target, label]) => (
          <Pressable
            key={target}
            role="button"
            aria-label={`${label}：${filter[target] || '请选择'}`}
            onPress={() => onOpenDate(target)}
            style={whenPressed([styles.box, box])}
          >
            <Icon name="calendar-blank-outline" size={16} color={colors.muted} />
            <View>
              <Label style={[styles.small, { color: colors.muted }]}>{label}</Label>
              <Label style={[styles.text, { color: filter[target] ? colors.text : colors.muted }]}>
                {filter[target] || '请选择'}
              </Label>
            </View>
          </Pressable>
        ))}
        {filter.start || filter.end ? (
          <Pressable
            role="button"
            aria-label="清除日期"
            hitSlop={6}
            onPress={() => onChange({ start: '', end: '' })}
            style={whenPressed(styles.clear)}
          >
            <Icon name="close" size={18} color={colors.muted} />
          </Pressable>
        ) : null}
      </View>
      <View style={styles.group}>
        <View style={[styles.box, box]}>
          <Icon name="magnify" size={16} color={colors.muted} />
          <TextInput
            aria-label="订单号查询"
            placeholder="订单号查询"
            placeholderTextColor={colors.muted}
            value={query}
            onChangeText={setQuery}
            onSubmitEditing={search}
            allowFontScaling={false}
            style={[styles.field, { color: colors.text }]}
          />
        </View>
        <DialogButton label="查询" color={colors.primary} onPress={search} style={styles.search} />
      </View>
    </View>
  );
}

/**
 * Two groups fit side by side from 320 + 10 + 320 = 650; in less room the second wraps below and
 * both grow to the full width.
 */
const styles = StyleSheet.create({
  tools: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  group: { flexGrow: 1, flexBasis: 320, flexDirection: 'row', alignItems: 'center', gap: 8 },
  box: {
    flex: 1,
    minWidth: 0,
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 12,
  },
  small: { fontSize: 12, lineHeight: 15 },
  text: { fontSize: 13, lineHeight: 18 },
  field: { flex: 1, minWidth: 0, height: 44, fontSize: 16 },
  clear: { width: 32, height: 44, alignItems: 'center', justifyContent: 'center' },
  search: { paddingHorizontal: 20 },
});
