import { useEffect, useState } from 'react';

/** True after `patience` ms: what loads faster needs no spinner. */
export function useIsLate(patience = 200): boolean {
  const [isLate, setIsLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLate(true), patience);
    return () => clearTimeout(timer);
  }, [patience]);
  return isLate;
}
