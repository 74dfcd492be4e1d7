import type { Microphone } from '@/platform/microphone';
import { namedError } from '@/platform/namedError';
import { SPEECH_RATE } from '@/platform/speechSamples';
import {
  amplifyPcm16,
  concatPcmChunks,
  getPcmMetrics,
  getPcmSignalStats,
  NO_SIGNAL,
  type Samples,
  type SignalReport,
  type SignalStatistics,
} from './signal';

/** 40 ms of sound. */
const BLOCK_SAMPLES = 640;

export const CANCELLED = 'NativeMicCaptureCancelledError';

type CaptureListeners = {
  /** Gets the sound in blocks of 40 ms, amplified if it's quiet. */
  onChunk(block: Samples): void;
  onSignal(report: SignalReport): void;
  /** Awaited after the microphone's permission is given, before recording starts. */
  onBeforeCaptureStart(): Promise<unknown>;
};

export type CapturedSound = {
  /** The last block can be shorter. */
  blocks: Samples[];
  /** The loudness of the whole recording. */
  signal: SignalStatistics;
  /** The sound before it was amplified. */
  original: Samples;
};

export type Capture = {
  /** Rejects if there is no microphone, or if `stop` was called first. */
  started: Promise<void>;
  /** Works at any time: a microphone that opens later is closed at once. */
  stop(): CapturedSound;
};

export function startCapture(
  microphone: Microphone,
  { onChunk, onSignal, onBeforeCaptureStart }: CaptureListeners,
): Capture {
  const blocks: Samples[] = [];
  const original: Int16Array[] = [];
  let rest: Samples = new Int16Array();
  let signal = NO_SIGNAL;
  let isStopped = false;
  let close = () => {};

  function take(samples: Int16Array): void {
    if (isStopped || !samples.length) return;
    original.push(samples);
    const louder = amplifyPcm16(samples);
    const before = louder === samples ? null : getPcmMetrics(samples).rms;
    const metrics = getPcmMetrics(louder);
    onSignal({ ...metrics, rawRms: before ?? metrics.rms, ms: (1000 * samples.length) / SPEECH_RATE });
    signal = getPcmSignalStats(signal, louder);
    rest = concatPcmChunks([rest, louder]);
    while (rest.length >= BLOCK_SAMPLES) {
      const block = rest.slice(0, BLOCK_SAMPLES);
      rest = rest.slice(BLOCK_SAMPLES);
      blocks.push(block);
      onChunk(block);
    }
  }

  const refuseWhenStopped = () => {
    if (isStopped) throw namedError(CANCELLED, 'stopped before the recording began');
  };

  async function start(): Promise<void> {
    const open = await microphone.start(take, async () => {
      refuseWhenStopped();
      await onBeforeCaptureStart();
      refuseWhenStopped();
    });
    close = () => open.stop();
    if (isStopped) close();
    refuseWhenStopped();
  }

  const started = start();
  started.catch(() => {}); // after a stop nobody awaits it, and the rejection would be unhandled
  return {
    started,
    stop() {
      if (!isStopped) close();
      isStopped = true;
      return { blocks: rest.length ? [...blocks, rest] : blocks, signal, original: concatPcmChunks(original) };
    },
  };
}
