/*
 * Plays a film in a `video` element and passes its events on to the callbacks. An effect starts
 * playback, again whenever `address` or `replays` changes.
 */
import { type CSSProperties, useEffect, useRef } from 'react';
import type { Film as contract } from './film';

const filling: CSSProperties = { position: 'absolute', inset: 0, width: '100%', height: '100%', objectFit: 'contain' };

export const Film = (({ address, replays, onPlaying, onEnded, onFailed, onPaused }) => {
  const film = useRef<HTMLVideoElement>(null);

  useEffect(() => {
    const element = film.current;
    if (!element) return;
    element.currentTime = 0;
    // A film that can't be loaded also fires `error`, so only a refused autoplay is handled here.
    element.play().catch((error: unknown) => {
      // Other rejections are ignored, such as the `AbortError` when the cleanup below pauses a
      // film that hasn't started yet.
      if (error instanceof Error && error.name === 'NotAllowedError') onPaused();
    });
    return () => element.pause();
  }, [address, replays, onPaused]);

  // Reaching the end also fires `pause`, so `onPause` checks `ended` first.
  return (
    <video
      ref={film}
      src={address}
      playsInline
      preload="auto"
      onPlaying={onPlaying}
      onPause={({ currentTarget }) => currentTarget.ended || onPaused()}
      onEnded={onEnded}
      onError={onFailed}
      style={filling}
    />
  );
}) satisfies typeof contract;
