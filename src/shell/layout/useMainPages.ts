import { useEffect, useRef, useState } from 'react';
import type { AppNavigation } from '@/app/navigation';
import { hasBackKey } from '@/platform/back';
import type { MainPage } from './layoutRules';

/** How long a tapped menu entry stays highlighted if its page doesn't open. */
const PENDING_PAGE_TIMEOUT_MS = 2500;

/** A tapped menu entry is highlighted at once, and the page opens one frame later. */
export function useMainPages(navigation: AppNavigation, highlighted: string) {
  const [pending, setPending] = useState<string | null>(null);
  const frame = useRef(0);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  // The page has opened: its entry in the menu is now highlighted without `pending`.
  if (pending === highlighted) setPending(null);

  useEffect(
    () => () => {
      cancelAnimationFrame(frame.current);
      clearTimeout(timer.current);
    },
    [],
  );

  /** With `isReturn`, the page that the learner leaves isn't kept for going back. */
  function goTo(page: MainPage, isReturn = hasBackKey && page === 'Home'): void {
    // Cast to one page's name: the types of `navigate` don't accept a union of names.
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
