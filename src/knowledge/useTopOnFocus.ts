import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';

/** Each visit of a page, and each new subject on it, begins at the top. */
export function useTopOnFocus(scrollToTop: () => void, subject = ''): void {
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    const frame = requestAnimationFrame(scrollToTop);
    return () => cancelAnimationFrame(frame);
  }, [isFocused, subject, scrollToTop]);
}
