import { AudioModule, requestRecordingPermissionsAsync } from 'expo-audio';
import { File } from 'expo-file-system';
import { namedError } from './namedError';
import { createSpeechSamples, SPEECH_RATE } from './speechSamples';

export type RecordedFile = {
  address: string;
  type: string;
  /** The recording's length in ms. */
  length: number;
  read(): Promise<Uint8Array<ArrayBuffer>>;
  remove(): void;
};

/** Both methods reject if there is no microphone or the permission is refused. */
export type Microphone = {
  /** Passes on 16-bit mono samples. `beforeCapture` can play a start signal, which isn't recorded. */
  start(
    onBlock: (pcm: Int16Array, sampleRate: number) => void,
    beforeCapture?: () => Promise<unknown>,
  ): Promise<{ stop(): void }>;
  /** `stop` gives null if nothing was recorded. */
  record(): Promise<{ stop(): Promise<RecordedFile | null> }>;
};

async function requirePermission(): Promise<void> {
  const { granted } = await requestRecordingPermissionsAsync();
  if (!granted) throw namedError('PermissionDeniedError', '麦克风权限被拒绝');
}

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
      console.warn('麦克风启动失败:', error);
      // Replaces the device's error, which speaks of a missing permission, although that was granted above.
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
      recorder.release(); // otherwise it keeps the microphone
      throw error;
    }
    return {
      async stop() {
        const length = recorder.getStatus().durationMillis;
        // There is no `url` if the learner stops right after starting to record.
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
