import { useEffect, useState } from 'react';

/** True once the view has been shown for `patience` ms: what loads faster needs no spinner. */
export function useIsLate(patience = 200): boolean {
  const [isLate, setIsLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLate(true), patience);
    return () => clearTimeout(timer);
  }, [patience]);
  return isLate;
}
