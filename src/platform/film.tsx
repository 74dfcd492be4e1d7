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
  /** Autoplay isn't allowed, or a call or another app has interrupted the film. */
  onPaused: () => void;
};

export function Film({ address, replays, onPlaying, onEnded, onFailed, onPaused }: FilmProps) {
  const player = useVideoPlayer(address, (created) => {
    created.loop = false;
    created.play();
  });

  useEffect(() => {
    const listening = [
      player.addListener('playingChange', ({ isPlaying }) => {
        if (isPlaying) onPlaying();
        else if (!player.playing && player.status === 'readyToPlay') onPaused(); // neither loading nor ended
      }),
      player.addListener('playToEnd', onEnded),
      player.addListener('statusChange', ({ status }) => status === 'error' && onFailed()),
    ];
    // The player can have started or failed before these listeners were added.
    if (player.playing) onPlaying();
    else if (player.status === 'error') onFailed();
    return () => listening.forEach((one) => one.remove());
  }, [player, onPlaying, onEnded, onFailed, onPaused]);

  useEffect(() => {
    if (replays) player.replay();
  }, [player, replays]);

  return <VideoView player={player} nativeControls={false} contentFit="contain" style={StyleSheet.absoluteFill} />;
}
