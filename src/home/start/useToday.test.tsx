/*
 * Renders the date in a screen of a real navigator and moves a fake clock past midnight in
 * Shanghai.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { useToday } from './useToday';

afterEach(() => void vi.useRealTimers());

test('a page that is left open overnight shows the new day in the morning', () => {
  // Eight hours later it's 07:30 on 10 May in Shanghai but 23:30 on 9 May in UTC, so a date taken
  // in UTC would fail the last check.
  vi.useFakeTimers({ now: new Date('2026-05-09T23:30:00+08:00') });
  const Stack = createNativeStackNavigator();
  const Page = () => useToday();
  const { container } = render(
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen name="Home" component={Page} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  expect(container.textContent).toContain('2026-05-09');
  act(() => void vi.advanceTimersByTime(8 * 3_600_000));
  expect(container.textContent).toContain('2026-05-10');
});
