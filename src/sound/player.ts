import { AppState } from 'react-native';
import { RATE_LIMITS } from '@/app/settings/bookSettingRules';
import { clamp } from '@/app/values/values';
import { type Clip, type ClipEnd, type OpenClip, openClip } from '@/platform/audioClip';
import { newOwnerId, prepareDevice, releaseAudioMutex, soundsElsewhere, takeAudioMutex } from './audioOwner';
import type { Plan, Player } from './plan';
import { type SoundFiles, soundFiles } from './soundFiles';

/** Each loaded recording occupies an audio decoder, and phones have few. */
const MAX_READY = 3;

export const normalizeRate = (rate: unknown): number =>
  typeof rate === 'number' && Number.isFinite(rate) ? clamp(rate, RATE_LIMITS.min, RATE_LIMITS.max) : 1;

/** Timeout for devices that never report the end of a recording. */
const watchdogDelay = (length: number, rate: number): number =>
  Math.min(60_000, Math.max(5000, (length || 15_000) / rate + 4000));

const wait = (delay: number) => new Promise<void>((resolve) => setTimeout(resolve, delay));

/** A timeout counts as 'stopped', since the file of a 'failed' recording is deleted. */
async function endOf(clip: Clip, playing: Promise<ClipEnd>, rate: number): Promise<ClipEnd> {
  const startedAt = Date.now();
  for (;;) {
    // Computed anew in the loop, because the length is often unknown until the recording plays.
    const left = startedAt + watchdogDelay(clip.length(), rate) - Date.now();
    if (left <= 0) {
      console.warn('[LessonAudio] 音频准备或播放失败', 'playback did not complete');
      clip.stop();
      return 'stopped';
    }
    let timer: ReturnType<typeof setTimeout> | undefined;
    const late = new Promise<null>((resolve) => (timer = setTimeout(resolve, left, null)));
    const end = await Promise.race([playing, late]);
    clearTimeout(timer);
    if (end) return end;
  }
}

type Run = { clip: Clip | null; needs: readonly string[]; end(isHeard: boolean): void };

type Ports = { files?: SoundFiles; openClip?: OpenClip };

export function createPlayer({ files = soundFiles, openClip: open = openClip }: Ports = {}): Player {
  const ownerId = newOwnerId('audio-player');
  const loaded = new Map<string, Promise<Clip | null>>();
  let prepared: readonly string[] = [];
  /** The latest call of `play`; events of earlier calls are ignored. */
  let current: Run | null = null;

  function unload(address: string): void {
    const clip = loaded.get(address);
    loaded.delete(address);
    clip?.then((it) => {
      it?.release();
      files.release(address);
    });
  }

  function load(address: string): Promise<Clip | null> {
    const known = loaded.get(address);
    if (known) return known;
    const clip = files.hold(address).then((file) => {
      // After a failed download, the next call tries again.
      if (!file && loaded.get(address) === clip) unload(address);
      return file ? open(file) : null;
    });
    loaded.set(address, clip);
    return clip;
  }

  function unloadOthers(): void {
    const needed = new Set([...prepared, ...(current?.needs ?? [])]);
    for (const address of loaded.keys()) if (!needed.has(address)) unload(address);
  }

  /** A full phone can delete files, so after a failure the recording is downloaded again, once. */
  async function playClip(
    run: Run,
    address: string,
    part: Parameters<Clip['play']>[0],
    onPlay: () => void,
    isFresh = false,
  ): Promise<ClipEnd | 'missing'> {
    const clip = await load(address);
    if (run !== current) return 'stopped';
    if (!clip) return 'missing';
    run.clip = clip;
    onPlay();
    const end = await endOf(clip, clip.play(part), part.rate);
    if (end !== 'failed' || run !== current) return end;
    console.warn('[LessonAudio] 音频准备或播放失败', 'broken file');
    unload(address);
    await files.discard(address);
    return isFresh || run !== current ? end : playClip(run, address, part, onPlay, true);
  }

  async function playSpans(run: Run, { spans, rate, volume = 1 }: Plan, onSpan: (index: number) => void) {
    const speed = normalizeRate(rate);
    for (const [index, { address, from, to, pause, isOptional }] of spans.entries()) {
      const next = spans[index + 1]?.address;
      run.needs = next ? [address, next] : [address];
      unloadOthers();
      const part = { from, to, rate: speed, volume: Math.min(1, Math.max(0, volume)) };
      const playing = playClip(run, address, part, () => onSpan(index));
      if (next) load(next);
      const end = await playing;
      if (run !== current) return false;
      if (isOptional && (end === 'failed' || end === 'missing')) continue;
      if (end !== 'ended') return false;
      if (pause) await wait(pause);
      if (run !== current) return false;
    }
    return true;
  }

  const stop = () => current?.end(false);

  return {
    play(plan, onSpan) {
      stop();
      takeAudioMutex(ownerId, stop);
      prepareDevice('short');
      return new Promise((resolve) => {
        let hasBegun = false;
        const run: Run = {
          clip: null,
          needs: [],
          end(isHeard) {
            if (run !== current) return;
            current = null;
            leaving.remove();
            run.clip?.stop();
            unloadOthers();
            if (hasBegun) onSpan?.(null);
            resolve(isHeard);
          },
        };
        // Stops playback in the background, so that no half word is heard when the learner comes back.
        const leaving = AppState.addEventListener('change', (state) => state === 'background' && run.end(false));
        current = run;
        const begin = (index: number) => {
          hasBegun = true;
          onSpan?.(index);
        };
        playSpans(run, plan, begin).then(run.end, (error) => {
          console.warn('[LessonAudio] 音频准备或播放失败', error);
          run.end(false);
        });
      });
    },
    stop,
    prepare(addresses) {
      const wanted = [...new Set(addresses)].filter(Boolean);
      prepared = wanted.slice(0, MAX_READY);
      unloadOthers();
      const [first, ...others] = prepared;
      if (!first) return;
      // Not while another player sounds: in the mode "short", that player would stop when the screen turns off.
      if (!soundsElsewhere(ownerId)) prepareDevice('short');
      // The first recording is loaded before the others, since it's played first.
      load(first).then(() => {
        others.forEach((address) => prepared.includes(address) && load(address));
        for (const address of wanted.slice(MAX_READY)) {
          if (prepared.includes(first)) files.hold(address).then(() => files.release(address));
        }
      });
    },
    release() {
      stop();
      prepared = [];
      unloadOthers();
      releaseAudioMutex(ownerId);
    },
  };
}
