/*
 * Draws the two single-choice bars for a pack's lessons, one for the kind of lesson and one for
 * the learning state. Both hold no state of their own: they mark the option that equals the value
 * passed in and report a press through `onChange`, so the mark moves only once the parent passes
 * the new value back. Screen readers meet each bar as a radio group.
 */
import { Pressable, Text, View } from 'react-native';
import { whenPressed } from '@/app/components/whenPressed';
import { useAppTheme } from '@/app/theme/themes';
import type { CourseType } from '@/data/courses/activeCourses';
import { COURSE_TYPE_NAMES, type FilterStatus } from './lessons';
import { useCourseDetailStyles } from './styles';

type CourseDetailTabsProps = { courseType: CourseType; onChange: (courseType: CourseType) => void };

/** Tabs 学单词 and 学课文. */
export function CourseDetailTabs({ courseType, onChange }: CourseDetailTabsProps) {
  const styles = useCourseDetailStyles();
  return (
    <View role="radiogroup" aria-label="课程类型" style={styles.courseDetailTabsSection}>
      {(['word', 'sentence'] as const).map((kind) => {
        const isActive = kind === courseType;
        // A press on the active tab calls `onChange` too, with the value the parent already has.
        return (
          <Pressable
            key={kind}
            role="radio"
            aria-checked={isActive}
            onPress={() => onChange(kind)}
            style={whenPressed([styles.courseDetailTabButton, isActive && styles.courseDetailTabButtonActive])}
          >
            <Text style={[styles.courseDetailTabButtonText, isActive && styles.courseDetailTabButtonTextActive]}>
              {COURSE_TYPE_NAMES[kind]}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * `as const` keeps each `status` a literal that fits `FilterStatus` and each `dot` a key that can
 * index `detail`; null gives a chip without a dot.
 */
const FILTERS = [
  { status: 'all', label: '全部', dot: null },
  { status: 'incomplete', label: '未完成', dot: 'filterDotIncomplete' },
  { status: 'completed', label: '已完成', dot: 'filterDotCompleted' },
] as const;

type CourseDetailFiltersProps = { filterStatus: FilterStatus; onChange: (status: FilterStatus) => void };

export function CourseDetailFilters({ filterStatus, onChange }: CourseDetailFiltersProps) {
  const { dark, custom } = useAppTheme();
  const { detail } = custom.coursePacksLegacy;
  const styles = useCourseDetailStyles();
  return (
    <View role="radiogroup" aria-label="学习状态" style={styles.courseDetailFilterSection}>
      {FILTERS.map(({ status, label, dot }, index) => {
        const isActive = status === filterStatus;
        // The divider is a left border, so the chip at index 0 goes without and three chips get
        // two lines. In the dark theme an active chip's dot takes the colour of its text;
        // otherwise it keeps the colour of its state.
        return (
          <Pressable
            key={status}
            role="radio"
            aria-checked={isActive}
            onPress={() => onChange(status)}
            style={whenPressed([
              styles.courseDetailFilterChip,
              index > 0 && styles.courseDetailFilterChipDivider,
              isActive && styles.courseDetailFilterChipActive,
            ])}
          >
            {dot ? (
              <View
                style={[
                  styles.courseDetailFilterDot,
                  { backgroundColor: isActive && dark ? detail.filterTextActive : detail[dot] },
                ]}
              />
            ) : null}
            <Text style={[styles.courseDetailFilterChipText, isActive && styles.courseDetailFilterChipTextActive]}>
              {label}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}
