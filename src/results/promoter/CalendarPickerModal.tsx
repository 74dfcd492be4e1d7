/*
 * Shows one month in rows of seven cells and reports a tapped day as a text key. The month on show
 * is state of this component, while the chosen day belongs to the parent. Days are matched by
 * comparing formatDateKey's result with selectedDate, so a date in another format would not be
 * marked.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { ON_MAIN } from '@/app/theme/roles';
import { splitIntoRows } from '@/app/values/lists';
import { usePromoterColors } from './colors';
import { formatDateKey, getMonthDays } from './promoterRules';

type CalendarPickerModalProps = {
  visible: boolean;
  /** "2026-01-31", or empty. */
  selectedDate: string;
  /**
   * Picking a day doesn't close the dialog; the parent does that in its handler.
   */
  onSelect: (date: string) => void;
  onClose: () => void;
};

/** Opens with the month that was shown last. */
export function CalendarPickerModal({ visible, selectedDate, onSelect, onClose }: CalendarPickerModalProps) {
  const colors = usePromoterColors();
  // Runs at mount only. The parent keeps this mounted and toggles `visible`, so the month outlives
  // closing and is shared by the start and end dates. It doesn't follow selectedDate.
  const [month, setMonth] = useState(() => new Date());
  // Day 1 avoids overflow: from January 31, one month on would be February 31, which Date turns
  // into March. Date also carries the year: month -1 of 2026 is December 2025.
  const move = (months: number) => setMonth(new Date(month.getFullYear(), month.getMonth() + months, 1));
  const days = getMonthDays(month);
  return (
    <DialogWindow visible={visible} title="选择日期" onClose={onClose}>
      <DialogCard onVeilPress={onClose} style={[styles.card, { backgroundColor: colors.panelBg }]}>
        <View style={styles.row}>
          <Pressable role="button" aria-label="上个月" onPress={() => move(-1)} style={whenPressed(styles.cell)}>
            <Icon name="chevron-left" color={colors.text} />
          </Pressable>
          <Label role="heading" style={[styles.title, { color: colors.title }]}>
            {`${month.getFullYear()}年${month.getMonth() + 1}月`}
          </Label>
          <Pressable role="button" aria-label="下个月" onPress={() => move(1)} style={whenPressed(styles.cell)}>
            <Icon name="chevron-right" color={colors.text} />
          </Pressable>
        </View>
        <View style={styles.row}>
          {Array.from('日一二三四五六', (day) => (
            <Label key={day} style={[styles.weekday, { color: colors.muted }]}>
              {day}
            </Label>
          ))}
        </View>
        {splitIntoRows(days, 7).map((row, week) => (
          <View key={week} style={styles.row}>
            {row.map((day, place) => {
              // Blank places keep the other days under their weekday; having no date, they take
              // their position as key.
              if (!day) return <View key={place} style={styles.cell} />;
              const key = formatDateKey(day);
              const isChosen = key === selectedDate;
              return (
                <Pressable
                  key={key}
                  role="button"
                  aria-label={key}
                  aria-selected={isChosen}
                  onPress={() => onSelect(key)}
                  style={whenPressed([styles.cell, isChosen && { backgroundColor: colors.primary }])}
                >
                  <Label style={[styles.day, { color: isChosen ? ON_MAIN : colors.text }]}>{day.getDate()}</Label>
                </Pressable>
              );
            })}
          </View>
        ))}
      </DialogCard>
    </DialogWindow>
  );
}

/**
 * The title's flex of 5 between two cells of 1 makes seven shares, so the arrows stand over the
 * first and last weekday.
 */
const styles = StyleSheet.create({
  card: { maxWidth: 360, padding: 14 },
  row: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 5, fontSize: 16, lineHeight: 24, fontWeight: '700', textAlign: 'center' },
  weekday: { flex: 1, paddingVertical: 8, fontSize: 12, lineHeight: 16, textAlign: 'center' },
  cell: { flex: 1, height: 42, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
  day: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
});
