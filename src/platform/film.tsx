import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';

export type FilmProps = {
  address: string;
  /** Grows with each wish to see the film again from its beginning. */
  replays: number;
  onPlaying: () => void;
  onEnded: () => void;
  onFailed: () => void;
  /** The device doesn't let it start without a touch. */
  onBlocked: () => void;
};

/** Plays a film once, with its sound, as soon as it is there. It fills the view around it and has no controls. */
export function Film({ address, replays, onPlaying, onEnded, onFailed }: FilmProps) {
  const player = useVideoPlayer(address, (created) => {
    created.loop = false;
    created.play();
  });

  useEffect(() => {
    const listening = [
      player.addListener('playingChange', ({ isPlaying }) => isPlaying && onPlaying()),
      player.addListener('playToEnd', onEnded),
      player.addListener('statusChange', ({ status }) => status === 'error' && onFailed()),
    ];
    return () => listening.forEach((one) => one.remove());
  }, [player, onPlaying, onEnded, onFailed]);

  useEffect(() => {
    if (replays) player.replay();
  }, [player, replays]);

  return <VideoView player={player} nativeControls={false} contentFit="contain" style={StyleSheet.absoluteFill} />;
}
