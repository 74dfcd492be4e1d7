import { AudioModule, requestRecordingPermissionsAsync } from 'expo-audio';
import { File } from 'expo-file-system';
import { namedError } from './namedError';
import { createSpeechSamples, SPEECH_RATE } from './speechSamples';

export type RecordedFile = {
  /** A local address that players take. */
  address: string;
  type: string;
  /** In ms. */
  length: number;
  read(): Promise<Uint8Array<ArrayBuffer>>;
  remove(): void;
};

/** Asks for permission when there is none yet. Rejects when it is refused, or when there is no microphone. */
export type Microphone = {
  /**
   * Samples of 16 bits, one channel, always at 16 kHz, in blocks of some 40 to 100 ms. `beforeCapture` runs with the
   * permission given and before the first sample: a signal played there is not in the recording.
   */
  start(
    onBlock: (pcm: Int16Array, sampleRate: number) => void,
    beforeCapture?: () => Promise<unknown>,
  ): Promise<{ stop(): void }>;
  /** A compressed recording; null when it ended before anything was heard. */
  record(): Promise<{ stop(): Promise<RecordedFile | null> }>;
};

async function requirePermission(): Promise<void> {
  const { granted } = await requestRecordingPermissionsAsync();
  if (!granted) throw namedError('PermissionDeniedError', '麦克风权限被拒绝');
}

/** 0.5 MB a minute. */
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
      // Another app has the microphone, a call perhaps. The device's own error would speak of a missing permission.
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
        // The package's types hide the result, which has no `url` after two quick taps.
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
