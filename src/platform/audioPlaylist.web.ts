import { Asset } from 'expo-asset';
import logo from '../../assets/images/logo.webp';
import type { OpenPlaylist, PlaylistEvent } from './audioPlaylist';

/** One element for all tracks: in the background, browsers let no other element start. */
let element: HTMLAudioElement | undefined;
let files: string[] = [];
let present = 0;
let loops = false;
let isPlaying = false;
/** A phone call pauses the sound, but doesn't change what the learner wants. */
let isWanted = false;
let listener: (event: PlaylistEvent) => void = () => {};

const session = (): MediaSession | undefined => navigator.mediaSession;

function setPlaying(isOn: boolean): void {
  if (isPlaying === isOn) return;
  isPlaying = isOn;
  if (session()) session()!.playbackState = isOn ? 'playing' : 'paused';
  listener({ type: 'playing', isPlaying });
}

function sound(): void {
  getElement()
    .play()
    .catch(({ name }) => {
      // A broken file is reported as failed, not as paused, so that the walkman skips it and plays on.
      if (name === 'NotSupportedError') listener({ type: 'failed', index: present });
      else if (name !== 'AbortError') setPlaying(false); // the next track has interrupted this one
    });
}

function open(index: number): void {
  present = index;
  getElement().src = files[index] ?? '';
  if (isPlaying) sound();
}

function goOn(): void {
  const next = present + 1 < files.length ? present + 1 : loops ? 0 : -1;
  if (next < 0) {
    setPlaying(false);
    return listener({ type: 'ended' });
  }
  open(next);
  listener({ type: 'track', index: next });
}

function getElement(): HTMLAudioElement {
  if (element) return element;
  element = new Audio();
  element.addEventListener('ended', goOn);
  // Browsers pause the sound by themselves, for example when a headset is unplugged.
  element.addEventListener('pause', () => element!.paused && !element!.ended && setPlaying(false));
  // After a phone call they play on, even if the learner has paused or left the walkman during the call.
  element.addEventListener('play', () => {
    if (!isWanted) element!.pause();
    else if (!element!.paused) setPlaying(true);
  });
  return element;
}

const play = () => {
  isWanted = true;
  setPlaying(true);
  sound();
};
const pause = () => {
  isWanted = false;
  setPlaying(false);
  getElement().pause();
};

const HANDLERS: Partial<Record<MediaSessionAction, () => void>> = {
  play,
  pause,
  stop: pause,
  nexttrack: () => listener({ type: 'skipped', step: 1 }),
  previoustrack: () => listener({ type: 'skipped', step: -1 }),
};

function handleRemote(isOn: boolean): void {
  for (const [action, handle] of Object.entries(HANDLERS)) {
    try {
      session()?.setActionHandler(action as MediaSessionAction, isOn ? handle : null);
    } catch {
      // Browsers throw an error for media keys that they don't support.
    }
  }
}

export const openPlaylist = ((listen) => {
  listener = listen;
  const ifMine =
    <Values extends unknown[]>(act: (...values: Values) => void) =>
    (...values: Values) => {
      if (listener === listen) act(...values);
    };
  return {
    async load(newFiles) {
      if (listener !== listen) return;
      pause();
      files = [...newFiles];
      open(0);
    },
    add: ifMine((more) => void files.push(...more)),
    skipTo: ifMine((index) => {
      const isOther = index !== present;
      open(index);
      if (isOther) listener({ type: 'track', index });
    }),
    play: ifMine(play),
    pause: ifMine(pause),
    setLoop: ifMine((isOn) => void (loops = isOn)),
    setVolume: ifMine((volume) => void (getElement().volume = volume)),
    setRate: ifMine((rate) => {
      getElement().defaultPlaybackRate = rate; // for the next tracks
      getElement().playbackRate = rate;
    }),
    show: ifMine((info) => {
      handleRemote(true);
      if (session())
        session()!.metadata = new MediaMetadata({ ...info, artwork: [{ src: Asset.fromModule(logo as number).uri }] });
    }),
    close: ifMine(() => {
      pause();
      listener = () => {};
      files = [];
      handleRemote(false);
      if (session()) session()!.metadata = null;
    }),
  };
}) satisfies OpenPlaylist;
