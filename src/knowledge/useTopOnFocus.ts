import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';

/** Scrolls to the top on each visit of a page, and when its `subject` changes. */
export function useTopOnFocus(scrollToTop: () => void, subject = ''): void {
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    const frame = requestAnimationFrame(scrollToTop);
    return () => cancelAnimationFrame(frame);
  }, [isFocused, subject, scrollToTop]);
}
