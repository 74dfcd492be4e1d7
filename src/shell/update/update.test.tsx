/*
 * Checks how a new release is found and announced, with a test server that gives a prepared answer
 * to each request. The version store outlives a single check, so the steps of the first test build
 * on each other and can't be reordered. The second test covers the notice on its own.
 */
import { act, fireEvent, renderHook, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { env } from '@/app/config/env';
import { draw } from '@/testing/render';
import { page } from '@/platform/page';
import { serve } from '@/testing/server';
import { UpdateNotification } from './UpdateNotification';
import { knowsVersion, useVersionCheck } from './useVersionCheck';

// Uses the Android version, since the browser's would reload the page.
vi.mock('@/platform/page', () => import('@/platform/page.ts'));

it('a new release is announced once, and again when there is yet another', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // The first answer is broken JSON; the versions 1, 1, 1, 2, 2, 3 follow, one for each request.
  const answers = ['{', ...[1, 1, 1, 2, 2, 3].map((version) => `{"version":"${version}"}`)];
  let asked = 0;
  env.STATIC_BASE_URL = await serve(() => [200, answers[asked++]]);
  const { result } = renderHook(useVersionCheck);
  const check = () => act(() => result.current.checkUpdate());

  await check(); // an unreadable version isn't remembered for the comparison
  expect(knowsVersion(), 'expired lessons stay, as behind the sign-in page of a public Wi-Fi').toBe(false);
  vi.spyOn(page, 'isOutdated').mockResolvedValueOnce(undefined);
  await check(); // nor is one that may be newer than the open build
  expect(knowsVersion()).toBe(false);
  // Both calls share one request, so three have been made, not four.
  await act(() => Promise.all([result.current.startChecking(), result.current.checkUpdate()]));
  expect(asked).toBe(3);
  await check();
  expect(result.current).toMatchObject({ currentVersion: '1', hasUpdate: false });
  expect(knowsVersion()).toBe(true);
  await check();
  expect(result.current).toMatchObject({ hasUpdate: true, newVersion: '2' });
  // Here `reload` doesn't load anything, so version 2 becomes the current one. The next answer, 2
  // again, is then no news, but 3 is.
  await act(() => result.current.refreshApp());
  await check();
  expect(result.current.hasUpdate).toBe(false);
  await check();
  expect(result.current).toMatchObject({ hasUpdate: true, newVersion: '3' });
});

it('the notice of a new release loads it', () => {
  const onRefresh = vi.fn();
  draw(<UpdateNotification visible onRefresh={onRefresh} />);
  fireEvent.click(screen.getByRole('button', { name: '立即刷新' }));
  expect(onRefresh).toHaveBeenCalledOnce();
});
