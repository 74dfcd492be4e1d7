/*
 * Shows chips for choosing the style of the recording wave, with a moving sample beneath them. The
 * stored setting is normalized once, and the result goes to both the chips and the sample, so the
 * two agree. Choosing a chip writes the setting through `useBookSetting`, and the new value comes
 * back from there; the component keeps no state of its own.
 */
import { StyleSheet, View } from 'react-native';
import { RecordingWaveform } from '@/speaking/waves/RecordingWaveform';
import { normalizeRecordingWaveStyle, RECORDING_WAVE_STYLE_OPTIONS } from '@/speaking/waves/waveStyles';
import { OptionChips } from '@/text/OptionChips';
import { usePanelColors } from './colors';
import { SectionCard } from './rows';
import { useBookSetting } from './useBookSetting';

/**
 * Built once at module level, since the list doesn't depend on props or settings. The chips want
 * `value` where the wave styles have `key`.
 */
const OPTIONS = RECORDING_WAVE_STYLE_OPTIONS.map(({ key, label }) => ({ value: key, label }));

/** Makes the sample wave move as if somebody were reading aloud. */
const SAMPLE_LEVEL = 0.62;

/** The animated sample doesn't use the microphone. */
export function RecordingWaveStyleSelector() {
  const { isDark, field } = usePanelColors();
  const [stored, setRecordingWaveStyle] = useBookSetting('recordingWaveStyle');
  // The raw stored value isn't passed on, so whatever the normalizing changes is changed for the
  // chips and the wave alike.
  const waveStyle = normalizeRecordingWaveStyle(stored);
  return (
    <SectionCard title="录音样式">
      <View style={styles.content}>
        <OptionChips
          title="声波样式"
          options={OPTIONS}
          selected={waveStyle}
          onSelect={setRecordingWaveStyle}
          isDarkMode={isDark}
        />
        <View style={[styles.sample, { backgroundColor: field }]}>
          <RecordingWaveform
            waveStyle={waveStyle}
            isRecording
            isDarkMode={isDark}
            liveLevel={SAMPLE_LEVEL}
            height={116}
          />
        </View>
      </View>
    </SectionCard>
  );
}

const styles = StyleSheet.create({
  content: { gap: 12, paddingVertical: 8 },
  sample: { alignItems: 'center', justifyContent: 'center', minHeight: 124, borderRadius: 10, overflow: 'hidden' },
});
