import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';

/** Whether this page has ever been in front. A page that `preparePage` has rendered ahead may never be. */
export function useWasSeen(): boolean {
  const isFocused = useIsFocused();
  const [wasSeen, setWasSeen] = useState(isFocused);
  if (isFocused && !wasSeen) setWasSeen(true);
  return wasSeen || isFocused;
}
