/*
 * Shows how much of the practice is done, as a bar that the exercise card also uses on phones and
 * as a side column with the bar, the figures and the types of exercise. All of it is derived from
 * the exercises and `practice` on each render, so there is no state to keep in step.
 */
import { StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { ON_MAIN } from '@/app/theme/roles';
import { ACCENT } from './colors';
import type { KnowledgeExercise } from './knowledgeFiles';
import { useKnowledgeLook } from './knowledgeLook';
import { getExerciseTypeLabel, type Practice, typeOf } from './usePractice';

/** The progress bar's least width: a shorter bar would be invisible. */
const LEAST_PERCENT = 6;

type ProgressBarProps = { done: number; count: number; height: number };

export function ProgressBar({ done, count, height }: ProgressBarProps) {
  const { border } = useKnowledgeLook();
  // Nothing done leaves the bar empty, and the division is skipped as well, so a count of 0 does
  // no harm there. From the first exercise on, the least width applies: 1 of 20 would be 5 and
  // becomes 6, while 3 of 20 stays 15.
  const percent = done ? Math.max(LEAST_PERCENT, (done / count) * 100) : 0;
  // `overflow` clips the filled part to the rounded track. `as const` keeps `hidden` a literal
  // type, which the style needs.
  const track = { height, borderRadius: height / 2, backgroundColor: border, overflow: 'hidden' } as const;
  // Screen readers get the true figures, not the widened bar: 1 of 20 is reported as 1.
  return (
    <View
      role="progressbar"
      aria-label="练习进度"
      aria-valuemin={0}
      aria-valuemax={count}
      aria-valuenow={done}
      style={track}
    >
      <View style={{ height, width: `${percent}%`, borderRadius: height / 2, backgroundColor: ACCENT }} />
    </View>
  );
}

type PracticeProgressProps = { exercises: KnowledgeExercise[]; practice: Practice };

export function PracticeProgress({ exercises, practice }: PracticeProgressProps) {
  const { card, quiet, title, text, soft } = useKnowledgeLook();
  // Keeps duplicates, because the chips below count them.
  const types = exercises.map(typeOf);
  const current = typeOf(practice.exercise);
  // A `Set` keeps the order of first appearance, so the chips follow the exercises. Two choice
  // exercises around a text one give a choice chip first, with a 2, then a text chip without a
  // number.
  return (
    <View style={styles.column}>
      <View style={[card, styles.block]}>
        <Label role="heading" style={[styles.heading, title]}>
          练习进度
        </Label>
        <ProgressBar done={practice.doneCount} count={exercises.length} height={10} />
        <View style={styles.row}>
          <Label style={[styles.text, soft]}>已完成</Label>
          <Label style={[styles.text, text]}>{`${practice.doneCount} / ${exercises.length}`}</Label>
        </View>
      </View>
      <View style={[card, styles.block]}>
        <Label role="heading" style={[styles.heading, title]}>
          题型
        </Label>
        <View style={styles.chips}>
          {[...new Set(types)].map((type) => {
            const count = types.filter((other) => other === type).length;
            const look = type === current ? styles.current : [text, { backgroundColor: quiet }];
            return (
              <Label key={type} style={[styles.chip, look]}>
                {getExerciseTypeLabel(type) + (count > 1 ? ` ${count}` : '')}
              </Label>
            );
          })}
        </View>
      </View>
    </View>
  );
}

/**
 * The width of `column` is part of the sum that lets card and column fit side by side, so it can't
 * change alone.
 */
const styles = StyleSheet.create({
  column: { width: 276, gap: 14 },
  block: { padding: 16, gap: 12 },
  heading: { fontSize: 16, lineHeight: 23 },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  text: { fontSize: 14, lineHeight: 20 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    fontSize: 13,
    lineHeight: 19,
    paddingHorizontal: 12,
    paddingVertical: 5,
    borderRadius: 14,
    overflow: 'hidden',
  },
  current: { backgroundColor: ACCENT, color: ON_MAIN, fontWeight: '600' },
});
