/*
 * Shows the category levels in a bottom sheet, each as a group of radio cells. Pressing a cell
 * hands its level and name to `onLevelChange`, and the mark moves when the parent returns new
 * `navigationLevels`, since the sheet stores no choice itself. For the same reason 确定 merely
 * closes the sheet, and 重置 is just another choice: the first option of the first level.
 */
import { memo } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { BottomSheet } from '@/app/components/BottomSheet';
import { DialogHeader } from '@/app/components/DialogHeader';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { ACCENT, CHOSEN_LEVEL, FILTER_VEIL, useLibraryColors } from './colors';
import { levelLabel, type NavigationLevel } from './libraryRules';
import { MarqueeLabel } from './MarqueeLabel';

const TITLE = '筛选教材';

type FilterSheetProps = {
  isOpen: boolean;
  onClose: () => void;
  /**
   * In the order shown. The first entry has to be level 0, because 重置 takes its option from there
   * and reports it for level 0.
   */
  navigationLevels: readonly NavigationLevel[];
  /**
   * Takes the option's name, not its position.
   */
  onLevelChange: (level: number, value: string) => void;
};

/** A phone's sheet with the categories. Each choice filters the books at once, before 确定. */
export const FilterSheet = memo(function FilterSheet(props: FilterSheetProps) {
  const { isOpen, onClose, navigationLevels, onLevelChange } = props;
  const { colors, custom } = useAppTheme();
  // Follows the window, so the sheet's height adapts when the phone is rotated: a height of 800
  // gives 624.
  const { height } = useWindow();
  // Undefined if there are no levels yet or the first has no options; 重置 then does nothing.
  const [first] = navigationLevels[0]?.options ?? [];
  return (
    <BottomSheet
      isOpen={isOpen}
      title={TITLE}
      size={{ height: Math.round(height * 0.78) }}
      onClose={onClose}
      veil={FILTER_VEIL}
    >
      <View style={[styles.grip, { backgroundColor: colors.outlineVariant }]} />
      <DialogHeader title={TITLE} closeLabel="关闭筛选" onClose={onClose} />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.levels}>
        {navigationLevels.map((level) => (
          <LevelCells key={level.level} {...level} onSelect={(value) => onLevelChange(level.level, value)} />
        ))}
      </ScrollView>
      <View style={styles.foot}>
        <Pressable
          role="button"
          onPress={() => first !== undefined && onLevelChange(0, first)}
          style={({ pressed }) => [styles.button, styles.reset, pressed && styles.pressed]}
        >
          <Label style={[styles.buttonText, { color: custom.roles.mainText }]}>重置</Label>
        </Pressable>
        <Pressable
          role="button"
          onPress={onClose}
          style={({ pressed }) => [
            styles.button,
            styles.confirm,
            { backgroundColor: colors.primary },
            pressed && styles.pressed,
          ]}
        >
          <Label style={[styles.buttonText, { color: colors.onPrimary }]}>确定</Label>
        </Pressable>
      </View>
    </BottomSheet>
  );
});

/**
 * A level is spread into these props, so its field names are prop names as well.
 */
type LevelCellsProps = NavigationLevel & { onSelect: (value: string) => void };

/** From the third level on, categories have longer names: two in a row, not four. */
function LevelCells({ level, options, selectedValue, onSelect }: LevelCellsProps) {
  const { colors, custom } = useAppTheme();
  // Renamed because `level` is already the level's number in here.
  const { level: quiet } = useLibraryColors();
  return (
    <View role="radiogroup" aria-label={levelLabel(level)}>
      <Label style={[styles.levelLabel, { color: quiet }]}>{levelLabel(level)}</Label>
      <View style={styles.cells}>
        {options.map((name) => {
          // Options are told apart by name alone, which is also their key. Names must therefore
          // differ within a level, or two cells would be marked together.
          const isActive = name === selectedValue;
          // Levels count from 0, so `level < 2` means the first two. Four cells of 25% use up the
          // whole row: a column gap would push the fourth onto the next line, so the space between
          // them is padding within each cell.
          return (
            <View key={name} style={[styles.cell, { width: level < 2 ? '25%' : '50%' }]}>
              <Pressable
                role="radio"
                aria-checked={isActive}
                aria-label={name}
                onPress={() => onSelect(name)}
                style={whenPressed([
                  styles.chip,
                  isActive ? styles.activeChip : { backgroundColor: colors.surfaceVariant },
                ])}
              >
                <MarqueeLabel
                  text={name}
                  isActive={isActive}
                  textStyle={[
                    styles.chipText,
                    { color: quiet },
                    isActive && [styles.activeChipText, { color: custom.roles.mainText }],
                  ]}
                />
              </Pressable>
            </View>
          );
        })}
      </View>
    </View>
  );
}

/**
 * The right padding of `levels` is 12 because each cell adds 8 of its own, which matches the 20 on
 * the left. `chip` has a transparent border so that its content doesn't shift when `activeChip`
 * colours it. In `foot`, `flex` shares out the width 1 to 1.5: of 350 points, 重置 gets 140 and 确定
 * 210.
 */
const styles = StyleSheet.create({
  grip: { width: 44, height: 4, borderRadius: 2, marginTop: 10, alignSelf: 'center' },
  levels: { paddingLeft: 20, paddingRight: 12, paddingVertical: 12, gap: 16 },
  levelLabel: { fontSize: 16, lineHeight: 32, marginBottom: 10 },
  cells: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 10 },
  cell: { paddingRight: 8 },
  chip: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: 6, // four letters fit on the smallest phone
    borderWidth: 1,
    borderRadius: 10,
    borderColor: 'transparent',
  },
  activeChip: { backgroundColor: CHOSEN_LEVEL, borderColor: ACCENT },
  chipText: { fontSize: 12, lineHeight: 20, textAlign: 'center' },
  activeChipText: { fontWeight: '600' },
  foot: { flexDirection: 'row', gap: 12, paddingTop: 12, paddingHorizontal: 20 },
  button: { height: 48, borderRadius: 24, alignItems: 'center', justifyContent: 'center' },
  buttonText: { fontSize: 16, lineHeight: 22, fontWeight: '600' },
  reset: { flex: 1, borderWidth: 1, borderColor: ACCENT },
  confirm: { flex: 1.5 },
  pressed: { opacity: 0.8 },
});
