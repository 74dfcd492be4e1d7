/*
 * Draws a recording's wave in the chosen style and keeps it moving. A timer counts frames; that
 * count goes with the loudness, the samples, the height and the compact flag into one signal
 * object, which the drawing for the style turns into shapes. `LiveWaveform` wraps the same
 * component and fills in the loudness from a zustand store.
 */
import { type ComponentType, useEffect, useEffectEvent, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useStore } from 'zustand';
import type { StoreApi } from 'zustand/vanilla';
import type { MeterFrame } from '../signal';
import { DotsWave, MatrixWave, NeonWave, PlainWave, SpectrumWave } from './drawings';
import { LineWave } from './LineWave';
import type { WaveProps } from './waveShapes';
import { normalizeRecordingWaveStyle, type RecordingWaveStyle } from './waveStyles';

const drawings: Record<RecordingWaveStyle, ComponentType<WaveProps>> = {
  default: PlainWave,
  matrix: MatrixWave,
  spectrum: SpectrumWave,
  dots: DotsWave,
  neon: NeonWave,
  waveLine: LineWave,
};

type RecordingWaveformProps = {
  waveStyle?: string;
  /** False draws a flat wave. */
  isRecording?: boolean;
  /** False freezes the wave, for a recording that isn't playing. */
  isMoving?: boolean;
  isDarkMode?: boolean;
  liveLevel?: number;
  liveWaveform?: readonly number[];
  height?: number;
  width?: number;
  compact?: boolean;
  style?: StyleProp<ViewStyle>;
};

/**
 * One shared array, so that the default is the same object at every render.
 */
const NO_WAVEFORM: readonly number[] = [];

export function RecordingWaveform({
  waveStyle,
  isRecording = false,
  isMoving = isRecording,
  isDarkMode = false,
  liveLevel = 0,
  liveWaveform = NO_WAVEFORM,
  height = 88,
  width,
  compact: isCompact = false,
  style,
}: RecordingWaveformProps) {
  const time = useWaveClock(isMoving);
  const Drawing = drawings[normalizeRecordingWaveStyle(waveStyle)];
  const signal = { isRecording, level: liveLevel, waveform: liveWaveform, time, height, isCompact };
  return (
    <View aria-hidden style={[styles.box, { height, width: width ?? '100%' }, style]}>
      <Drawing signal={signal} isDark={isDarkMode} />
    </View>
  );
}

/**
 * About 30 frames a second. The speeds in `waveShapes` are set per frame, so another interval
 * would also change the pace of those waves.
 */
const FRAME_MS = 33;

/** Counts frames while `isRunning`, and keeps its count during a pause. */
function useWaveClock(isRunning: boolean): number {
  const [time, setTime] = useState(0);
  // The effect event sees the latest `time`, so the effect below needn't depend on it. Otherwise
  // the interval would be torn down and started again at every frame.
  const tick = useEffectEvent(() => setTime(time + 1));
  useEffect(() => {
    if (!isRunning) return;
    const timer = setInterval(() => tick(), FRAME_MS);
    return () => clearInterval(timer);
  }, [isRunning]);
  return time;
}

type LiveWaveformProps = Omit<RecordingWaveformProps, 'isRecording' | 'liveLevel' | 'liveWaveform'> & {
  meter: StoreApi<MeterFrame>;
};

/** Subscribes to the loudness here, so that each change re-renders only the wave and not the page. */
export function LiveWaveform({ meter, ...props }: LiveWaveformProps) {
  const { level, waveform } = useStore(meter);
  // `isRecording` comes after the spread, so the passed props can't switch it off. `isMoving`
  // follows it unless the caller sets it.
  return <RecordingWaveform {...props} isRecording liveLevel={level} liveWaveform={waveform} />;
}

const styles = StyleSheet.create({ box: { alignItems: 'center', justifyContent: 'center' } });
