/*
 * Shows typing speed and accuracy in a floating badge while a text is being copied. The badge is
 * mounted only during the phase 'asking' and in a wide enough window, so its timer and its
 * subscription exist only then. An effect reads the lesson's state and puts the figures into local
 * state, from which the badge draws them.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { letterColors } from './colors';
import { buildMetrics, type CopyMetrics } from './copyTyping';
import { useLesson, useLessonMachine } from '../../machine/lessonContext';
import { styles } from '@/text/lessonStyles';
import { useLessonColors } from '@/text/lessonStyles/colors';

/** Narrower windows have no room for speed and accuracy beside the card. */
const LEAST_WINDOW_WIDTH = 1400;

/**
 * Counted from the window and not from the parent view: a `sideMargin` of 100 gives `right: -76`,
 * which moves the badge out past the parent's right edge.
 */
const FROM_WINDOW_EDGE = 24;

const MEASURE_INTERVAL_MS = 500;

/**
 * Shown until the first measurement, at most one interval after the badge appears.
 */
const NOTHING: CopyMetrics = { speedCpm: 0, accuracy: 100 };

type CopyStatsProps = { sideMargin: number };

export function CopyStats({ sideMargin }: CopyStatsProps) {
  const isCopying = useLesson(({ question }) => question.phase === 'asking');
  const hasRoom = useWindow().width >= LEAST_WINDOW_WIDTH;
  return isCopying && hasRoom && <CopyBadge sideMargin={sideMargin} />;
}

function CopyBadge({ sideMargin }: CopyStatsProps) {
  const { dark } = useAppTheme();
  const { speedCpm, accuracy } = useCopyMetrics();
  const inks = letterColors[dark ? 'dark' : 'light'];
  return (
    <View style={[styles.copyFloatingStatsAnchor, { top: 8, right: FROM_WINDOW_EDGE - sideMargin }]}>
      <View style={[styles.copyStatsBadge, dark && styles.copyStatsBadgeDark]}>
        <Figure name="速度" value={speedCpm} unit=" CPM" color={inks.right} />
        <View style={styles.copyStatsDivider} />
        <Figure name="正确率" value={accuracy} unit="%" color={inks.corrected} />
      </View>
    </View>
  );
}

type FigureProps = { name: string; value: number; unit: string; color: string };

function Figure({ name, value, unit, color }: FigureProps) {
  const { onSurfaceVariant } = useLessonColors();
  return (
    <View style={styles.copyStatsBlock}>
      <Label style={[styles.copyStatsLabel, { color: onSurfaceVariant }]}>{name}</Label>
      <Label style={[styles.copyStatsValue, { color }]}>
        {value}
        <Label style={[styles.copyStatsUnit, { color: onSurfaceVariant }]}>{unit}</Label>
      </Label>
    </View>
  );
}

function useCopyMetrics(): CopyMetrics {
  const { getState, subscribe } = useLessonMachine();
  const [metrics, setMetrics] = useState(NOTHING);
  useEffect(() => {
    const measure = () => {
      const { speedCpm, accuracy } = buildMetrics(getState().question, Date.now());
      // `buildMetrics` returns a new object each time. Keeping the old one while both rounded
      // figures are equal lets React skip the render.
      setMetrics((shown) =>
        shown.speedCpm === speedCpm && shown.accuracy === accuracy ? shown : { speedCpm, accuracy },
      );
    };
    // Measured even if nothing is typed, because the speed falls during a pause.
    const timer = setInterval(measure, MEASURE_INTERVAL_MS);
    // Typing is measured at once, without waiting for the timer. Comparing the arrays by identity
    // is enough, because a changed text always comes in a new array.
    const leave = subscribe(({ question }, before) => {
      if (question.wordInputs !== before.question.wordInputs) measure();
    });
    return () => {
      clearInterval(timer);
      leave();
    };
  }, [getState, subscribe]);
  return metrics;
}
