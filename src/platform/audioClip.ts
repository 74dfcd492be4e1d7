import { type AudioStatus, createAudioPlayer } from 'expo-audio';

export type ClipEnd = 'ended' | 'stopped' | 'failed';

/** The part to play. Times are ms in the recording, whatever the playback rate. */
type ClipPart = { from?: number; to?: number; rate: number; volume: number };

/** A local recording, which is loaded once and can be played many times. */
export type Clip = {
  /** Plays a part of the recording, and first stops an earlier `play` of the same clip. Never rejects. */
  play(part: ClipPart): Promise<ClipEnd>;
  stop(): void;
  /** The recording's length in ms; 0 until it has loaded. */
  length(): number;
  release(): void;
};

/** `file`: the address of a local file, or the number of a packaged one. */
export type OpenClip = (file: string | number) => Clip;

/** Some recordings end a little before the length that their file states. */
const END_TOLERANCE_SECONDS = 0.12;

/** The length of a frame: timers on phones may be late by this much. */
const FRAME_MS = 16;

/** Whether a status report means that the clip has ended, was stopped or failed; null while it goes on. */
function readEnd(status: AudioStatus, hasSounded: boolean): ClipEnd | null {
  if (status.error) return 'failed';
  if (status.didJustFinish) return 'ended';
  if (status.playing || status.isBuffering || !hasSounded) return null;
  // When the sound stops before the recording's end, a phone call or another app has stopped it.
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
      if (hasFailed) player.replace(file); // after an error the player says nothing more until it gets a file
      hasFailed = false;
      return new Promise((resolve) => {
        let hasSounded = false;
        let timer: ReturnType<typeof setTimeout> | undefined;
        const endThis = (result: ClipEnd) => {
          if (end !== endThis) return;
          end = () => {};
          follow = () => {};
          clearTimeout(timer);
          // A player that was interrupted has to be paused too: it would resume when the app returns to the foreground,
          // or on seeking.
          player.pause();
          resolve(result);
        };
        end = endThis;
        // The player's position decides when the part ends. A timer from the first "playing" report would cut the sound
        // off: cheap phones send that report 0.1 s before anything is heard.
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
            const result = readEnd(status, hasSounded);
            if (result) endThis(result);
          };
          player.play();
        };
        player.volume = volume;
        player.setPlaybackRate(rate, 'high');
        // Play only after `seekTo` has resolved: by then all status reports about the previous play have arrived.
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
