/*
 * Gives a component one voice recorder for its lifetime, and shows an alert when the microphone
 * can't be opened. The recorder's store supplies the recording flag and the seconds, and a
 * recording that reaches its limit is passed on to the owner as a promise.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useStore } from 'zustand';
import { showAlert } from '@/platform/alert';
import { microphone } from '@/platform/microphone';
import { unsupportedAdvice } from '@/speaking/microphoneErrors';
import { createVoiceRecorder, type VoiceRecording } from './voiceRecorder';

/**
 * Matches a part of the error's name, so NotAllowedError and SecurityError both count as refusals.
 */
const REFUSAL = /NotAllowed|PermissionDenied|Security/;

function explainRefusal(error: unknown): void {
  const isRefused = error instanceof Error && REFUSAL.test(error.name);
  void showAlert({
    title: isRefused ? '需要麦克风权限' : '录音未启动',
    message: isRefused ? '请允许麦克风权限后再录音。' : `请检查麦克风权限后重试。${unsupportedAdvice(error)}`,
    buttons: [{ label: '知道了' }],
  });
}

type RecorderOptions = { onMaxDuration(end: Promise<VoiceRecording | null>): void };

/** Leaving the screen closes the microphone. */
export function useAiTalkVoiceRecorder({ onMaxDuration }: RecorderOptions) {
  // The listener is registered once per recorder, but calls the onMaxDuration of the latest
  // render.
  const latest = useEffectEvent(onMaxDuration);
  const [recorder] = useState(() => createVoiceRecorder({ microphone, onRefused: explainRefusal }));
  useEffect(() => recorder.whenLimitReached((end) => latest(end)), [recorder]);
  useEffect(() => recorder.close, [recorder]);
  const { startRecording, stopRecording, discardRecording } = recorder;
  return { ...useStore(recorder.store), startRecording, stopRecording, discardRecording };
}
