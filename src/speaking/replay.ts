import { createStore } from 'zustand/vanilla';
import { type AudioFiles, audioFiles } from '@/platform/audioFiles';
import { SPEECH_RATE } from '@/platform/speechSamples';
import type { Plan, Player } from '@/sound/plan';
import { makeWav } from '@/sound/wav';
import type { Clock } from '@/study/machine';
import { denoiseRecordedPcm16 } from './denoise';
import { recordingName } from './leftRecordings';
import { analyzeRecordedWaveform, type MeterFrame } from './signal';

// The learner's recording stays on the device, and is deleted with the score.

const PROGRESS_INTERVAL_MS = 33;

export type ReplayState = {
  hasRecordedAudio: boolean;
  isRecordedAudioPlaying: boolean;
  /** 0 to 1. */
  recordedAudioProgress: number;
  /** Loudness over the whole recording, to draw its outline. */
  recordedWaveformProfile: readonly number[];
  /** What the meter showed while the learner spoke, to show it again during playback. */
  recordedWaveformFrames: readonly MeterFrame[];
};

const NOTHING: ReplayState = {
  hasRecordedAudio: false,
  isRecordedAudioPlaying: false,
  recordedAudioProgress: 0,
  recordedWaveformProfile: [],
  recordedWaveformFrames: [],
};

type ReplayPorts = { player: Player; clock: Clock; files?: AudioFiles };

export type Replay = ReturnType<typeof createReplay>;

export function createReplay({ player, clock, files = audioFiles }: ReplayPorts) {
  const store = createStore<ReplayState>(() => NOTHING);
  /** Identifies the current recording, so that unfinished work on an earlier one stops. */
  let recording = {};
  let file: { name: string; plan: Plan; lengthMs: number } | null = null;

  function clear(): void {
    recording = {};
    player.stop();
    if (file) void files.remove(file.name).catch(() => {}); // `removeLeftRecordings` deletes it at the next start
    file = null;
    store.setState(NOTHING);
  }

  /** If saving fails, the error is only logged: the learner still gets a score, but can't play the recording. */
  async function keep(original: Int16Array<ArrayBuffer>, frames: readonly MeterFrame[]): Promise<void> {
    clear();
    const mine = recording;
    const samples = (await denoiseRecordedPcm16(original)) ?? original;
    const name = recordingName(clock.now());
    if (mine !== recording) return;
    try {
      const address = await files.keep(name, makeWav(samples, SPEECH_RATE));
      if (mine !== recording) return await files.remove(name);
      file = { name, plan: { spans: [{ address }] }, lengthMs: (samples.length / SPEECH_RATE) * 1000 };
    } catch (error) {
      return console.warn('录音回放保存失败:', String(error));
    }
    store.setState({
      hasRecordedAudio: true,
      recordedWaveformProfile: analyzeRecordedWaveform(samples),
      recordedWaveformFrames: frames,
    });
  }

  async function playRecordedAudio(): Promise<void> {
    if (!file) return;
    const { plan, lengthMs } = file;
    let stopTimer = () => {};
    const follow = (startedAt: number) => {
      store.setState({ recordedAudioProgress: Math.min(1, (clock.now() - startedAt) / lengthMs) });
      stopTimer = clock.after(PROGRESS_INTERVAL_MS, () => follow(startedAt));
    };
    await player.play(plan, (index) => {
      stopTimer();
      const isPlaying = index !== null;
      store.setState({ isRecordedAudioPlaying: isPlaying, recordedAudioProgress: 0 });
      if (isPlaying) follow(clock.now());
    });
  }

  return { ...store, keep, playRecordedAudio, clear };
}
