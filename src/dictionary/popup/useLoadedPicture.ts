import { useEffect, useState } from 'react';
import { Image } from 'react-native';

/** The address once its picture is here; null before, and for a picture that doesn't exist. */
export function useLoadedPicture(address: string | null): { loaded: string | null; drop: () => void } {
  const [loaded, setLoaded] = useState<string | null>(null);
  useEffect(() => {
    if (!address) return;
    let isWanted = true;
    Image.prefetch(address).then(
      (isHere: boolean | undefined) => isWanted && isHere !== false && setLoaded(address), // browsers give no answer
      () => {}, // most words have no drawing
    );
    return () => {
      isWanted = false;
    };
  }, [address]);
  return { loaded: loaded === address ? loaded : null, drop: () => setLoaded(null) };
}
