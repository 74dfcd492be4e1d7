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
  /** The film waits for a touch: the device doesn't let it start by itself, or a call or another app has stopped it. */
  onPaused: () => void;
};

/** Plays a film once, with its sound, as soon as it is there. It fills the view around it and has no controls. */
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
    // The player was made while the page was being drawn: it may have begun, or failed, before anybody listened.
    if (player.playing) onPlaying();
    else if (player.status === 'error') onFailed();
    return () => listening.forEach((one) => one.remove());
  }, [player, onPlaying, onEnded, onFailed, onPaused]);

  useEffect(() => {
    if (replays) player.replay();
  }, [player, replays]);

  return <VideoView player={player} nativeControls={false} contentFit="contain" style={StyleSheet.absoluteFill} />;
}
