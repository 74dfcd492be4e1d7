/*
 * Captures the microphone in two ways: `start` passes on blocks of samples from an audio worklet
 * while the learner speaks, and `record` collects compressed data and gives one file at the end.
 * Both get their stream from `openMicrophone` and have to stop its tracks themselves, also after a
 * failure, or the browser keeps the microphone open.
 */
import type { Microphone } from './microphone';
import { namedError } from './namedError';
import { createSpeechSamples, SPEECH_RATE } from './speechSamples';

const UNSUPPORTED = 'UnsupportedMicCaptureError';

const CONSTRAINTS = { channelCount: 1, noiseSuppression: true, echoCancellation: true, autoGainControl: true };

async function openMicrophone(): Promise<MediaStream> {
  // `mediaDevices` is missing on pages over plain http, except on localhost.
  const devices = navigator.mediaDevices as MediaDevices | undefined;
  if (!devices?.getUserMedia) throw namedError(UNSUPPORTED, '当前环境不支持 Web 麦克风采集。');
  try {
    return await devices.getUserMedia({ audio: CONSTRAINTS });
  } catch (error) {
    // Try again only if `CONSTRAINTS` aren't supported: a refused permission isn't asked for twice.
    if (!(error instanceof Error) || !['OverconstrainedError', 'TypeError'].includes(error.name)) throw error;
    return devices.getUserMedia({ audio: true });
  }
}

const close = (stream: MediaStream) => stream.getTracks().forEach((track) => track.stop());

/** An audio worklet that posts blocks of 43 ms on most devices. */
const COLLECTOR = `
registerProcessor('collector', class extends AudioWorkletProcessor {
  block = new Float32Array(2048);
  length = 0;
  process([[samples]]) {
    if (!samples) return true;
    this.block.set(samples, this.length);
    this.length += samples.length;
    if (this.length === this.block.length) {
      this.port.postMessage(this.block);
      this.length = 0;
    }
    return true;
  }
});`;

/**
 * A worklet is loaded from an address, so its source gets a temporary one. Browsers hand the
 * processor 128 samples at a time, so 16 calls fill its block of 2048 exactly.
 */
async function createCollector(context: AudioContext): Promise<AudioWorkletNode> {
  const address = URL.createObjectURL(new Blob([COLLECTOR], { type: 'text/javascript' }));
  try {
    await context.audioWorklet.addModule(address);
  } finally {
    URL.revokeObjectURL(address);
  }
  // Without outputs, the learner's voice isn't played back.
  return new AudioWorkletNode(context, 'collector', { numberOfOutputs: 0 });
}

function startRecorder(stream: MediaStream, parts: Blob[]): MediaRecorder {
  try {
    const recorder = new MediaRecorder(stream, { audioBitsPerSecond: 64_000 });
    recorder.ondataavailable = ({ data }) => parts.push(data);
    recorder.start();
    return recorder;
  } catch (error) {
    close(stream); // otherwise the browser still shows that it's recording
    throw error;
  }
}

export const microphone = {
  async start(onBlock, beforeCapture) {
    // Comes before the microphone is opened, so that nobody is asked for a permission that would
    // be of no use.
    if (typeof AudioWorkletNode === 'undefined') {
      const message = '当前浏览器未提供 Web Audio 接口（AudioContext），无法进行口语评测。';
      throw namedError(UNSUPPORTED, message);
    }
    const stream = await openMicrophone();
    const context = new AudioContext();
    const stop = () => {
      close(stream);
      context.close().catch(() => {}); // closed already
    };
    try {
      const collector = await createCollector(context);
      // A new context can start out suspended, and would then deliver no samples.
      await context.resume();
      // Has to finish before the stream is connected below, or its sound could get into the first
      // blocks.
      await beforeCapture?.();
      // The worklet's samples are fractions from -1 to 1; 32,767 is the largest 16-bit value.
      const toSpeech = createSpeechSamples(32_767);
      collector.port.onmessage = ({ data }: MessageEvent<Float32Array>) =>
        onBlock(toSpeech(data, context.sampleRate), SPEECH_RATE);
      context.createMediaStreamSource(stream).connect(collector);
      return {
        stop() {
          // Blocks that are still on their way are dropped, so `onBlock` isn't called after
          // `stop`.
          collector.port.onmessage = null;
          stop();
        },
      };
    } catch (error) {
      stop();
      throw error;
    }
  },

  async record() {
    const stream = await openMicrophone();
    const parts: Blob[] = [];
    const recorder = startRecorder(stream, parts);
    const startedAt = performance.now();
    return {
      async stop() {
        // Measured first, so that waiting for the recorder doesn't count.
        const length = performance.now() - startedAt;
        // A recorder also stops by itself when its tracks end. Its `stop` event is over then, and
        // waiting for it would never finish.
        if (recorder.state !== 'inactive') {
          // The last data arrives before this event, so `parts` is complete afterwards.
          const stopped = new Promise((resolve) => recorder.addEventListener('stop', resolve, { once: true }));
          recorder.stop();
          await stopped;
        }
        close(stream);
        const file = new Blob(parts, { type: recorder.mimeType });
        if (!file.size) return null;
        const address = URL.createObjectURL(file);
        return {
          address,
          type: file.type,
          length,
          read: async () => new Uint8Array(await file.arrayBuffer()),
          // The address keeps the recording in memory until it is revoked, while `read` uses the
          // blob and works without it.
          remove: () => URL.revokeObjectURL(address),
        };
      },
    };
  },
} satisfies Microphone;
