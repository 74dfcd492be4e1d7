import { useEffect, useRef, useState } from 'react';
import type { AppNavigation } from '@/app/navigation';
import { hasBackKey } from '@/platform/back';
import type { MainPage } from './layoutRules';

/** How long a tapped entry stays lit while its page doesn't come. */
const PENDING_PAGE_TIMEOUT_MS = 2500;

/**
 * Moves between the main pages. The tapped entry lights up at once and the page follows a frame later; of several taps
 * within one frame the last one counts.
 */
export function useMainPages(navigation: AppNavigation, highlighted: string) {
  const [pending, setPending] = useState<string | null>(null);
  const frame = useRef(0);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  // The page has come: nothing is pending any more. The move itself is never taken back.
  if (pending === highlighted) setPending(null);

  useEffect(
    () => () => {
      cancelAnimationFrame(frame.current);
      clearTimeout(timer.current);
    },
    [],
  );

  /** With `isReturn`, the way back doesn't lead from there to the page that is left. */
  function goTo(page: MainPage, isReturn = hasBackKey && page === 'Home'): void {
    // The types of `navigate` want one page at a time.
    navigation.navigate('Main', { screen: page as 'Home', pop: isReturn });
  }

  function navigateToMainRoute(page: MainPage): void {
    cancelAnimationFrame(frame.current);
    clearTimeout(timer.current);
    setPending(page);
    frame.current = requestAnimationFrame(() => goTo(page));
    timer.current = setTimeout(() => setPending(null), PENDING_PAGE_TIMEOUT_MS);
  }

  return { lit: pending ?? highlighted, goTo, navigateToMainRoute };
}
