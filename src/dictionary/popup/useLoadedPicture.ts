import { useEffect, useState } from 'react';
import { Image } from 'react-native';

/** `loaded` is null while the picture loads and after a failure. */
export function useLoadedPicture(address: string | null): { loaded: string | null; drop: () => void } {
  const [loaded, setLoaded] = useState<string | null>(null);
  useEffect(() => {
    if (!address) return;
    let isWanted = true;
    Image.prefetch(address).then(
      (isHere: boolean | undefined) => isWanted && isHere !== false && setLoaded(address), // undefined in browsers
      () => {}, // most words have no picture
    );
    return () => {
      isWanted = false;
    };
  }, [address]);
  return { loaded: loaded === address ? loaded : null, drop: () => setLoaded(null) };
}
