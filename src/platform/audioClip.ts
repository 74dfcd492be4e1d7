import { type AudioStatus, createAudioPlayer } from 'expo-audio';

export type ClipEnd = 'ended' | 'stopped' | 'failed';

/** `from` and `to` are times in the recording, in ms. */
type ClipPart = { from?: number; to?: number; rate: number; volume: number };

export type Clip = {
  /** An earlier `play` of the same clip ends with "stopped". */
  play(part: ClipPart): Promise<ClipEnd>;
  stop(): void;
  /** The recording's length in ms; 0 until it has loaded. */
  length(): number;
  release(): void;
};

/** `file` is an address, or Metro's number for a packaged file. */
export type OpenClip = (file: string | number) => Clip;

/** Some recordings end a little before the length that their file states. */
const END_TOLERANCE_SECONDS = 0.12;

const FRAME_MS = 16;

function resolveNativePlaybackStatus(status: AudioStatus, hasSounded: boolean): ClipEnd | null {
  if (status.error) return 'failed';
  if (status.didJustFinish) return 'ended';
  if (status.playing || status.isBuffering || !hasSounded) return null;
  // A sound that stops before the recording's end was interrupted, for example by a call.
  const isAtEnd = status.duration > 0 && status.currentTime >= status.duration - END_TOLERANCE_SECONDS;
  return isAtEnd ? 'ended' : 'stopped';
}

export const openClip: OpenClip = (file) => {
  const player = createAudioPlayer(file);
  let hasFailed = false;
  let follow: (status: AudioStatus) => void = () => {};
  let end: (result: ClipEnd) => void = () => {};
  player.addListener('playbackStatusUpdate', (status) => {
    if (status.error) hasFailed = true;
    follow(status);
  });
  const clip: Clip = {
    play({ from = 0, to, rate, volume }) {
      clip.stop();
      if (hasFailed) player.replace(file); // a failed player needs the file again
      hasFailed = false;
      return new Promise((resolve) => {
        let hasSounded = false;
        let timer: ReturnType<typeof setTimeout> | undefined;
        const endThis = (result: ClipEnd) => {
          if (end !== endThis) return;
          end = () => {};
          follow = () => {};
          clearTimeout(timer);
          // Also pause an interrupted player: it would resume when the app returns to the foreground.
          player.pause();
          resolve(result);
        };
        end = endThis;
        // Checks the player's position, since cheap phones report "playing" 0.1 s before the sound starts.
        const endAt = (place: number) => {
          const left = place - player.currentTime * 1000;
          if (left > FRAME_MS / 2) timer = setTimeout(endAt, left / rate, place);
          else endThis('ended');
        };
        const begin = () => {
          if (end !== endThis) return;
          if (hasFailed) return endThis('failed');
          follow = (status) => {
            if (status.playing && !hasSounded) {
              hasSounded = true;
              if (to !== undefined) endAt(to);
            }
            const result = resolveNativePlaybackStatus(status, hasSounded);
            if (result) endThis(result);
          };
          player.play();
        };
        player.volume = volume;
        player.setPlaybackRate(rate, 'high');
        // Wait for `seekTo`: by then, all status reports about the previous play have arrived.
        player.seekTo(from / 1000).then(begin, () => endThis('failed'));
      });
    },
    stop: () => end('stopped'),
    length: () => player.duration * 1000,
    release() {
      clip.stop();
      player.remove();
      player.release();
    },
  };
  return clip;
};
