import { createStore } from 'zustand/vanilla';
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { LONGEST_READING_SECONDS } from '@/app/values/readingTime';
import type { Microphone } from '@/platform/microphone';
import type { Clock } from '@/study/machine';
import { type Capture, type CapturedSound, startCapture } from './capture';
import type { Connection, Socket } from './connection';
import { createMicSignalError, getMicCaptureErrorMessage, INTERRUPTED } from './microphoneErrors';
import type { Replay } from './replay';
import { type LiveTransport, openLiveTransport, type TransportPorts, upload } from './transports';
import { extractEvaluation, PASS_MARK, referenceWords, type SoeEvaluation } from './score';
import {
  HEARD_NOTHING,
  isSilentCapture,
  listen,
  METER_AT_REST,
  type MeterFrame,
  type SignalReport,
  smoothMeter,
} from './signal';
import type { soeSessionApi } from './soeSessionApi';

// Records a learner who reads a sentence aloud, and gets the score.

type EvaluationStatus =
  | 'idle'
  | 'requesting_mic'
  /** The microphone is open, or was closed a moment ago: `isRecording` tells which. */
  | 'recording'
  | 'creating_session'
  | 'connecting'
  | 'streaming'
  | 'waiting_final'
  | 'completed'
  | 'error';

export type EvaluationState = {
  status: EvaluationStatus;
  isRecording: boolean;
  /** The learner has begun to speak. */
  isHeard: boolean;
  recordingSeconds: number;
  showTooShortHint: boolean;
  errorMessage: string;
  /** Blocks recording until the learner has dismissed this message. */
  micCaptureErrorMessage: string;
  evaluation: SoeEvaluation | null;
};

const AT_REST: EvaluationState = {
  status: 'idle',
  isRecording: false,
  isHeard: false,
  recordingSeconds: 0,
  showTooShortHint: false,
  errorMessage: '',
  micCaptureErrorMessage: '',
  evaluation: null,
};

export type ReadingTask = {
  userId?: string | null;
  englishText: string;
  serverEngineType?: string;
  evalMode?: number;
  scoreCoeff?: number;
  /** Stops sounds that the microphone would pick up. */
  onBeforeRecordStart?: () => unknown;
};

export type EvaluationPorts = {
  microphone: Microphone;
  createSession: typeof soeSessionApi.createSoeSession;
  openSocket(address: string): Socket;
  /** Plays the signal to begin speaking. */
  playRecordingReadyCue(): Promise<unknown>;
  replay: Replay;
  clock: Clock;
  random(): number;
};

type Reading = {
  task: ReadingTask;
  capture: Capture | null;
  live: LiveTransport | null;
  connection: Connection | null;
  startedAt: number;
  frames: MeterFrame[];
  isStopped: boolean;
  /** The score, if the service gave it during the recording; otherwise it's requested afterwards. */
  finalMessage?: unknown;
  stopClock(): void;
};

export const LEAST_SECONDS = 0.8;
/** Recordings end 2 seconds before the scoring service's limit, since timers can be late. */
export const MOST_SECONDS = LONGEST_READING_SECONDS - 2;
/** A recording ends after this silence; beginners make shorter pauses between words. */
export const SILENCE_HOLD_MS = 2000;
/** After this silence the service is asked whether the whole sentence was read. */
const SILENCE_BEFORE_QUESTION_MS = 700;
export const TOO_SHORT_HINT_MS = 2200;
const FAILED = '口语评测失败，请稍后重试';

export function createEvaluation(ports: EvaluationPorts) {
  const { microphone, replay, clock } = ports;
  const store = createStore<EvaluationState>(() => AT_REST);
  /** Changes with each piece of sound, so only the sound wave subscribes to it. */
  const meter = createStore<MeterFrame>(() => METER_AT_REST);
  const set = store.setState;
  let current: Reading | null = null;
  let stopHint = () => {};

  /** Closes a recording's microphone, timers and connections. */
  function end(reading: Reading, reason: string): void {
    if (reading === current) current = null;
    reading.stopClock();
    reading.capture?.stop();
    reading.live?.close(reason);
    reading.connection?.close(reason);
    meter.setState(METER_AT_REST);
  }

  function fail(reading: Reading, reason: string, error: unknown): void {
    end(reading, reason);
    const text = getMicCaptureErrorMessage(error);
    set({ status: text ? 'error' : 'idle', isRecording: false, errorMessage: text, micCaptureErrorMessage: text });
  }

  async function press(task: ReadingTask): Promise<void> {
    if (current || store.getState().micCaptureErrorMessage) return;
    const reading: Reading = {
      task,
      capture: null,
      live: null,
      connection: null,
      startedAt: 0,
      frames: [],
      isStopped: false,
      stopClock: () => {},
    };
    current = reading;
    replay.clear();
    stopHint();
    set({ status: 'requesting_mic', showTooShortHint: false, errorMessage: '', micCaptureErrorMessage: '' });
    try {
      await task.onBeforeRecordStart?.();
    } catch {
      // If other sounds can't be stopped, the recording begins anyway, and they may be heard in it.
    }
    if (reading !== current) return;
    if (!refusalOf(task)) reading.live = openLiveTransport(transportPorts(task));
    reading.capture = startCapture(microphone, {
      onChunk: (block) => reading.live?.send(block),
      onSignal: createEar(reading),
      onBeforeCaptureStart: ports.playRecordingReadyCue,
    });
    try {
      await reading.capture.started;
    } catch (error) {
      if (reading === current) fail(reading, 'recording_start_failed', error);
      return;
    }
    if (reading !== current) return;
    reading.startedAt = clock.now();
    set({ status: 'recording', isRecording: true, isHeard: false, recordingSeconds: 0 });
    countSeconds(reading);
  }

  function countSeconds(reading: Reading): void {
    reading.stopClock = clock.after(1000, () => {
      const recordingSeconds = store.getState().recordingSeconds + 1;
      set({ recordingSeconds });
      if (recordingSeconds >= MOST_SECONDS) void release();
      else countSeconds(reading);
    });
  }

  /** Updates the meter with each piece of sound, and ends the recording after a silence. */
  function createEar(reading: Reading) {
    let hearing = HEARD_NOTHING;
    let stopHold: (() => void) | null = null;
    return (report: SignalReport): void => {
      const frame = smoothMeter(meter.getState(), report);
      meter.setState(frame);
      reading.frames.push(frame);
      hearing = listen(hearing, report);
      if (hearing.hasBegun && !store.getState().isHeard) set({ isHeard: true });
      if (hearing.isSilent && hearing.hasBegun) {
        stopHold ??= holdSilence(reading);
      } else {
        stopHold?.();
        stopHold = null;
      }
    };
  }

  function holdSilence(reading: Reading): () => void {
    let isSilent = true;
    const finish = () => reading === current && void release();
    const stopQuestion = clock.after(SILENCE_BEFORE_QUESTION_MS, async () => {
      const message = await reading.live?.scoreSoFar().catch(() => {});
      if (!isSilent || !message || !hasReadAll(evaluationOf(reading, message))) return;
      reading.finalMessage = message;
      finish();
    });
    const stopTimer = clock.after(SILENCE_HOLD_MS, finish);
    return () => {
      isSilent = false;
      stopQuestion();
      stopTimer();
    };
  }

  async function release(): Promise<void> {
    const reading = current;
    if (!reading || reading.isStopped) return;
    reading.isStopped = true;
    if (!store.getState().isRecording) {
      end(reading, 'recording_start_cancelled');
      return set({ status: 'idle' });
    }
    reading.stopClock();
    const seconds = (clock.now() - reading.startedAt) / 1000;
    const sound = reading.capture!.stop();
    meter.setState(METER_AT_REST);
    set({ isRecording: false });
    if (seconds < LEAST_SECONDS) {
      end(reading, 'too_short');
      stopHint = clock.after(TOO_SHORT_HINT_MS, () => set({ showTooShortHint: false }));
      return set({ status: 'idle', showTooShortHint: true });
    }
    if (isSilentCapture(sound.signal)) return fail(reading, 'invalid_audio_signal', createMicSignalError());
    void replay.keep(sound.original, reading.frames);
    await score(reading, sound, seconds);
  }

  async function score(reading: Reading, sound: CapturedSound, seconds: number): Promise<void> {
    try {
      const finalMessage =
        reading.finalMessage ?? (await finishLive(reading)) ?? (await uploadAll(reading, sound, seconds));
      if (reading !== current) return;
      const evaluation = evaluationOf(reading, finalMessage);
      end(reading, 'completed');
      set({ status: 'completed', evaluation, errorMessage: '' });
    } catch (error) {
      if (reading !== current) return;
      end(reading, 'attempt_failed');
      set({ status: 'error', evaluation: null, errorMessage: getUserFriendlyErrorMessage(error, FAILED) });
    }
  }

  /** Undefined if the live connection failed, so that the recording has to be uploaded. */
  async function finishLive(reading: Reading): Promise<unknown> {
    try {
      return await reading.live?.finish(() => reading === current && set({ status: 'waiting_final' }));
    } catch (error) {
      if (reading === current) console.warn('实时评测未完成，改为上传录音:', String(error));
      reading.live?.close('live_failed');
    }
  }

  async function uploadAll(reading: Reading, { blocks }: CapturedSound, seconds: number): Promise<unknown> {
    const refusal = refusalOf(reading.task);
    if (refusal) throw new Error(refusal);
    if (reading !== current) return;
    set({ status: 'creating_session', evaluation: null, errorMessage: '' });
    return upload(transportPorts(reading.task), {
      blocks,
      seconds,
      isCancelled: () => reading !== current,
      onConnection: (connection) => (reading.connection = connection),
      onStep: (status) => set({ status }),
    });
  }

  function transportPorts(task: ReadingTask): TransportPorts {
    const { userId, englishText, serverEngineType = '16k_en', evalMode = 1, scoreCoeff = 1.5 } = task;
    const session = { userId, serverEngineType, evalMode, scoreCoeff, refText: englishText.trim() };
    const form = { voiceFormat: 0, textMode: 0, sentenceInfoEnabled: 1, recMode: 0 };
    return { ...ports, createSession: () => ports.createSession({ ...session, ...form }) };
  }

  function abandon(reason: string, change: Partial<EvaluationState>): void {
    if (current) end(current, reason);
    stopHint();
    replay.clear();
    set({ ...AT_REST, evaluation: store.getState().evaluation, ...change });
  }

  return {
    ...store,
    meter,
    replay,
    /** Starts a recording. */
    press,
    /** Ends the recording and gets its score. */
    release,
    /** Discards the recording and its score, at any moment. */
    reset: () => abandon('manual_reset', { evaluation: null }),
    /** Discards the recording when the learner leaves the app, and tells them. */
    interrupt: () => abandon('app_left', { evaluation: null, errorMessage: INTERRUPTED }),
    /** Closes the message about the microphone. */
    dismiss: () => abandon('mic_error_dismissed', {}),
    /** Call this when the page closes. */
    close: () => abandon('component_unmount', { evaluation: null }),
  };
}

const evaluationOf = ({ task }: Reading, message: unknown): SoeEvaluation =>
  extractEvaluation(message, referenceWords(task.englishText));

/** Checks the last word as well, since a long sentence gets a pass without it. */
const hasReadAll = ({ total, wordScores }: SoeEvaluation): boolean => Math.min(total, wordScores.at(-1)!) >= PASS_MARK;

function refusalOf({ userId, englishText }: ReadingTask): string {
  if (!userId) return '用户信息缺失，无法发起评测';
  return englishText.trim() ? '' : '当前句子为空，无法发起评测';
}
