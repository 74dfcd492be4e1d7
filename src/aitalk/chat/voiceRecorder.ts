/*
 * Holds at most one open recording, publishes its state in a store and turns the finished file
 * into a message's audio. Finishing and discarding both go through take, which resets everything
 * at once, before the microphone has stopped. The deadline ends a recording in the same way as
 * stopRecording.
 */
import { createStore } from 'zustand/vanilla';
import { toBase64 } from '@/app/values/bytes';
import { LONGEST_SPOKEN_SECONDS } from '@/app/values/talkLimits';
import type { Microphone, RecordedFile } from '@/platform/microphone';
import { createRecordingDeadline } from './recordingDeadline';

const AI_TALK_MAX_RECORDING_DURATION_MS = 1000 * LONGEST_SPOKEN_SECONDS;

export type VoiceRecording = { audioBase64: string; audioUrl: string; durationMs: number };

type End = Promise<VoiceRecording | null>;

type Ports = {
  microphone: Pick<Microphone, 'record'>;
  /** The microphone couldn't be opened. */
  onRefused(error: unknown): void;
};

type Open = Awaited<ReturnType<Microphone['record']>>;

/** The recordings' files are kept until `close`, because the message list plays them. */
export function createVoiceRecorder({ microphone, onRefused }: Ports) {
  const store = createStore(() => ({ isRecording: false, recordingSeconds: 0 }));
  const files: RecordedFile[] = [];
  let atLimit: (end: End) => void = () => {};
  let open: Open | null = null;
  /** A start that waited for the microphone gives up if this number has changed. */
  let attempt = 0;
  let isPreparing = false;

  const deadline = createRecordingDeadline({
    maxDurationMs: AI_TALK_MAX_RECORDING_DURATION_MS,
    onProgress: (recordingSeconds) => store.setState({ recordingSeconds }),
    // finish is called before its promise is passed on, so the recording ends at the limit even
    // without a listener.
    onDeadline: () => atLimit(finish()),
  });

  const discard = (recording: Open) =>
    recording.stop().then(
      (file) => file?.remove(),
      () => {},
    );

  function take(): Open | null {
    // Makes a start that still waits for the microphone give up: it began as attempt 1, finds 2
    // and discards what it got.
    attempt += 1;
    deadline.cancel();
    const recording = open;
    // Emptied before anyone waits for the stop, so a second finish gets null instead of stopping
    // the same recording twice.
    open = null;
    store.setState({ isRecording: false, recordingSeconds: 0 });
    return recording;
  }

  async function finish(): Promise<VoiceRecording | null> {
    const file = await take()?.stop();
    if (!file) return null;
    // Listed before it is read, so that a later close removes the file even if reading fails.
    files.push(file);
    const audioBase64 = toBase64(await file.read());
    // Keeps the length between 0 and the limit, and counts an unknown one as 0.
    const durationMs = Math.round(Math.min(AI_TALK_MAX_RECORDING_DURATION_MS, Math.max(0, file.length || 0)));
    return audioBase64 ? { audioBase64, audioUrl: file.address, durationMs } : null;
  }

  async function discardRecording(): Promise<null> {
    const recording = take();
    if (recording) await discard(recording);
    return null;
  }

  return {
    store,
    whenLimitReached(listen: (end: End) => void): void {
      atLimit = listen;
    },
    async startRecording(): Promise<boolean> {
      // isPreparing covers the wait for the microphone, during which open is still null.
      if (isPreparing || open) return false;
      isPreparing = true;
      attempt += 1;
      const mine = attempt;
      try {
        const recording = await microphone.record();
        if (mine !== attempt) {
          await discard(recording);
          return false;
        }
        open = recording;
        store.setState({ isRecording: true });
        deadline.start();
        return true;
      } catch (error) {
        // A refusal stays silent if the start was given up meanwhile.
        if (mine === attempt) onRefused(error);
        return false;
      } finally {
        isPreparing = false;
      }
    },
    stopRecording: finish,
    discardRecording,
    close(): void {
      void discardRecording();
      for (const file of files.splice(0)) file.remove();
    },
  };
}
