/*
 * Checks that `fetchAnew` resolves even if reading the downloaded script is aborted: `fetch`
 * succeeds here but `text()` rejects, and that error must not keep the caller from its retry.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { page } from './page.web';

afterEach(() => void vi.unstubAllGlobals());

it('code that is still too slow for a fresh copy gets its other try all the same', async () => {
  const text = () => Promise.reject(new DOMException('The user aborted a request.', 'AbortError'));
  const fetch = vi.fn<() => Promise<object>>().mockResolvedValue({ text });
  vi.stubGlobal('fetch', fetch);
  const address = 'https://lexivo.cn/_expo/static/js/web/Lesson-1.js';
  await page.fetchAnew(new Error(`Chunk ${address} did not finish registering its modules.`));
  expect(fetch).toHaveBeenCalledWith(address, expect.objectContaining({ cache: 'reload' }));
});
