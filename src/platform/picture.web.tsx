import type { CSSProperties } from 'react';
import type { Picture as contract } from './picture';

// A plain `<img>`: React Native's `Image` downloads the picture twice and renders three times.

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
  // The `key` removes the old picture at once, while the next one loads.
  return (
    <img key={address} src={address} alt="" decoding="async" onLoad={onLoad} onError={onError} style={styles[fit]} />
  );
}) satisfies typeof contract;
