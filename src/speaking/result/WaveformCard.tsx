/*
 * Shows the learner's recording as a wave, with a button below it that plays the recording again.
 * Both parts read the same replay store and keep no state of their own. A press only asks the
 * store's owner to play; the change of colour and the movement of the wave come back as store
 * updates. The tier gives the card its colours, and `scale` applies to the label alone.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { REPLAY, useSpeakingColors } from '../colors';
import type { Replay } from '../replay';
import { RecordingWaveform } from '../waves/RecordingWaveform';
import { useRecordingWaveStyle } from '../waves/waveStyles';
import { scaledText } from './cardScale';
import type { ScoreTier } from './tiers';
import { frameAt } from './waveformBars';

type WaveformCardProps = { replay: Replay; tier: ScoreTier; scale: number };

export function WaveformCard({ replay, tier, scale }: WaveformCardProps) {
  const { dark, colors } = useAppTheme();
  const { accent } = useSpeakingColors();
  // With a selector, zustand re-renders the card only if the selected value changes. These two
  // flags change rarely, unlike the playback progress.
  const hasRecordedAudio = useStore(replay, (state) => state.hasRecordedAudio);
  const isPlaying = useStore(replay, (state) => state.isRecordedAudioPlaying);
  // Shared by the label, the speaker's border and its icon, so that they change together when
  // playback starts or ends.
  const ink = isPlaying ? accent : colors.onSurfaceVariant;
  // The gradient comes first so that it lies behind the wave and the button. Until there is a
  // recording, the button is disabled and faded.
  return (
    <View style={[styles.card, { backgroundColor: tier.waveCardColor, borderColor: tier.waveCardBorderColor }]}>
      <LinearGradient
        colors={tier.waveCardGradientColors}
        start={{ x: 0, y: 0.5 }}
        end={{ x: 1, y: 0.5 }}
        style={StyleSheet.absoluteFill}
      />
      <ReplayWave replay={replay} isDark={dark} />
      <Pressable
        role="button"
        aria-label="我的发音"
        disabled={!hasRecordedAudio}
        onPress={() => void replay.playRecordedAudio()}
        hitSlop={10}
        style={({ pressed }) => [styles.footer, pressed && styles.pressed, !hasRecordedAudio && styles.disabled]}
      >
        <Label style={[styles.label, scaledText(13, scale), { color: ink }]}>我的发音</Label>
        <View style={[styles.speaker, { borderColor: ink, backgroundColor: isPlaying ? REPLAY.playing : undefined }]}>
          <Icon name="volume-high" size={13} color={ink} />
        </View>
      </Pressable>
    </View>
  );
}

/** The wave is a component of its own, so that only the wave re-renders during playback. */
function ReplayWave({ replay, isDark }: { replay: Replay; isDark: boolean }) {
  const waveStyle = useRecordingWaveStyle();
  // Without a selector this subscribes to the whole state, progress included. Moving the call up
  // into `WaveformCard` would re-render the button and gradient at each step too.
  const {
    hasRecordedAudio,
    isRecordedAudioPlaying,
    recordedAudioProgress,
    recordedWaveformFrames,
    recordedWaveformProfile,
  } = useStore(replay);
  // Worked out afresh in each render from the stored frames and the progress, so each progress
  // update yields the picture for that moment.
  const { level, waveform } = frameAt(recordedWaveformFrames, {
    profile: recordedWaveformProfile,
    playbackProgress: recordedAudioProgress,
    isPlaying: isRecordedAudioPlaying,
  });
  // The wave's live props are fed from the recording here: `isRecording` means that audio exists,
  // and `isMoving` that it is being played.
  return (
    <RecordingWaveform
      waveStyle={waveStyle}
      isRecording={hasRecordedAudio}
      isMoving={isRecordedAudioPlaying}
      isDarkMode={isDark}
      liveLevel={level}
      liveWaveform={waveform}
      height={56}
      compact
    />
  );
}

/**
 * `flexGrow` lets the card fill its half of the panel, level with the metric rows beside it.
 * Hidden overflow clips the gradient to the rounded corners.
 */
const styles = StyleSheet.create({
  card: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    paddingVertical: 8,
    borderWidth: 1,
    borderRadius: 6,
    overflow: 'hidden',
  },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingVertical: 4,
    paddingHorizontal: 10,
    borderRadius: 16,
  },
  pressed: { backgroundColor: REPLAY.pressed },
  disabled: { opacity: 0.62 },
  label: { fontWeight: '700' },
  speaker: { width: 20, height: 20, borderRadius: 10, borderWidth: 1, alignItems: 'center', justifyContent: 'center' },
});
