import { Asset } from 'expo-asset';
import { type AudioPlaylist, type AudioPlaylistStatus, createAudioPlaylist } from 'expo-audio';
import logo from '../../assets/images/logo.webp';

type PlayingInfo = { title: string; artist: string; album: string };

export type PlaylistEvent =
  | { type: 'track'; index: number }
  /** The learner has pressed next or previous on the lock screen or a headset. */
  | { type: 'skipped'; step: 1 | -1 }
  | { type: 'playing'; isPlaying: boolean }
  | { type: 'ended' }
  /** The playlist stays silent until the next `load`. */
  | { type: 'failed'; index: number };

/** Plays local files one after the other, also with the screen off. */
export type Playlist = {
  /** Replaces all files, and stops playing. */
  load(files: readonly string[]): Promise<void>;
  add(files: readonly string[]): void;
  skipTo(index: number): void;
  play(): void;
  pause(): void;
  setLoop(isOn: boolean): void;
  setVolume(volume: number): void;
  setRate(rate: number): void;
  show(info: PlayingInfo): void;
  close(): void;
};

/** Only the newest playlist works: older ones ignore all calls. */
export type OpenPlaylist = (listen: (event: PlaylistEvent) => void) => Playlist;

/** The player is reused, since Android starts no new one while the screen is off. */
let player: AudioPlaylist | null = null;
let listener: (event: PlaylistEvent) => void = () => {};

/** During `load`, the player still reports about the old files: these reports are ignored. */
let isLoading = false;
/** A failure during `load` is reported by the next `play`. */
let hasFirstTrackFailed = false;
let currentTrack = 0;
/** Tracks that the app has asked for with `skipTo`: a jump to any other track comes from the lock screen. */
let requestedTracks: number[] = [];
let hasJumped = false;
let isPlaying = false;
let hasLockScreenControls = false;

/** Kept until the next player plays: without their notification, Android would end the app in the background. */
let failedPlayers: AudioPlaylist[] = [];

function removeFailed(): void {
  for (const one of failedPlayers) {
    one.destroy();
    one.release();
  }
  failedPlayers = [];
}

/** The types of expo-audio lack `error`. */
type Status = AudioPlaylistStatus & { error?: unknown };

function onStatus(status: Status): void {
  if (status.error) {
    // Sets the failed player aside, since it can't play again: the next `load` creates a new one.
    if (player) failedPlayers.push(player);
    player = null;
    hasLockScreenControls = false;
    hasFirstTrackFailed = isLoading;
    if (!isLoading) listener({ type: 'failed', index: status.currentIndex });
  }
  if (isLoading || status.error) return;
  // Only a jump changes the index before `onTrackChanged` runs.
  if (status.currentIndex !== currentTrack) hasJumped = true;
  if (status.playing !== isPlaying && !status.isBuffering) {
    isPlaying = status.playing;
    listener({ type: 'playing', isPlaying });
  }
  // Reported last: the walkman can start again on `ended`, and a later `isPlaying: false` would look like a pause.
  if (status.didJustFinish) listener({ type: 'ended' });
}

function onTrackChanged({ previousIndex, currentIndex }: { previousIndex: number; currentIndex: number }): void {
  if (isLoading) return;
  removeFailed();
  const place = requestedTracks.indexOf(currentIndex);
  const isRemote = hasJumped && place < 0;
  currentTrack = currentIndex;
  requestedTracks = requestedTracks.slice(place + 1);
  hasJumped = false;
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

const addTo = (playlist: AudioPlaylist, files: readonly string[]): void =>
  files.forEach((uri) => playlist.add({ uri }));

const CONTROLS = { showNextTrack: true, showPreviousTrack: true, showSeekForward: false, showSeekBackward: false };

/** The lock screen can only show pictures that are files. */
function unpackLogo(): Asset {
  const { name, type, hash, uri } = Asset.fromModule(logo as number);
  // A new `Asset`, since `downloadAsync` does nothing for the one from `fromModule`, which counts as downloaded.
  const picture = new Asset({ name, type, hash, uri });
  picture.downloadAsync().catch(() => {}); // the lock screen then shows no logo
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
      [isLoading, hasFirstTrackFailed] = [true, false];
      const playlist = getPlayer();
      playlist.clear();
      addTo(playlist, files);
      await playlist.seekTo(0); // resolves after all reports about the old files
      [currentTrack, requestedTracks, hasJumped, isPlaying, isLoading] = [0, [], false, false, false];
    },
    add: ifMine((files) => player && addTo(player, files)),
    skipTo: ifMine((index) => {
      if (index !== currentTrack || requestedTracks.length) requestedTracks.push(index);
      player?.skipTo(index);
    }),
    play: ifMine(() => {
      if (hasFirstTrackFailed) listener({ type: 'failed', index: 0 });
      hasFirstTrackFailed = false;
      player?.play();
    }),
    pause: ifMine(() => player?.pause()),
    setLoop: ifMine((isOn) => player && (player.loop = isOn ? 'all' : 'none')),
    setVolume: ifMine((volume) => player && (player.volume = volume)),
    setRate: ifMine((rate) => player && (player.playbackRate = rate)),
    show: ifMine(({ title, artist, album }) => {
      const info = { title, artist, albumTitle: album, artworkUrl: picture.localUri ?? undefined };
      // `setActiveForLockScreen` rebuilds the buttons, and a press at that moment would be lost.
      if (hasLockScreenControls) player?.updateLockScreenMetadata(info);
      else player?.setActiveForLockScreen(true, info, CONTROLS);
      hasLockScreenControls = player !== null;
    }),
    close: ifMine(() => {
      listener = () => {};
      hasLockScreenControls = false;
      player?.clear();
      player?.clearLockScreenControls();
      removeFailed();
    }),
  };
};
