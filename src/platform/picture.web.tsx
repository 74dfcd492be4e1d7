import type { CSSProperties } from 'react';
import type { Picture as contract } from './picture';

// In a browser an `Image` is three elements, fetches its picture once more and is drawn three times until it shows.

const filling: CSSProperties = {
  position: 'absolute',
  top: 0,
  left: 0,
  width: '100%',
  height: '100%',
  pointerEvents: 'none',
};

const styles = {
  cover: { ...filling, objectFit: 'cover' },
  contain: { ...filling, objectFit: 'contain' },
  stretch: filling,
} satisfies Record<string, CSSProperties>;

export const Picture = (({ source, fit, onLoad, onError }) => {
  const address = typeof source === 'string' ? source : (source as { uri: string }).uri;
  // With a key, the last picture doesn't stay while the next one is on its way.
  return (
    <img key={address} src={address} alt="" decoding="async" onLoad={onLoad} onError={onError} style={styles[fit]} />
  );
}) satisfies typeof contract;
