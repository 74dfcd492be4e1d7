/*
 * Takes a spoken sentence from the button to the sender. A recording starts after consent and once
 * other playback is silenced. When it's stopped or reaches its limit, submitVoiceTurn waits for
 * the file and puts it in the outbox, which an effect empties as soon as nothing else is being
 * sent. Leaving the app or losing the active conversation discards what is still being recorded.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { useAppState } from '@/app/screen/useAppState';
import { useScreenOn } from '@/platform/screenOn';
import { useVoiceConsent } from '@/speaking/consent';
import { INTERRUPTED } from '@/speaking/microphoneErrors';
import { keepConversationsSilent, silenceConversations } from '../exclusivePlayback';
import { useAiTalkVoiceRecorder } from './useAiTalkVoiceRecorder';
import type { VoiceRecording } from './voiceRecorder';

type VoiceTurnOptions = {
  isActive: boolean;
  isSending: boolean;
  onStart(): void;
  onRecorded(recording: VoiceRecording): void;
  onError(text: string): void;
};

type Outbox = {
  recording: VoiceRecording | null;
  /** The recording has ended, and its file is being read. */
  isReading: boolean;
};

const hasRecording = ({ recording, isReading }: Outbox): boolean => isReading || recording !== null;

/** Records a spoken sentence, and passes it on once no other sentence is being sent. */
export function useVoiceTurn({ isActive, isSending, onStart, onRecorded, onError }: VoiceTurnOptions) {
  const consent = useVoiceConsent('conversation');
  // A store changes at once, so toggleVoiceTurn sees a recording that has just ended even before
  // the next render.
  const [outbox] = useState(() => createStore<Outbox>(() => ({ recording: null, isReading: false })));
  const { recording: waiting } = useStore(outbox);
  const hasUnsentRecording = useStore(outbox, hasRecording);

  async function submitVoiceTurn(end: Promise<VoiceRecording | null>): Promise<void> {
    // Runs before the first await, so a second tap right after the stop already finds the outbox
    // occupied.
    outbox.setState({ isReading: true });
    try {
      const recording = await end;
      if (recording) outbox.setState({ recording });
      else onError('没有录到声音，请再说一次。');
    } catch {
      onError('录音读取失败，请再说一次。');
    } finally {
      // Comes after the recording is stored, so hasUnsentRecording doesn't turn false in between.
      outbox.setState({ isReading: false });
    }
  }
  const { isRecording, recordingSeconds, startRecording, stopRecording, discardRecording } = useAiTalkVoiceRecorder({
    onMaxDuration: (end) => void submitVoiceTurn(end),
  });

  const send = useEffectEvent(onRecorded);
  useEffect(() => {
    if (!waiting || isSending) return;
    // Empties the outbox first, so that the same recording isn't sent again when the effect next
    // runs. If the conversation is no longer active, the recording is dropped here.
    outbox.setState({ recording: null });
    if (isActive) send(waiting);
  }, [outbox, waiting, isSending, isActive]);

  useEffect(() => {
    if (!isActive) void discardRecording();
  }, [isActive, discardRecording]);

  useEffect(() => (isRecording ? keepConversationsSilent() : undefined), [isRecording]);
  useScreenOn(isRecording || hasUnsentRecording || isSending);

  // Leaving the app discards a recording, but only once it has begun: the permission dialog counts as leaving, too.
  const interrupt = () => {
    void discardRecording();
    onError(INTERRUPTED);
  };
  useAppState(undefined, isRecording ? interrupt : undefined);

  return {
    consent,
    isRecording,
    recordingSeconds,
    hasUnsentRecording,
    toggleVoiceTurn(): void {
      if (hasRecording(outbox.getState())) return; // a double tap on the stop button must not start another recording
      if (isRecording) return void submitVoiceTurn(stopRecording());
      if (!isActive || isSending) return;
      consent.ask(() => {
        onStart();
        void silenceConversations().then(startRecording);
      });
    },
  };
}
