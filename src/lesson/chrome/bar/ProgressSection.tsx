/*
 * Draws the progress of a lesson: a strip that fills up, the count of finished items and today's
 * learning time. `ProgressSection` renders again whenever the time text changes, and hands its two
 * memoised parts a plain number and a plain string. These compare by value, so the parts are
 * skipped until their own data changes. The same section can stand alone or sit inside the
 * toolbar, which changes just its spacing.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { isDesktop } from '@/app/screen/screen';
import { useWindow } from '@/app/screen/useWindow';
import { clamp } from '@/app/values/values';
import { useLessonColors } from '@/text/lessonStyles/colors';
import { styles } from '@/text/lessonStyles';

/** Aligns the progress bar with the first answer field below it. */
const EMBEDDED_PROGRESS_SECTION_PADDING_HORIZONTAL = 36;

/**
 * The limit itself counts as narrow: at 640 the time is set in size 16, at 641 in size 18.
 */
const NARROW_WIDTH = 640;

type ProgressSectionProps = {
  completedCount: number;
  totalCount: number;
  /** Share of the lesson's items that are done, from 0 to 1. */
  progress: number;
  /**
   * An empty text is shown, and read aloud, as 00:00.
   */
  learningTimeText: string;
  /** Whether this section is drawn inside the toolbar. */
  embedded?: boolean;
};

export function ProgressSection({ completedCount, totalCount, embedded = false, ...props }: ProgressSectionProps) {
  const colors = useLessonColors();
  const isNarrow = useWindow().width <= NARROW_WIDTH;
  return (
    <View style={[styles.progressSection, embedded ? [styles.progressSectionEmbedded, own.embedded] : own.alone]}>
      <Strip progress={props.progress} />
      <View style={styles.progressInfo}>
        <Done text={`已完成${completedCount}/${totalCount}`} />
        <Label
          numberOfLines={1}
          aria-label={`今日学习时间 ${props.learningTimeText || '00:00'}`}
          style={[styles.progressTimeText, { fontSize: isNarrow ? 16 : 18, color: colors.onSurfaceVariant }]}
        >
          <Label style={own.today}>今日 </Label>
          {props.learningTimeText || '00:00'}
        </Label>
      </View>
    </View>
  );
}

// Memoised, because the learning time beside the progress bar changes every second.

const Strip = memo(function Strip({ progress }: { progress: number }) {
  const colors = useLessonColors();
  // `Number(progress) || 0` turns NaN into 0, which `clamp` alone might let through. Multiplying
  // by 1000 before rounding and dividing by 10 afterwards keeps one decimal: a third becomes
  // 333.3, then 333, then 33.3. A share of 1.7 is held at 1 and gives 100.
  const percent = Math.round(clamp(Number(progress) || 0, 0, 1) * 1000) / 10;
  return (
    <View
      role="progressbar"
      aria-label="课程进度"
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={percent}
      style={[styles.progressBarContainer, { backgroundColor: colors.outlineVariant }]}
    >
      <View style={[styles.progressBarFill, { width: `${percent}%`, backgroundColor: colors.primary }]} />
    </View>
  );
});

/**
 * Takes the finished text instead of the two counts. The parent builds a new string each time it
 * renders, but equal strings don't break the memoisation.
 */
const Done = memo(function Done({ text }: { text: string }) {
  const { onSurfaceVariant } = useLessonColors();
  return (
    <Label numberOfLines={1} style={[styles.progressLabel, { color: onSurfaceVariant }]}>
      {text}
    </Label>
  );
});

/**
 * The embedded form has tighter vertical spacing than the one that stands alone, which gets
 * slightly more on a desktop.
 */
const own = StyleSheet.create({
  today: { fontSize: 12 },
  embedded: { paddingHorizontal: EMBEDDED_PROGRESS_SECTION_PADDING_HORIZONTAL, paddingVertical: 4, gap: 5 },
  alone: { paddingHorizontal: 20, paddingVertical: isDesktop ? 10 : 8, gap: 8 },
});
