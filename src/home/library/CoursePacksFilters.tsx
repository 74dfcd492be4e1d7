/*
 * Shows the controls above a grid of books in one of two layouts. The wide layout lists the
 * options of each category level and reports a choice directly. The narrow one shows only a
 * summary of the choices and a button that opens a sheet. Neither keeps the selection: it comes in
 * through navigationLevels, and a press only calls back, so the parent has to pass the new levels
 * for anything to change. The refresh button is built once and handed to whichever layout is
 * drawn.
 */
import { memo, type ReactNode } from 'react';
import { Pressable, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { RefreshButton, type Refreshing } from '../shared/RefreshButton';
import { ACCENT } from './colors';
import { levelLabel, type NavigationLevel, selectedSummary } from './libraryRules';
import { SearchBox } from './SearchBox';
import { useCoursePacksStyles } from './styles';

/**
 * A choice is reported as the number of its level and the name of the option, the same name that
 * selectedValue is compared with.
 */
type Levels = {
  navigationLevels: readonly NavigationLevel[];
  onLevelChange: (level: number, value: string) => void;
};

/**
 * Both layouts' needs are combined here: onOpenSheet serves only the narrow one, while
 * onLevelChange, onOpenAddBook and gridContentWidth serve only the wide one.
 */
type CoursePacksFiltersProps = Levels &
  Refreshing & {
    isMobile?: boolean;
    onOpenSheet: () => void;
    onOpenAddBook: () => void;
    gridContentWidth: number;
  };

/** The categories and the search field above a library's books. */
export const CoursePacksFilters = memo(function CoursePacksFilters({
  isMobile = false,
  onOpenSheet,
  onOpenAddBook,
  gridContentWidth,
  refreshing,
  onRefresh,
  ...levels
}: CoursePacksFiltersProps) {
  // Made here so that both layouts share the same state and handler and differ only in where they
  // place the button.
  const refresh = <RefreshButton refreshing={refreshing} onRefresh={onRefresh} />;
  // The narrow layout gets the levels but not onLevelChange, because nothing can be chosen in it
  // directly.
  return isMobile ? (
    <NarrowFilters navigationLevels={levels.navigationLevels} onOpenSheet={onOpenSheet} refresh={refresh} />
  ) : (
    <WideFilters {...levels} onOpenAddBook={onOpenAddBook} maxWidth={gridContentWidth} refresh={refresh} />
  );
});

type WideFiltersProps = Levels & { onOpenAddBook: () => void; maxWidth: number; refresh: ReactNode };

function WideFilters({ navigationLevels, onLevelChange, onOpenAddBook, maxWidth, refresh }: WideFiltersProps) {
  const { colors } = useAppTheme();
  const styles = useCoursePacksStyles();
  // maxWidth is the width of the grid's content, which keeps the panel from growing wider than the
  // books below. The last row is found by comparing its number with the length, so levels must be
  // numbered from 0 without gaps: of three rows, number 2 is the last. The search box gets no text
  // or handler here, so the query doesn't pass through these props.
  return (
    <View style={[styles.coursePacksFilterContainer, { maxWidth }]}>
      <View style={styles.filterPanelCard}>
        {navigationLevels.map((level) => (
          <LevelRow
            key={level.level}
            {...level}
            isLast={level.level === navigationLevels.length - 1}
            onSelect={(value) => onLevelChange(level.level, value)}
          />
        ))}
      </View>
      <View style={styles.filterEntryRow}>
        {refresh}
        <SearchBox placeholder="搜索辞书名称" style={styles.filterSearchBox} inputStyle={styles.filterSearchInput} />
        <Pressable
          role="button"
          onPress={onOpenAddBook}
          style={({ pressed }) => [styles.filterActionButton, pressed && { opacity: 0.8 }]}
        >
          <Icon name="book-plus-outline" size={16} color={colors.onPrimary} />
          <Label style={styles.filterActionButtonText}>求辞书</Label>
        </Pressable>
      </View>
    </View>
  );
}

/**
 * Extends a level with what only its row needs; onSelect already knows the level, so it takes just
 * the name.
 */
type LevelRowProps = NavigationLevel & { isLast: boolean; onSelect: (value: string) => void };

function LevelRow({ level, options, selectedValue, isLast, onSelect }: LevelRowProps) {
  const styles = useCoursePacksStyles();
  // The group has the role of radio buttons because one value is selected per level. The last row
  // leaves out its margin, so no extra space is added at the bottom of the panel.
  return (
    <View role="radiogroup" aria-label={levelLabel(level)} style={[styles.filterRow, !isLast && { marginBottom: 16 }]}>
      <Label style={styles.filterRowLabel}>{levelLabel(level)}</Label>
      <View style={styles.filterChipsWrap}>
        {options.map((name) => {
          // Options are told apart by name alone, which is also their React key. Names must
          // therefore be unique within a level, or two chips would be shown as selected together.
          const isActive = name === selectedValue;
          // The chips react to touches a little outside their edges, 6 above and below and 8 at
          // the sides. Pressing the selected chip reports its name again, so the handler must cope
          // with an unchanged value.
          return (
            <Pressable
              key={name}
              role="radio"
              aria-checked={isActive}
              hitSlop={{ top: 6, bottom: 6, left: 8, right: 8 }}
              onPress={() => onSelect(name)}
              style={whenPressed([styles.filterPill, isActive && [styles.filterPillSelected, { borderColor: ACCENT }]])}
            >
              <Label numberOfLines={1} style={[styles.filterPillText, isActive && styles.filterPillTextSelected]}>
                {name}
              </Label>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

/**
 * Picks only the levels, since they are needed just for the summary.
 */
type NarrowFiltersProps = Pick<Levels, 'navigationLevels'> & { onOpenSheet: () => void; refresh: ReactNode };

function NarrowFilters({ navigationLevels, onOpenSheet, refresh }: NarrowFiltersProps) {
  const styles = useCoursePacksStyles();
  // The chips of the summary are for display and can't be pressed; changes go through the 筛选
  // button. Their key is the index, so equal names at two levels don't clash, and the chips hold
  // no state that a changed order could mix up.
  return (
    <View style={styles.mobileLearningHeader}>
      <View style={styles.mobileLearningSearchPanel}>
        <View style={styles.mobileLearningSearchRow}>
          <SearchBox
            placeholder="搜索教材、版本"
            style={styles.mobileLearningSearchBox}
            inputStyle={styles.mobileLearningSearchInput}
          />
          <Pressable
            role="button"
            hitSlop={4}
            onPress={onOpenSheet}
            style={({ pressed }) => [styles.mobileLearningFilterButton, pressed && { opacity: 0.8 }]}
          >
            <Icon name="tune" size={18} color={ON_MAIN} />
            <Label style={styles.mobileLearningFilterButtonText}>筛选</Label>
          </Pressable>
        </View>
        <View style={styles.mobileLearningSelectedRow}>
          <Label style={styles.mobileLearningSelectedLabel}>选择:</Label>
          <View style={styles.mobileLearningSelectedChips}>
            {selectedSummary(navigationLevels).map((name, level) => (
              <View key={level} style={styles.mobileLearningSelectedChip}>
                <Label numberOfLines={1} style={styles.mobileLearningSelectedChipText}>
                  {name}
                </Label>
              </View>
            ))}
          </View>
          {refresh}
        </View>
      </View>
    </View>
  );
}
