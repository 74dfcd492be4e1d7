import { AudioModule, requestRecordingPermissionsAsync } from 'expo-audio';
import { File } from 'expo-file-system';
import { namedError } from './namedError';
import { createSpeechSamples, SPEECH_RATE } from './speechSamples';

export type RecordedFile = {
  /** A local address for audio players. */
  address: string;
  type: string;
  /** The recording's length in ms. */
  length: number;
  read(): Promise<Uint8Array<ArrayBuffer>>;
  remove(): void;
};

/**
 * Records the learner. Both methods ask for permission first, and reject when it's refused or there is no microphone.
 */
export type Microphone = {
  /**
   * Passes on what is said, as 16-bit mono samples at 16 kHz, in blocks of about 40 to 100 ms. `beforeCapture` runs
   * after the permission and before the recording: a start signal played there isn't recorded.
   */
  start(
    onBlock: (pcm: Int16Array, sampleRate: number) => void,
    beforeCapture?: () => Promise<unknown>,
  ): Promise<{ stop(): void }>;
  /** Records a compressed file; null when it was stopped before anything was recorded. */
  record(): Promise<{ stop(): Promise<RecordedFile | null> }>;
};

async function requirePermission(): Promise<void> {
  const { granted } = await requestRecordingPermissionsAsync();
  if (!granted) throw namedError('PermissionDeniedError', '麦克风权限被拒绝');
}

/** The format of recorded files: 0.5 MB for each minute. */
const COMPRESSED = {
  extension: '.m4a',
  sampleRate: 44_100,
  numberOfChannels: 1,
  bitRate: 64_000,
  outputFormat: 'mpeg4',
  audioEncoder: 'aac',
};

export const microphone: Microphone = {
  async start(onBlock, beforeCapture) {
    await requirePermission();
    await beforeCapture?.();
    const stream = new AudioModule.AudioStream({ sampleRate: SPEECH_RATE, channels: 1, encoding: 'int16' });
    const toSpeech = createSpeechSamples(1);
    const subscription = stream.addListener('audioStreamBuffer', ({ data, sampleRate }) => {
      const pcm = toSpeech(new Int16Array(data), sampleRate);
      if (pcm.length) onBlock(pcm, SPEECH_RATE);
    });
    const stop = () => {
      subscription.remove();
      stream.stop();
      stream.release();
    };
    try {
      await stream.start();
    } catch (error) {
      stop();
      // Another app uses the microphone, perhaps for a call. The device's own error would wrongly mention a missing
      // permission.
      console.warn('麦克风启动失败:', error);
      throw namedError('NotReadableError', 'could not start the microphone');
    }
    return { stop };
  },

  async record() {
    await requirePermission();
    const recorder = new AudioModule.AudioRecorder(COMPRESSED);
    try {
      await recorder.prepareToRecordAsync();
      recorder.record();
    } catch (error) {
      recorder.release(); // else it holds on to the microphone
      throw error;
    }
    return {
      async stop() {
        const length = recorder.getStatus().durationMillis;
        // The package's types lack this result. It has no `url` if the learner stops right after starting to record.
        const { url } = (await recorder.stop()) as unknown as { url?: string };
        const file = new File(recorder.uri!);
        recorder.release();
        const remove = () => file.exists && file.delete();
        if (!url) {
          remove();
          return null;
        }
        return { address: file.uri, type: 'audio/mp4', length, read: () => file.bytes(), remove };
      },
    };
  },
};
