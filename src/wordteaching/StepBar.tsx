/*
 * Draws a row of round numbered buttons joined by lines, one button for each step it is given. The
 * component keeps no state of its own: the parent passes the steps, the current one and the
 * learned ones, and a tap only reports a step through onChoose. For each step, dotLook turns its
 * state into three colours, which the dot and its label then wear.
 */
import { Fragment } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { type MobileWordLibraryPalette, usePalette } from './colors';
import { type StepName, teachingSteps } from './teaching';

/**
 * The order of `steps` gives the numbers on the dots. `current` and `learned` are matched by name,
 * so the order of `learned` doesn't matter.
 */
type StepBarProps = {
  steps: readonly StepName[];
  current: StepName;
  learned: readonly StepName[];
  onChoose: (step: StepName) => void;
};

/**
 * Current is tested before learned, so a learned step that is opened again looks active and shows
 * its number instead of the tick.
 */
function dotLook(palette: MobileWordLibraryPalette, isCurrent: boolean, isLearned: boolean) {
  if (isCurrent) return { ground: palette.stepActive, line: palette.stepActive, ink: palette.onPrimary };
  if (isLearned) return { ground: palette.stepLearned, line: palette.stepLearned, ink: palette.onPrimary };
  return { ground: palette.stepSurface, line: palette.stepStroke, ink: palette.muted };
}

/** Numbered buttons for the steps of a word, which can be tapped in any order. */
export function StepBar({ steps, current, learned, onChoose }: StepBarProps) {
  const palette = usePalette();
  return (
    <View role="tablist" style={styles.bar}>
      {steps.map((step, place) => {
        const isCurrent = step === current;
        const { ground, line, ink } = dotLook(palette, isCurrent, learned.includes(step));
        // A joining line takes its colour from the step on its left. With three steps and only the
        // first learned, the line from 1 to 2 is coloured and the line from 2 to 3 is not.
        const isAfterLearned = place > 0 && learned.includes(steps[place - 1]!);
        return (
          <Fragment key={step}>
            {place > 0 && (
              <View
                style={[styles.line, { backgroundColor: isAfterLearned ? palette.stepLine : palette.inactiveStepLine }]}
              />
            )}
            <Pressable
              role="tab"
              aria-selected={isCurrent}
              aria-label={`第${place + 1}步：${teachingSteps[step].label}`}
              hitSlop={8}
              onPress={() => onChoose(step)}
              style={[styles.dot, { backgroundColor: ground, borderColor: line }]}
            >
              <Label style={[styles.number, { color: ink }]}>
                {learned.includes(step) && !isCurrent ? '✓' : place + 1}
              </Label>
            </Pressable>
          </Fragment>
        );
      })}
    </View>
  );
}

/**
 * The dots keep their 32 points while the lines share the remaining width, so the row fills the
 * bar with any number of steps.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    width: '100%',
    maxWidth: 520,
    paddingHorizontal: 24,
    paddingVertical: 14,
  },
  dot: { width: 32, height: 32, borderRadius: 16, borderWidth: 2, alignItems: 'center', justifyContent: 'center' },
  number: { fontSize: 14, lineHeight: 18, fontWeight: '800' },
  line: { flex: 1, height: 3, marginHorizontal: 4, borderRadius: 2 },
});
