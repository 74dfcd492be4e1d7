import { Asset } from 'expo-asset';
import { type AudioPlaylist, type AudioPlaylistStatus, createAudioPlaylist } from 'expo-audio';
import logo from '../../assets/images/logo.png';

/** Texts on the lock screen, in the notification and on a headset's display. */
type PlayingInfo = { title: string; artist: string; album: string };

export type PlaylistEvent =
  | { type: 'track'; index: number }
  /**
   * The learner has pressed next or previous on the lock screen or a headset. Android's player has already changed the
   * track.
   */
  | { type: 'skipped'; step: 1 | -1 }
  | { type: 'playing'; isPlaying: boolean }
  | { type: 'ended' }
  /** The track can't be played. The playlist stays silent until the next `load`. */
  | { type: 'failed'; index: number };

/** Plays local files one after the other, also with the screen off. */
export type Playlist = {
  /** Replaces all files; silent until `play`. */
  load(files: readonly string[]): Promise<void>;
  add(files: readonly string[]): void;
  skipTo(index: number): void;
  play(): void;
  pause(): void;
  setLoop(isOn: boolean): void;
  setVolume(volume: number): void;
  setRate(rate: number): void;
  show(info: PlayingInfo): void;
  /** Stops playing and removes the controls from the lock screen. */
  close(): void;
};

/**
 * There is one playlist in the whole app: opening it again takes it from the last caller, whose calls do nothing from
 * then on.
 */
export type OpenPlaylist = (listen: (event: PlaylistEvent) => void) => Playlist;

/**
 * The same player is used until the app ends: with the screen off, Android lets an app go on with its player, but not
 * start a new one.
 */
let player: AudioPlaylist | null = null;
let listener: (event: PlaylistEvent) => void = () => {};

/** While `load` replaces the files, the player's reports are still about the old ones and are ignored. */
let isLoading = false;
/** The first track failed during `load`: `play` reports it. */
let isFirstBroken = false;
let present = 0;
/**
 * Tracks that the app has jumped to with `skipTo` and the player hasn't reported yet. A jump to any other track was
 * made on the lock screen or a headset.
 */
let expected: number[] = [];
let wasSought = false;
let isPlaying = false;
/** Whether the lock screen and the notification already show the playback buttons. */
let hasControls = false;

/**
 * Players that have failed. They are removed only when the next player shows its notification: with the screen off,
 * Android ends an app without a notification.
 */
let failed: AudioPlaylist[] = [];

function removeFailed(): void {
  for (const one of failed) {
    one.destroy();
    one.release();
  }
  failed = [];
}

/** The types of expo-audio lack `error`. */
type Status = AudioPlaylistStatus & { error?: unknown };

function onStatus(status: Status): void {
  if (status.error) {
    // After an error the player is useless: the next call creates a new one.
    if (player) failed.push(player);
    player = null;
    hasControls = false;
    isFirstBroken = isLoading;
    if (!isLoading) listener({ type: 'failed', index: status.currentIndex });
  }
  if (isLoading || status.error) return;
  // If the index changes before `onTrackChanged` runs, somebody has jumped to another track. When a track has simply
  // ended, `onTrackChanged` runs first.
  if (status.currentIndex !== present) wasSought = true;
  if (status.playing !== isPlaying && !status.isBuffering) {
    isPlaying = status.playing;
    listener({ type: 'playing', isPlaying });
  }
  // Report `ended` last: if the listener starts the playlist again, a later report of `isPlaying: false` would look
  // like a pause.
  if (status.didJustFinish) listener({ type: 'ended' });
}

function onTrackChanged({ previousIndex, currentIndex }: { previousIndex: number; currentIndex: number }): void {
  if (isLoading) return;
  removeFailed();
  const place = expected.indexOf(currentIndex);
  const isRemote = wasSought && place < 0;
  present = currentIndex;
  expected = expected.slice(place + 1);
  wasSought = false;
  if (!isRemote) return listener({ type: 'track', index: currentIndex });
  const hasWrapped = Math.abs(currentIndex - previousIndex) > 1;
  listener({ type: 'skipped', step: currentIndex > previousIndex !== hasWrapped ? 1 : -1 });
}

function getPlayer(): AudioPlaylist {
  if (player) return player;
  const created = createAudioPlaylist();
  created.addListener('playlistStatusUpdate', (status) => created === player && onStatus(status));
  created.addListener('trackChanged', (change) => created === player && onTrackChanged(change));
  player = created;
  return created;
}

/** `add` needs an object, unlike `createAudioPlaylist`, which takes plain addresses. */
const addTo = (playlist: AudioPlaylist, files: readonly string[]): void =>
  files.forEach((uri) => playlist.add({ uri }));

const CONTROLS = { showNextTrack: true, showPreviousTrack: true, showSeekForward: false, showSeekBackward: false };

/**
 * Copies the packaged logo into a file, since the lock screen needs a full address. The copy needs a new `Asset`,
 * because `fromModule` marks images as already copied.
 */
function unpackLogo(): Asset {
  const { name, type, hash, uri } = Asset.fromModule(logo as number);
  const picture = new Asset({ name, type, hash, uri });
  picture.downloadAsync().catch(() => {}); // without it the title stands alone
  return picture;
}

export const openPlaylist: OpenPlaylist = (listen) => {
  listener = listen;
  const picture = unpackLogo();
  const ifMine =
    <Values extends unknown[]>(act: (...values: Values) => void) =>
    (...values: Values) => {
      if (listener === listen) act(...values);
    };
  return {
    async load(files) {
      if (listener !== listen) return;
      [isLoading, isFirstBroken] = [true, false];
      const playlist = getPlayer();
      playlist.clear();
      addTo(playlist, files);
      await playlist.seekTo(0); // answers after everything that was reported until now
      [present, expected, wasSought, isPlaying, isLoading] = [0, [], false, false, false];
    },
    add: ifMine((files) => player && addTo(player, files)),
    skipTo: ifMine((index) => {
      if (index !== present || expected.length) expected.push(index);
      player?.skipTo(index);
    }),
    play: ifMine(() => {
      if (isFirstBroken) listener({ type: 'failed', index: 0 });
      isFirstBroken = false;
      player?.play();
    }),
    pause: ifMine(() => player?.pause()),
    setLoop: ifMine((isOn) => player && (player.loop = isOn ? 'all' : 'none')),
    setVolume: ifMine((volume) => player && (player.volume = volume)),
    setRate: ifMine((rate) => player && (player.playbackRate = rate)),
    show: ifMine(({ title, artist, album }) => {
      const info = { title, artist, albumTitle: album, artworkUrl: picture.localUri ?? undefined };
      // Change only the texts on the lock screen: setting everything again would rebuild the buttons there, just when
      // the learner may press one.
      if (hasControls) player?.updateLockScreenMetadata(info);
      else player?.setActiveForLockScreen(true, info, CONTROLS);
      hasControls = player !== null;
    }),
    close: ifMine(() => {
      listener = () => {};
      hasControls = false;
      player?.clear();
      player?.clearLockScreenControls();
      removeFailed();
    }),
  };
};
