/*
 * Shows the recording controls: a clock, the round button, and two lines that say what is
 * happening and what to do next. All of it is derived from the `speech` object and the window
 * size, and a press is handed to the parent, which decides whether to start or stop. While
 * recording, `usePulse` makes the button breathe and sends two rings outwards.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing, Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { Spinner } from '@/app/components/Spinner';
import { whenPressed } from '@/app/components/whenPressed';
import { useWindow } from '@/app/screen/useWindow';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';
import { useNativeDriver } from '@/platform/animation';
import { SPEAKING_KEY, withKeysAtHand } from '@/speaking/keys';
import type { SpeechEvaluation } from '@/speaking/useSoeSpeechEvaluation';
import { RECORD_BUTTON } from './colors';

/**
 * The first match wins, so the order matters. The request for the microphone is tested before
 * `isBusy`, so it keeps its own text even if both hold.
 */
function textsOf({ isRecording, isHeard, isBusy, status }: SpeechEvaluation): readonly [string, string] {
  if (isRecording) return ['正在录音', isHeard ? `点击或按“${SPEAKING_KEY}”结束` : '请开始朗读...'];
  if (status === 'requesting_mic') return ['连接中', '正在请求麦克风权限'];
  if (isBusy) return ['评测中', '正在生成评测结果...'];
  return ['点击说话', `点击麦克风或按 ${SPEAKING_KEY} 开始`];
}

/**
 * The stacked layout needs a window that is both narrow and high enough: 400 × 800 stacks the
 * parts, while 400 × 600 puts them in a row.
 */
const NARROW_WIDTH = 500;
/** In a lower window, the button and its texts share one row. */
const LOW_HEIGHT = 700;

type RecordDockProps = { speech: SpeechEvaluation; isDisabled: boolean; onPress: () => void };

export function RecordDock({ speech, isDisabled, onPress }: RecordDockProps) {
  const { colors } = useAppTheme();
  const { width, height } = useWindow();
  const isNarrow = width < NARROW_WIDTH && height >= LOW_HEIGHT;
  const [action, detail] = textsOf(speech);
  // In a row, the clock and the texts take equal shares of the width, which keeps the button in
  // the middle however long the texts are.
  const side = isNarrow ? null : styles.side;
  return (
    <View style={[styles.dock, !isNarrow && styles.row]}>
      <View style={side}>
        <Label style={[styles.clock, { color: colors.onSurfaceVariant }]}>{speech.recordingClockText}</Label>
      </View>
      <RecordButton
        isRecording={speech.isRecording}
        isScoring={speech.isScoring}
        isDisabled={isDisabled}
        onPress={onPress}
      />
      {/* While somebody reads aloud, a screen reader would speak into the recording. */}
      <View
        role="status"
        aria-live={speech.isRecording && speech.isHeard ? 'off' : 'polite'}
        style={[side, isNarrow && styles.centred]}
      >
        <Label style={[styles.action, { color: colors.onBackground }]}>{action}</Label>
        <Label style={[styles.detail, { color: colors.onSurfaceVariant }]}>{withKeysAtHand(detail)}</Label>
      </View>
    </View>
  );
}

type RecordButtonProps = { isRecording: boolean; isScoring: boolean; isDisabled: boolean; onPress: () => void };

/**
 * A running evaluation only swaps the icon for a spinner. Whether the button can be pressed
 * depends on `isDisabled` alone.
 */
function RecordButton({ isRecording, isScoring, isDisabled, onPress }: RecordButtonProps) {
  const { button, halos } = usePulse(isRecording);
  return (
    <View style={styles.place}>
      {halos.map((halo, index) => (
        <Animated.View key={index} style={[styles.halo, halo]} />
      ))}
      <Animated.View style={button}>
        <Pressable
          role="button"
          aria-label={isRecording ? '结束录音' : '开始录音'}
          disabled={isDisabled}
          onPress={onPress}
          pressRetentionOffset={44}
          style={whenPressed([styles.button, isRecording && styles.recording, isDisabled && styles.disabled])}
        >
          {isScoring ? (
            <Spinner color={ON_MAIN} />
          ) : (
            <Icon name={isRecording ? 'stop' : 'microphone'} size={34} color={ON_MAIN} />
          )}
        </Pressable>
      </Animated.View>
    </View>
  );
}

/**
 * Only describes the movement; nothing runs until `start` is called on it or on the animation that
 * contains it.
 */
const moved = (value: Animated.Value, toValue: number, duration: number, easing = Easing.linear) =>
  Animated.timing(value, { toValue, duration, easing, useNativeDriver });

const HALO_MS = 900;
/** Greatest opacity of the two rings around the button. */
const HALO_PEAKS = [0.34, 0.28];

/**
 * The animated values are created once and kept, so a rerender doesn't restart the movement. The
 * clock rerenders the dock during a recording, and the effect depends on `isOn` and these stable
 * values alone.
 */
function usePulse(isOn: boolean) {
  const [values] = useState(() => ({
    button: new Animated.Value(1),
    halos: HALO_PEAKS.map((peak) => ({ peak, scale: new Animated.Value(1), opacity: new Animated.Value(0) })),
  }));
  useEffect(() => {
    if (!isOn) return;
    // One breath takes 840 ms: 420 to grow by 3.5 percent and 420 to shrink back. It ends at the
    // scale it began with, so the loop has no visible seam.
    const breath = Animated.sequence([
      moved(values.button, 1.035, 420, Easing.out(Easing.cubic)),
      moved(values.button, 1, 420, Easing.inOut(Easing.quad)),
    ]);
    // A ring grows to 1.3 in 900 ms, while its opacity rises for 160 ms and fades for the other
    // 740. Both parts must last equally long: the ring is invisible when the loop sets its scale
    // back to 1.
    const rings = values.halos.map(({ peak, scale, opacity }) =>
      Animated.parallel([
        moved(scale, 1.3, HALO_MS, Easing.out(Easing.cubic)),
        Animated.sequence([moved(opacity, peak, 160), moved(opacity, 0, HALO_MS - 160)]),
      ]),
    );
    // The loops are started by their index: 0 is the breath, 1 and 2 are the rings. `HALO_PEAKS`
    // therefore needs two entries, and a third ring would need a start of its own.
    const loops = [breath, ...rings].map((one) => Animated.loop(one));
    loops[0]!.start();
    loops[1]!.start();
    // Half a cycle later, at 450 ms, so that one ring is spreading while the other fades.
    const second = setTimeout(() => loops[2]!.start(), HALO_MS / 2);
    // Runs when the recording ends and on unmount. The timer has to be cleared too, or a recording
    // shorter than 450 ms would leave the second ring looping. The values then glide back to rest
    // from wherever they were stopped.
    return () => {
      clearTimeout(second);
      for (const loop of loops) loop.stop();
      Animated.spring(values.button, { toValue: 1, tension: 110, friction: 11, useNativeDriver }).start();
      for (const { scale, opacity } of values.halos) {
        moved(scale, 1, 180).start();
        moved(opacity, 0, 180).start();
      }
    };
  }, [isOn, values]);
  return {
    button: { transform: [{ scale: values.button }] },
    halos: values.halos.map(({ scale, opacity }) => ({ opacity, transform: [{ scale }] })),
  };
}

/**
 * The button, its place and the rings share this size, and half of it as radius makes them
 * circles. At a scale of 1.3 a ring is about 99 wide and reaches 11 beyond the button on each
 * side; scaling doesn't move the neighbours.
 */
const SIZE = 76;

const styles = StyleSheet.create({
  dock: { width: '100%', maxWidth: 480, alignItems: 'center', gap: 8, paddingVertical: 12 },
  row: { flexDirection: 'row', justifyContent: 'center', gap: 16, paddingVertical: 4 },
  side: { flex: 1 },
  centred: { alignItems: 'center' },
  clock: { fontSize: 16, lineHeight: 22, fontWeight: '600', textAlign: 'right', fontVariant: ['tabular-nums'] },
  action: { fontSize: 16, lineHeight: 22, fontWeight: '700' },
  detail: { fontSize: 13, lineHeight: 18 },
  place: { width: SIZE, height: SIZE, margin: 8, alignItems: 'center', justifyContent: 'center' },
  halo: { ...StyleSheet.absoluteFill, borderRadius: SIZE / 2, backgroundColor: RECORD_BUTTON.recording },
  button: {
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    backgroundColor: RECORD_BUTTON.idle,
    alignItems: 'center',
    justifyContent: 'center',
    boxShadow: '0 8px 20px rgba(37, 99, 235, 0.28)',
  },
  recording: { backgroundColor: RECORD_BUTTON.recording, boxShadow: '0 8px 20px rgba(220, 38, 38, 0.28)' },
  disabled: { opacity: 0.5 },
});
