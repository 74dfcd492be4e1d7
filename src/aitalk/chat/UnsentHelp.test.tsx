/*
 * Checks when the helplines appear below an unsent sentence, and what a tap does on a device that
 * can't call. The police button stands for the whole row, and fake timers let the wait pass at
 * once.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { useNotices } from '@/app/components/notify';
import { draw } from '@/testing/render';
import { HELPLINES_AFTER_MS, UnsentHelp } from './UnsentHelp';

/**
 * `vi.mock` is moved above the imports, so the mock must be hoisted too, or it wouldn't exist yet.
 */
const browser = vi.hoisted(() => ({ openInBrowser: vi.fn(async (_address: string) => true) }));
vi.mock('@/platform/browser', () => browser);

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const police = () => screen.queryByRole('button', { name: '拨打 110，报警' });

it('waits while a sentence may still get through, and stays while it is sent again', () => {
  const { rerender } = draw(<UnsentHelp hasFailed={false} />);
  // Stops a second early, so that what shows the button next is the failure, not the timer.
  act(() => void vi.advanceTimersByTime(HELPLINES_AFTER_MS - 1000));
  expect(police()).toBeNull();
  rerender(<UnsentHelp hasFailed />);
  expect(police()).not.toBeNull();
  rerender(<UnsentHelp hasFailed={false} />);
  expect(police()).not.toBeNull();
});

it('is there before a request that hangs has failed', () => {
  draw(<UnsentHelp hasFailed={false} />);
  act(() => void vi.advanceTimersByTime(HELPLINES_AFTER_MS));
  expect(police()).not.toBeNull();
});

it('says so where the device cannot call', async () => {
  browser.openInBrowser.mockResolvedValue(false);
  draw(<UnsentHelp hasFailed />);
  // The async `act` lets the promise of `openInBrowser` settle, so the toast is there before the
  // checks.
  await act(async () => void fireEvent.click(police()!));
  expect(browser.openInBrowser).toHaveBeenCalledWith('tel:110');
  expect(useNotices.getState().notice?.message).toContain('110');
});
