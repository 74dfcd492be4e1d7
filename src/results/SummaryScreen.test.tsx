/*
 * Renders the result screen under a faked clock and checks that Enter is ignored just after it
 * appears but works a little later.
 */
import { NavigationContext } from '@react-navigation/native';
import { fireEvent } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import type { RouteProps } from '@/app/navigation';
import { draw } from '@/testing/render';
import { SummaryScreenView } from './SummaryScreen';

it('an Enter that was meant for the last question leaves the result in sight', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {}); // nothing can be heard here
  // The screen appears at 10,000 on this clock; the presses below come 300 and 600 milliseconds
  // after that.
  const passed = vi.spyOn(performance, 'now').mockReturnValue(10_000);
  const leave = vi.fn();
  const navigation = { reset: leave, isFocused: () => true, addListener: () => () => {} };
  const props = { navigation, route: { key: 'result', name: 'Result', params: {} } } as unknown as RouteProps<'Result'>;
  draw(
    <NavigationContext value={props.navigation as never}>
      <SummaryScreenView {...props} />
    </NavigationContext>,
  );
  passed.mockReturnValue(10_300);
  fireEvent.keyDown(document.body, { key: 'Enter' });
  // Leaving is asynchronous, so a wrongly accepted press gets real time to show up before the
  // check.
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(leave).not.toHaveBeenCalled();
  passed.mockReturnValue(10_600);
  fireEvent.keyDown(document.body, { key: 'Enter' });
  await vi.waitFor(() => expect(leave).toHaveBeenCalledOnce());
  passed.mockRestore();
});
