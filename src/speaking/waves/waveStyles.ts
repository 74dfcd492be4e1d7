/*
 * Lists the wave styles that a learner can choose, and turns any stored value into one of them.
 * The hook starts loading the settings and gives the normalized style.
 */
import { useEffect } from 'react';
import { type BookSettings, DEFAULT_BOOK_SETTINGS } from '@/app/settings/learnSettings';
import { loadLearnSettings, useLearnSettings } from '@/app/settings/useLearnSettings';
import { toText } from '@/app/values/values';

export type RecordingWaveStyle = BookSettings['recordingWaveStyle'];

/**
 * Normalizing looks styles up here, so one that is missing from this list is drawn as the default.
 */
export const RECORDING_WAVE_STYLE_OPTIONS = [
  { key: 'default', label: '默认声波' },
  { key: 'matrix', label: '矩阵方块' },
  { key: 'spectrum', label: '频谱柱' },
  { key: 'dots', label: '圆点脉冲' },
  { key: 'neon', label: '霓虹声柱' },
  { key: 'waveLine', label: '波形线条' },
] as const satisfies readonly { key: RecordingWaveStyle; label: string }[];

const DEFAULT_RECORDING_WAVE_STYLE = DEFAULT_BOOK_SETTINGS.recordingWaveStyle;

export function normalizeRecordingWaveStyle(value: unknown): RecordingWaveStyle {
  const text = toText(value);
  return RECORDING_WAVE_STYLE_OPTIONS.find(({ key }) => key === text)?.key ?? DEFAULT_RECORDING_WAVE_STYLE;
}

export function useRecordingWaveStyle(): RecordingWaveStyle {
  // `void` makes the effect return undefined, because React would take a returned value for a
  // cleanup function.
  useEffect(() => void loadLearnSettings(), []);
  return useLearnSettings(({ bookSettings }) => normalizeRecordingWaveStyle(bookSettings.recordingWaveStyle));
}
