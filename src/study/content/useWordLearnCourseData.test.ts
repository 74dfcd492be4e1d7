/*
 * Renders the word lesson hook under a fake clock, with the words passed in directly, and checks
 * when its loading flag falls in an active app and in one in the background.
 */
import { act, renderHook } from '@testing-library/react';
import { AppState } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { useWordLearnCourseData } from './useWordLearnCourseData';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it.each([
  ['active', true],
  ['background', false],
] as const)(
  'given words are there at once; only in the %s app the waiting view stays for a moment',
  async (state, isLoading) => {
    vi.spyOn(AppState, 'currentState', 'get').mockReturnValue(state);
    const courseContent = [{ english: 'apple', chinese: '苹果' }];
    const { result } = renderHook(() => useWordLearnCourseData({ courseContent }));
    await act(async () => {});
    expect(result.current).toMatchObject({ isDataLoading: isLoading, sourceWords: [{ word: 'apple' }] });
    // 1000 ms is well past the minimum of 280 ms, so the timer of the active app has fired by now.
    await act(() => vi.advanceTimersByTimeAsync(1000));
    expect(result.current.isDataLoading).toBe(false);
  },
);
