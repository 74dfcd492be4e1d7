import { type AudioStatus, createAudioPlayer } from 'expo-audio';

export type ClipEnd = 'ended' | 'stopped' | 'failed';

/** Times in ms of the recording, whatever its rate. */
type ClipPart = { from?: number; to?: number; rate: number; volume: number };

/** One local recording, loaded once and played as often as wanted. */
export type Clip = {
  /** Ends an earlier play of this clip. Never rejects. */
  play(part: ClipPart): Promise<ClipEnd>;
  stop(): void;
  /** In ms; 0 while nobody knows. */
  length(): number;
  release(): void;
};

/** A local address, or a packaged file. */
export type OpenClip = (file: string | number) => Clip;

/** Some recordings end a moment before the length that they claim. */
const END_TOLERANCE_SECONDS = 0.12;

/** A phone's timers come with its frames. */
const FRAME_MS = 16;

/** What a report of the player means for a clip that was told to play; null: it goes on. */
function readEnd(status: AudioStatus, hasSounded: boolean): ClipEnd | null {
  if (status.error) return 'failed';
  if (status.didJustFinish) return 'ended';
  if (status.playing || status.isBuffering || !hasSounded) return null;
  // Not at its end: a phone call has stopped it, or another app that plays.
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
          // Also when the player is silent: else it goes on by itself when the app comes back, or when it is rewound.
          player.pause();
          resolve(result);
        };
        end = endThis;
        // The player says that it plays before anything is heard, on a cheap phone by a tenth of a second.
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
        // `seekTo` answers after all that the player had to report of the play before.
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
