import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';

/** Scrolls to the top on each visit of a page, and when `subject`, the id of what the page shows, changes. */
export function useTopOnFocus(scrollToTop: () => void, subject = ''): void {
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    const frame = requestAnimationFrame(scrollToTop);
    return () => cancelAnimationFrame(frame);
  }, [isFocused, subject, scrollToTop]);
}
