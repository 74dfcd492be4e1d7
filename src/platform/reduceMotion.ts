import { useEffect, useState } from 'react';
import { AccessibilityInfo } from 'react-native';

/** Whether the learner wants things to change without flying about. */
export function useReduceMotion(): boolean {
  const [isReduced, setIsReduced] = useState(false);
  useEffect(() => {
    let isGone = false;
    AccessibilityInfo.isReduceMotionEnabled().then(
      (answer) => !isGone && setIsReduced(answer),
      () => {}, // nobody knows: as usual then
    );
    const subscription = AccessibilityInfo.addEventListener('reduceMotionChanged', setIsReduced);
    return () => {
      isGone = true;
      subscription.remove();
    };
  }, []);
  return isReduced;
}
