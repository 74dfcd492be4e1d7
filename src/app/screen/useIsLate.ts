import { useEffect, useState } from 'react';

/** False until the view has been waiting for `patience` ms: what comes sooner needs no sign that it is coming. */
export function useIsLate(patience = 200): boolean {
  const [isLate, setIsLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLate(true), patience);
    return () => clearTimeout(timer);
  }, [patience]);
  return isLate;
}
