/*
 * Shows a card over the page with the sentence to read aloud, a record button, a sound wave and a
 * line of status. The recording itself lives outside: its state comes in through `speech`, and
 * presses go out through `onToggle` and `onClose`. The size of the window decides between two
 * layouts and sets the room for the sentence, from which its font size follows. The pulse of the
 * button runs as an animation of its own, switched by `speech.isRecording`.
 */
import { type ComponentRef, useEffect, useState } from 'react';
import { Animated, Easing, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Portal } from 'react-native-paper';
import { Veil } from '@/app/components/DialogCard';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { Spinner } from '@/app/components/Spinner';
import { whenPressed } from '@/app/components/whenPressed';
import { useBackLayer } from '@/app/screen/useBackLayer';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { useNativeDriver } from '@/platform/animation';
import { letterScale } from '@/platform/letterScale';
import { PageLayer } from '@/platform/pageLayer';
import { estimateTextWidth } from '@/text/fontFit';
import { withSentenceViewAlpha } from '@/text/colors';
import { RECORDING_VEIL, useSpeakingColors } from './colors';
import { SPEAKING_KEY, withKeysAtHand } from './keys';
import { TOO_SHORT } from './microphoneErrors';
import type { SpeechEvaluation } from './useSoeSpeechEvaluation';
import { LiveWaveform } from './waves/RecordingWaveform';
import { useRecordingWaveStyle } from './waves/waveStyles';

/**
 * The first match wins, so the order matters: an error hides every other state, and the hint about
 * a recording that was too short appears only when nothing is going on.
 */
function statusText({
  errorMessage,
  isRecording,
  recordingClockText,
  status,
  isScoring,
  showTooShortHint,
}: SpeechEvaluation) {
  if (errorMessage) return errorMessage;
  if (isRecording) return `录音中 ${recordingClockText}\n点击或按“${SPEAKING_KEY}”结束`;
  if (status === 'requesting_mic') return '连接中，正在检测麦克风权限...';
  if (isScoring) return '正在生成评测结果...';
  if (showTooShortHint) return TOO_SHORT;
  return `点击或按一下“${SPEAKING_KEY}”开始录音，再次点击或按一下“${SPEAKING_KEY}”结束录音`;
}

/**
 * These three serve both the styles and the calculation of the sentence's width, so that the two
 * agree.
 */
const WIDEST = 500;
const SIDE = 20;
const PADDING = 24;
/** Windows lower than this (px), such as phones held sideways, have no room for the sound wave. */
const LOW_WINDOW = 480;
/** Height of the card without the sentence, in low and in high windows (px). */
const CONTROLS_HEIGHT = { low: 171, high: 308 };
/**
 * Must stay in descending order, because the first size that fits is taken.
 */
const SENTENCE_SIZES = [30, 26, 22, 18];
const lineHeightOf = (size: number): number => Math.round(size * 1.34);

/** The largest font size at which the whole sentence fits: nobody can scroll while reading aloud. */
function sentenceSizeFor(text: string, width: number, height: number): number {
  // Sizes are tested with this factor applied, but the size returned is without it.
  const scale = letterScale();
  // Widens the estimate by 15 % and rounds up to whole lines. At a scale of 1, an estimated 900 px
  // at size 30 in a width of 302 gives 1035 / 302, so 4 lines of 40 px, which need a height of
  // 160.
  const fits = (size: number) =>
    Math.ceil((estimateTextWidth(text, size * scale) * 1.15) / width) * lineHeightOf(size * scale) <= height;
  // If even the smallest size is too tall, 18 is used all the same and the sentence can be
  // scrolled.
  return SENTENCE_SIZES.find(fits) ?? 18;
}

/** Otherwise the close button has the focus, and Enter discards the recording. */
const focusRecordButton = (button: ComponentRef<typeof Pressable> | null): void => button?.focus();

type PromptOverlayProps = {
  englishText: string;
  color: string;
  speech: SpeechEvaluation;
  onToggle: () => void;
  onClose: () => void;
};

/** Covers the page while the learner reads a sentence aloud, until its score appears. */
export function PromptOverlay({ englishText, color, speech, onToggle, onClose }: PromptOverlayProps) {
  const { colors, dark } = useAppTheme();
  const { accent } = useSpeakingColors();
  const insets = useResolvedSafeAreaInsets({ minimumTopInset: 12, minimumBottomInset: 12 });
  const waveStyle = useRecordingWaveStyle();
  const pulse = usePulse(speech.isRecording);
  useBackLayer(true, onClose);
  // Opacities of the button's border and background, both stronger in the dark theme.
  const [border, ground] = dark ? [0.82, 0.22] : [0.56, 0.14];
  const ink = dark ? accent : color;
  const window = useWindow();
  const isLow = window.height < LOW_WINDOW;
  // A window of 390 × 800 with insets of 12 at the top and bottom leaves min(500, 350) - 48 = 302
  // px of width and 800 - 24 - 308 = 468 px of height for the sentence.
  const size = sentenceSizeFor(
    englishText,
    Math.min(WIDEST, window.width - 2 * SIDE) - 2 * PADDING,
    window.height - insets.top - insets.bottom - CONTROLS_HEIGHT[isLow ? 'low' : 'high'],
  );
  const status = withKeysAtHand(statusText(speech));
  // Later siblings are drawn over earlier ones, so the veil must come before the card, and the
  // ripple before the button it spreads from.
  return (
    <Portal>
      <PageLayer title="口语评测">
        <View
          style={[StyleSheet.absoluteFill, styles.window, { paddingTop: insets.top, paddingBottom: insets.bottom }]}
        >
          <Veil color={RECORDING_VEIL} onPress={onClose} />
          <View style={[styles.card, isLow && styles.lowCard, { backgroundColor: colors.surface }]}>
            <Pressable role="button" aria-label="关闭" onPress={onClose} hitSlop={8} style={whenPressed(styles.close)}>
              <Icon name="close" size={22} color={colors.onSurfaceVariant} />
            </Pressable>
            <ScrollView style={styles.sentence} showsVerticalScrollIndicator={false}>
              <Label style={[styles.text, { fontSize: size, lineHeight: lineHeightOf(size), color: colors.onSurface }]}>
                {englishText}
              </Label>
            </ScrollView>
            <View style={[styles.button, isLow && styles.lowButton]}>
              <Animated.View
                style={[
                  styles.ripple,
                  { backgroundColor: withSentenceViewAlpha(color, dark ? 0.22 : 0.2) },
                  pulse.ripple,
                ]}
              />
              <Animated.View style={pulse.button}>
                <Pressable
                  ref={focusRecordButton}
                  role="button"
                  aria-label={speech.isRecording ? '结束录音' : '开始录音'}
                  onPress={onToggle}
                  style={whenPressed([
                    styles.microphone,
                    {
                      borderColor: withSentenceViewAlpha(color, border),
                      backgroundColor: withSentenceViewAlpha(color, ground),
                    },
                  ])}
                >
                  {speech.isScoring ? (
                    <Spinner color={ink} />
                  ) : (
                    <Icon name={speech.isRecording ? 'stop' : 'microphone'} size={26} color={ink} />
                  )}
                </Pressable>
              </Animated.View>
            </View>
            {/* The wave's space stays while the wave is hidden, so that nothing jumps. */}
            {!isLow && (
              <View style={styles.wave}>
                {speech.isRecording && (
                  <LiveWaveform meter={speech.meter} waveStyle={waveStyle} isDarkMode={dark} height={42} compact />
                )}
              </View>
            )}
            <Label
              role="status"
              aria-live="polite"
              style={[styles.status, { color: speech.errorMessage ? colors.error : colors.onSurfaceVariant }]}
            >
              {isLow ? status.replace('\n', '，') : status}
            </Label>
          </View>
        </View>
      </PageLayer>
    </Portal>
  );
}

const CYCLE_MS = 640;
/**
 * `useNativeDriver` limits these animations to properties such as opacity and transforms; sizes in
 * the layout can't be animated this way.
 */
const eased = (value: Animated.Value, toValue: number, duration: number, easing = Easing.linear) =>
  Animated.timing(value, { toValue, duration, easing, useNativeDriver });

/** While recording, the button pulses and a ring spreads from it. */
function usePulse(isOn: boolean) {
  // Kept in state so that every render uses the same values; new ones would cut the styles off
  // from the running loop.
  const [values] = useState(() => ({
    button: new Animated.Value(1),
    scale: new Animated.Value(1),
    opacity: new Animated.Value(0),
  }));
  useEffect(() => {
    const { button, scale, opacity } = values;
    // Nothing needs a reset here, since the cleanup of the previous effect has already done it.
    if (!isOn) return;
    // All three parts last 640 ms: 320 + 320 for the button, 80 + 560 for the opacity and 640 for
    // the scale. The ring has faded to 0 by the time the loop sets its scale back from 1.46 to 1,
    // so the jump isn't seen.
    const cycle = Animated.parallel([
      Animated.sequence([
        eased(button, 1.06, CYCLE_MS / 2, Easing.out(Easing.quad)),
        eased(button, 1, CYCLE_MS / 2, Easing.in(Easing.quad)),
      ]),
      Animated.sequence([eased(opacity, 0.34, 80), eased(opacity, 0, CYCLE_MS - 80)]),
      eased(scale, 1.46, CYCLE_MS, Easing.out(Easing.quad)),
    ]);
    const loop = Animated.loop(cycle);
    loop.start();
    // Stopping leaves the values where they were, so without the reset the button could stay
    // enlarged and the ring visible.
    return () => {
      loop.stop();
      button.setValue(1);
      scale.setValue(1);
      opacity.setValue(0);
    };
  }, [isOn, values]);
  return {
    button: { transform: [{ scale: values.button }] },
    ripple: { opacity: values.opacity, transform: [{ scale: values.scale }] },
  };
}

/**
 * `CONTROLS_HEIGHT` is the sum of heights set here and must change with them. High: padding 44 +
 * 24, button 74 + 28, wave 42, two lines of status 54 and three gaps of 14 make 308. Low: padding
 * 44 + 14, button 74, one line of 27 and two gaps of 6 make 171. Only the sentence may shrink, so
 * it gives way when the card reaches its full height.
 */
const styles = StyleSheet.create({
  window: { alignItems: 'center', justifyContent: 'center', paddingHorizontal: SIDE },
  card: {
    width: '100%',
    maxWidth: WIDEST,
    maxHeight: '100%',
    alignItems: 'center',
    gap: 14,
    padding: PADDING,
    paddingTop: 44,
    borderRadius: 24,
  },
  lowCard: { gap: 6, paddingBottom: 14 },
  close: { position: 'absolute', top: 12, right: 12, padding: 6 },
  sentence: { flexGrow: 0, flexShrink: 1, alignSelf: 'stretch' },
  text: { fontWeight: '700', textAlign: 'center' },
  button: { width: 74, height: 74, margin: 14, alignItems: 'center', justifyContent: 'center' },
  lowButton: { margin: 0 },
  ripple: { ...StyleSheet.absoluteFill, borderRadius: 37 },
  microphone: {
    width: 70,
    height: 70,
    borderWidth: 2,
    borderRadius: 35,
    alignItems: 'center',
    justifyContent: 'center',
  },
  wave: { height: 42, alignSelf: 'stretch' },
  status: { fontSize: 18, lineHeight: 27, textAlign: 'center' },
});
