/*
 * Drives the menu hook with fake timers and a navigation stub that only records the requested
 * screens. The highlighted route is the hook's prop, so a page counts as opened only when a test
 * rerenders with its name.
 */
import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { AppNavigation } from '@/app/navigation';
import { useMainPages } from './useMainPages';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const FRAME = 16;

function openLayout(highlighted: string) {
  const pages: string[] = [];
  const navigation = { navigate: (_main: string, { screen }: { screen: string }) => pages.push(screen) };
  const view = renderHook((page: string) => useMainPages(navigation as unknown as AppNavigation, page), {
    initialProps: highlighted,
  });
  return {
    ...view,
    pages,
    // All names are tapped inside one act with no time passing, so a later tap cancels the frame
    // that an earlier one requested.
    tap: (...names: ('Books' | 'CoursePacks')[]) => act(() => names.forEach(view.result.current.navigateToMainRoute)),
  };
}

test('of two taps within a frame the last one counts, and lights up at once', () => {
  const { result, pages, tap } = openLayout('Home');
  tap('Books', 'CoursePacks');
  expect(result.current.lit).toBe('CoursePacks');
  act(() => void vi.advanceTimersByTime(FRAME));
  expect(pages).toEqual(['CoursePacks']);
});

test('an entry whose page does not come goes out again', () => {
  const { result, tap } = openLayout('Home');
  tap('Books');
  // At 2499 ms the tapped entry is still pending; one more millisecond reaches the 2500 ms
  // timeout, and the highlight falls back to Home.
  act(() => void vi.advanceTimersByTime(2499));
  expect(result.current.lit).toBe('Books');
  act(() => void vi.advanceTimersByTime(1));
  expect(result.current.lit).toBe('Home');
});

test('a tap on the lit entry still moves, and a page that came is not held on to', () => {
  const { result, pages, rerender, tap } = openLayout('CoursePacks');
  tap('CoursePacks');
  act(() => void vi.advanceTimersByTime(FRAME));
  expect(pages).toEqual(['CoursePacks']);
  tap('Books');
  // Rendering with Books clears the pending entry. Were it kept, Books would still be lit after
  // the move to Home, until the timeout.
  rerender('Books');
  rerender('Home');
  expect(result.current.lit).toBe('Home');
});
