/*
 * Checks the numbering that orders a learner's downloads and uploads, and the form in which
 * mastered words are sent. The version tests use scripted replies or plain lists, while the last
 * one runs the real client against a local server that records what it receives.
 */
import { expect, it, vi } from 'vitest';
import { env } from '@/app/config/env';
import { serve } from '@/testing/server';
import { learnerDataApi } from './learnerDataApi';
import { fetchCopy, findUnconfirmed, nextVersion } from './collections';

it.each([
  ['this clock was set back', [900, 0, 0], [500, 901]],
  ['a copy of this device uploads meanwhile', [900, 950, 0], [500, 901, 951]],
])('a downloaded copy gets a later version number when %s', async (_, versions, times) => {
  // In the first row, 500 is answered with 900, so the download is repeated with 901. The next
  // reply's 0 is lower, which ends it, and the copy gets 901.
  const replies = versions.map((version, index) => ({ data: index, version }));
  const download = vi.fn(async (_asked: { timestamp: number }) => replies.shift()!);
  expect(await fetchCopy(download, 'user', { timestamp: 500 })).toMatchObject({ version: times.at(-1) });
  expect(download.mock.calls.map(([{ timestamp }]) => timestamp)).toEqual(times);
});

it('a download ends if the services always answer with a later version number', async () => {
  // Each reply is 300 above the number asked, so asking again never catches up.
  const download = vi.fn(async ({ timestamp }: { timestamp: number }) => ({ data: [], version: timestamp + 300 }));
  await expect(fetchCopy(download, 'user', { timestamp: 500 })).rejects.toThrow('请稍后重试');
  expect(download).toHaveBeenCalledTimes(3);
});

it.each([
  ['nothing more than is known here', 10, undefined],
  ['what an earlier run of the app had sent', 15, 'at the start'],
  ['an upload that got no reply', 20, 'first'],
  ['what a copy of this device has sent since', 25, 'first'],
])('the cloud says by a version number that it has %s', (_, lastUploadVersion, sent) => {
  // 15 lies between 0 and 20, so the entry at 0 is the newest that the cloud can have.
  const uploads = [
    [0, 'at the start'],
    [20, 'first'],
    [30, 'second'],
  ] as const;
  expect(findUnconfirmed(uploads, [10, 20, 30], lastUploadVersion)).toEqual(sent);
});

it('a version number is larger than the last one, even if the clock was set back', () => {
  // Both numbers exceed the clock's, so the result must come from the last one.
  const ahead = Date.now() + 1e9;
  expect(nextVersion([ahead, ahead + 5])).toBe(ahead + 6);
});

it.each([
  ['once, to services that take it packed', 'gzip', undefined],
  ['also within the request, to others', undefined, [{ id: 'cat' }]],
])('the list of mastered words is sent %s', async (_, acceptEncoding, elements) => {
  const synced: unknown[] = [];
  const address = await serve(({ method, body }) => {
    // Answered before parsing, since an uploaded file needn't be JSON.
    if (method === 'PUT') return [200, ''];
    const asked = JSON.parse(body);
    if (asked.action === 'syncMasteredElements') synced.push(asked.elements);
    return [200, { success: true, data: `${address}/file`, acceptEncoding }];
  });
  vi.spyOn(env, 'USER_DATA_CLOUD_FUNCTION_URL', 'get').mockReturnValue(address);
  await learnerDataApi.syncMasteredElements('user', '13800000001', [{ id: 'cat' }], { timestamp: 1 });
  expect(synced).toEqual([elements]);
});
