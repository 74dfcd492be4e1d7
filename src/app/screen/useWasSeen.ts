import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';

/** False while a page is only rendered ahead, by `preparePage`. */
export function useWasSeen(): boolean {
  const isFocused = useIsFocused();
  const [wasSeen, setWasSeen] = useState(isFocused);
  if (isFocused && !wasSeen) setWasSeen(true);
  return wasSeen || isFocused;
}
