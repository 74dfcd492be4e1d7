import { useEffect, useEffectEvent, useState } from 'react';
import { AppState } from 'react-native';
import { useStore } from 'zustand';
import { env } from '@/app/config/env';
import { formatDuration } from '@/app/values/formats';
import { withTimeout } from '@/app/values/withTimeout';
import { soeSessionApi } from './soeSessionApi';
import { microphone } from '@/platform/microphone';
import { useScreenOn } from '@/platform/screenOn';
import { playSound } from '@/sound/effects';
import { createPlayer } from '@/sound/player';
import { deviceClock } from '@/study/machine';
import { checkSocketAddress } from './connection';
import { createEvaluation, type EvaluationState, type ReadingTask } from './evaluation';
import { createReplay } from './replay';

/** With the default timeout, learners would wait 90 seconds to read that there is no connection. */
const SESSION_TIMEOUT_MS = 9000;

function openEvaluation() {
  const player = createPlayer();
  const evaluation = createEvaluation({
    microphone,
    createSession: (parameters) => withTimeout(SESSION_TIMEOUT_MS, soeSessionApi.createSoeSession(parameters)),
    openSocket: (address) => new WebSocket(checkSocketAddress(address, env.USER_DATA_CLOUD_FUNCTION_URL)),
    playRecordingReadyCue: () => playSound('speak'),
    replay: createReplay({ player, clock: deviceClock }),
    clock: deviceClock,
    random: Math.random,
  });
  return { evaluation, player };
}

/** `onRecordEnd` is called when the microphone no longer listens, whatever the reason. */
type SpeechTask = ReadingTask & { onRecordEnd?: () => void };

/** `meter` and `replay` are returned as stores, since they change many times a second. */
export function useSoeSpeechEvaluation({ onRecordEnd, ...task }: SpeechTask) {
  const [{ evaluation, player }] = useState(openEvaluation);
  const state = useStore(evaluation);

  useEffect(
    () => () => {
      evaluation.close();
      player.release();
    },
    [evaluation, player],
  );

  const { isRecording } = state;
  useScreenOn(isRecording);

  const isListening = isRecording || state.status === 'requesting_mic';
  const tellEnd = useEffectEvent(() => onRecordEnd?.());
  useEffect(() => (isListening ? () => tellEnd() : undefined), [isListening]);

  // Leaving the app discards the recording.
  useEffect(() => {
    // Before a recording, the system's permission dialog also counts as leaving the app.
    if (!isRecording) return;
    const leave = (appState?: string | null) => {
      if (appState === 'background') evaluation.interrupt();
    };
    leave(AppState.currentState);
    const subscription = AppState.addEventListener('change', leave);
    return () => subscription.remove();
  }, [evaluation, isRecording]);

  return {
    ...state,
    isEvaluated: state.evaluation !== null,
    isScoring: isScoring(state),
    isBusy: isScoring(state) || state.status === 'requesting_mic',
    recordingClockText: formatDuration(state.recordingSeconds),
    meter: evaluation.meter,
    replay: evaluation.replay,
    handlePressIn: () => void evaluation.press(task),
    handlePressOut: () => void evaluation.release(),
    resetCurrentSentence: evaluation.reset,
    dismissMicCaptureError: evaluation.dismiss,
  };
}

/** The recording has ended, and its score hasn't arrived yet. */
const isScoring = ({ status, isRecording }: EvaluationState): boolean =>
  ['creating_session', 'connecting', 'streaming', 'waiting_final'].includes(status) ||
  (status === 'recording' && !isRecording);

export type SpeechEvaluation = ReturnType<typeof useSoeSpeechEvaluation>;
