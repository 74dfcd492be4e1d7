import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';

export type FilmProps = {
  address: string;
  /** Raising this number plays the film again from the beginning. */
  replays: number;
  onPlaying: () => void;
  onEnded: () => void;
  onFailed: () => void;
  /**
   * The film has stopped and needs a tap to go on: the device allows no autoplay, or a call or another app has
   * interrupted it.
   */
  onPaused: () => void;
};

/** Plays a film once, with sound, as soon as it has loaded. It fills its parent and has no controls. */
export function Film({ address, replays, onPlaying, onEnded, onFailed, onPaused }: FilmProps) {
  const player = useVideoPlayer(address, (created) => {
    created.loop = false;
    created.play();
  });

  useEffect(() => {
    const listening = [
      player.addListener('playingChange', ({ isPlaying }) => {
        if (isPlaying) onPlaying();
        else if (!player.playing && player.status === 'readyToPlay') onPaused(); // neither loading nor at its end
      }),
      player.addListener('playToEnd', onEnded),
      player.addListener('statusChange', ({ status }) => status === 'error' && onFailed()),
    ];
    // The player exists since the first render: it may have started or failed before these listeners were added.
    if (player.playing) onPlaying();
    else if (player.status === 'error') onFailed();
    return () => listening.forEach((one) => one.remove());
  }, [player, onPlaying, onEnded, onFailed, onPaused]);

  useEffect(() => {
    if (replays) player.replay();
  }, [player, replays]);

  return <VideoView player={player} nativeControls={false} contentFit="contain" style={StyleSheet.absoluteFill} />;
}
