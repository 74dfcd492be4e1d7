// No page uses this component yet (see knip.config.ts).

import { type ComponentRef, type Ref, useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import type { Item } from '@/study/content/items';
import { useNativeDriver } from '@/platform/animation';
import { styles } from '@/text/lessonStyles';
import { SHINING, useChromeColors } from '../colors';
import { sentenceProgress } from './segments';

const SHINE_MS = 480;
const STREAK_WIDTH = 28;

type ViewRef = Ref<ComponentRef<typeof View>>;

type SentenceProgressBarProps = {
  currentWord: Item | undefined;
  statements: readonly Item[];
  isItemCompleted: (item: Item) => boolean;
  onBarRef?: ViewRef;
  /** Ref to the space above the current segment, for a label; null when all segments are done. */
  onCurrentSegmentRef?: ViewRef;
  /** While true, the segment completed last still looks empty. Afterwards a flash of light fills it. */
  delayLatestCompletedReveal?: boolean;
  /** Width of the bar; by default that of its parent. */
  targetWidth?: number;
};

/** The progress in a sentence that is practised part by part. */
export function SentenceProgressBar(props: SentenceProgressBarProps) {
  const { currentWord, statements, isItemCompleted, delayLatestCompletedReveal = false, targetWidth = 0 } = props;
  const { sentenceProgress: backgroundColor } = useChromeColors();
  const { segments, run } = sentenceProgress(currentWord, statements, isItemCompleted);
  const shining = useShining(delayLatestCompletedReveal, run - 1);
  const ground = { backgroundColor };
  return (
    <View
      ref={props.onBarRef}
      role="progressbar"
      aria-label="本句进度"
      aria-valuemin={0}
      aria-valuemax={segments.length}
      aria-valuenow={run}
      style={[styles.sentenceProgressBarOuter, own.bar, targetWidth > 0 && { width: targetWidth }]}
    >
      {currentWord?.isSentenceListLastItem ? null : (
        <View style={styles.sentenceProgressLabelRow}>
          {segments.map(({ share }, place) => (
            <View
              key={place}
              collapsable={false}
              ref={place === run ? props.onCurrentSegmentRef : undefined}
              style={[styles.sentenceProgressLabelCell, { flexGrow: share, flexBasis: 0 }]}
            />
          ))}
        </View>
      )}
      <View style={[styles.sentenceProgressBarTrack, ground]}>
        {segments.map(({ share, isCompleted }, place) => {
          const isHeldBack = delayLatestCompletedReveal && place === run - 1;
          const isFilled = isCompleted && !isHeldBack;
          return (
            <View
              key={place}
              style={[
                styles.sentenceProgressBarSegment,
                // `flexGrow` instead of a width in percent, because the gaps between the segments need room too.
                { flexGrow: share, flexBasis: 0 },
                isFilled ? styles.sentenceProgressBarSegmentFilled : ground,
                isFilled && place === shining.place && own.light,
              ]}
            >
              {isFilled && place === shining.place ? <Streak onEnd={shining.end} /> : null}
            </View>
          );
        })}
      </View>
    </View>
  );
}

/** Index of the segment that was just filled and flashes; -1 for none. */
function useShining(isHeldBack: boolean, newest: number) {
  const [wasHeldBack, setWasHeldBack] = useState(isHeldBack);
  const [place, setPlace] = useState(-1);
  if (wasHeldBack !== isHeldBack) {
    setWasHeldBack(isHeldBack);
    if (!isHeldBack) setPlace(newest);
  }
  return { place, end: () => setPlace(-1) };
}

function Streak({ onEnd }: { onEnd: () => void }) {
  const [value] = useState(() => new Animated.Value(0));
  const [width, setWidth] = useState(0);
  useEffect(() => {
    if (!width) return;
    const easing = Easing.out(Easing.quad);
    const shine = Animated.timing(value, { toValue: 1, duration: SHINE_MS, easing, useNativeDriver });
    shine.start(({ finished }) => finished && onEnd());
    return () => shine.stop();
    // A new `onEnd` must not restart the animation.
    // eslint-disable-next-line react/exhaustive-deps
  }, [value, width]);
  const opacity = value.interpolate({ inputRange: [0, 0.15, 0.85, 1], outputRange: [0, 0.95, 0.95, 0] });
  const translateX = value.interpolate({ inputRange: [0, 1], outputRange: [-36, width + 8] });
  return (
    <View style={StyleSheet.absoluteFill} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      {width ? (
        <Animated.View style={[own.streak, { opacity, transform: [{ translateX }, { skewX: '-18deg' }] }]} />
      ) : null}
    </View>
  );
}

const own = StyleSheet.create({
  bar: { alignSelf: 'center' },
  light: { backgroundColor: SHINING.segment },
  streak: {
    width: STREAK_WIDTH,
    height: '100%',
    borderRadius: STREAK_WIDTH / 2,
    backgroundColor: SHINING.streak,
    boxShadow: '0 0 6px rgba(255,255,255,0.6)',
  },
});
