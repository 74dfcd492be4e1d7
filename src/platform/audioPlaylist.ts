import { Asset } from 'expo-asset';
import { type AudioPlaylist, type AudioPlaylistStatus, createAudioPlaylist } from 'expo-audio';
import logo from '../../assets/images/logo.png';

/** What the lock screen, the notification and a headset show. */
type PlayingInfo = { title: string; artist: string; album: string };

export type PlaylistEvent =
  | { type: 'track'; index: number }
  /** Next or previous, pressed outside the app. Android has already moved by one track. */
  | { type: 'skipped'; step: 1 | -1 }
  | { type: 'playing'; isPlaying: boolean }
  | { type: 'ended' }
  /** The track can't be played, and nothing goes on until the next `load`. */
  | { type: 'failed'; index: number };

/** Local files one after the other, also with the screen off. */
export type Playlist = {
  /** In place of all before; silent until `play`. */
  load(files: readonly string[]): Promise<void>;
  add(files: readonly string[]): void;
  skipTo(index: number): void;
  play(): void;
  pause(): void;
  setLoop(isOn: boolean): void;
  setVolume(volume: number): void;
  setRate(rate: number): void;
  show(info: PlayingInfo): void;
  /** Silent, and gone from the lock screen. */
  close(): void;
};

/** One playlist for the whole app: whoever opens it last has it, and the one before can do nothing more with it. */
export type OpenPlaylist = (listen: (event: PlaylistEvent) => void) => Playlist;

/** With the screen off an app may go on playing, but not begin with a new player. So this one stays. */
let player: AudioPlaylist | null = null;
let listener: (event: PlaylistEvent) => void = () => {};

/** While files are exchanged, what the player reports is about the old ones. */
let isLoading = false;
/** The first track couldn't be opened; nobody has been told yet. */
let isFirstBroken = false;
let present = 0;
/** Tracks that the app itself has jumped to, and that the player hasn't reported yet. */
let expected: number[] = [];
let wasSought = false;
let isPlaying = false;
/** The lock screen and the notification have their buttons. */
let hasControls = false;

/**
 * Players that have failed. With the screen off their notification alone keeps the app at work: it stays until the next
 * player has taken that over, since Android lets no app begin anew there.
 */
let failed: AudioPlaylist[] = [];

function removeFailed(): void {
  for (const one of failed) {
    one.destroy();
    one.release();
  }
  failed = [];
}

/** Missing in the package's types. */
type Status = AudioPlaylistStatus & { error?: unknown };

function onStatus(status: Status): void {
  if (status.error) {
    // After an error the player plays nothing more.
    if (player) failed.push(player);
    player = null;
    hasControls = false;
    isFirstBroken = isLoading;
    if (!isLoading) listener({ type: 'failed', index: status.currentIndex });
  }
  if (isLoading || status.error) return;
  // When a track follows by itself, `trackChanged` comes before this status; when somebody jumps to one, after it.
  if (status.currentIndex !== present) wasSought = true;
  if (status.playing !== isPlaying && !status.isBuffering) {
    isPlaying = status.playing;
    listener({ type: 'playing', isPlaying });
  }
  // Last: whoever goes on from here isn't silent any more.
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

/** The package takes a plain address where the list is made, but not here. */
const addTo = (playlist: AudioPlaylist, files: readonly string[]): void =>
  files.forEach((uri) => playlist.add({ uri }));

const CONTROLS = { showNextTrack: true, showPreviousTrack: true, showSeekForward: false, showSeekBackward: false };

/**
 * Out of the package into a file: the lock screen takes a whole address only. Of an image, `fromModule` says that it is a
 * file already, and gives the name that image views know it by.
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
      // Made anew with each word, the buttons would go away under the finger.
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
