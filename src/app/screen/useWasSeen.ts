import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';

/** Whether the learner has seen this page: `preparePage` also renders pages that the learner hasn't opened yet. */
export function useWasSeen(): boolean {
  const isFocused = useIsFocused();
  const [wasSeen, setWasSeen] = useState(isFocused);
  if (isFocused && !wasSeen) setWasSeen(true);
  return wasSeen || isFocused;
}
