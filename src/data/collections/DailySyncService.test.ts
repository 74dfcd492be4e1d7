/*
 * Checks when the daily sync downloads and what status it leaves in storage. Each test sets the
 * stored status through `startWith`, runs the service and compares what was stored or what the
 * service reports. Steps that must not run are given as `fails`, so calling and awaiting one would
 * break the test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { storage } from '@/app/storage';
import { DailySyncService, type SyncStatus } from './DailySyncService';

const KEY = '@sync_status';
const today = DailySyncService.getTodayDate();
const status = (lastSyncDate: string, hasPendingChanges: boolean): SyncStatus => ({ lastSyncDate, hasPendingChanges });

/**
 * Forgets the memory after writing, because the service is one shared object and would otherwise
 * go on with the status of the test before.
 */
const startWith = async (stored: SyncStatus | null) => {
  await (stored ? storage.set(KEY, stored) : storage.remove(KEY));
  DailySyncService.forget();
  await DailySyncService.ensureSyncStatusReady();
};

beforeEach(() => {
  for (const method of ['log', 'error'] as const) vi.spyOn(console, method).mockImplementation(() => {});
});

const fails = () => Promise.reject(new Error('offline'));

// The columns are the stored status, whether this is a first sign-in, whether a download is
// expected, and the status afterwards. In the last row the pending change must survive, as nothing
// was uploaded.
test.each([
  ['downloads after the first sign-in', status('2026-01-01', true), true, true, status(today, false)],
  ['downloads when there was never a day', null, false, true, status(today, false)],
  ['leaves a synchronised day alone', status(today, true), false, false, status(today, true)],
  ['only moves the date on the next day', status('2026-01-01', true), false, false, status(today, true)],
])('%s', async (_promise, before, isFirst, downloads, after) => {
  await startWith(before);
  const download = vi.fn(async () => {});
  expect(await DailySyncService.performDailySync(fails, download, isFirst)).toBe(downloads);
  expect(download).toHaveBeenCalledTimes(downloads ? 1 : 0);
  expect(await storage.get(KEY)).toEqual(after);
});

test('a failed download leaves the day open, a failed step after it does not', async () => {
  await startWith(status('2026-01-01', true));
  await expect(DailySyncService.performDailySync(fails, fails, true)).rejects.toThrow('offline');
  // The failure must leave the old status as it was, so that the second attempt starts from the
  // same point.
  expect(await storage.get(KEY)).toEqual(status('2026-01-01', true));
  expect(await DailySyncService.performDailySync(fails, async () => {}, true, fails)).toBe(true);
  expect(await storage.get(KEY)).toEqual(status(today, false));
});

test('a change that comes before anything was read keeps the date', async () => {
  await startWith(status('2026-01-01', false));
  DailySyncService.forget();
  // Both calls find the memory empty and must wait for the same read. Starting from a new status
  // instead would overwrite the stored date with an empty one.
  await Promise.all([DailySyncService.markPendingChanges(), DailySyncService.markPendingChanges()]);
  expect(await storage.get(KEY)).toEqual(status('2026-01-01', true));
});

test('the day of the last full download stays known after a daily sync', async () => {
  await startWith({ ...status('2026-01-01', true), fullDownloadAt: Date.parse('2026-01-01T23:00:00Z') });
  // Neither step runs here, because an old date is only moved to today; the saved status does not
  // mention `fullDownloadAt`, which must be kept all the same.
  await DailySyncService.performDailySync(fails, fails);
  expect(DailySyncService.formatLastSyncDate()).toBe('2026年1月2日'); // 23:00 UTC is the next morning in China
  await DailySyncService.markFullDownload();
  expect(DailySyncService.formatLastSyncDate()).toBe('今天');
  await DailySyncService.clearSyncStatus();
  expect(DailySyncService.formatLastSyncDate()).toBe('从未同步');
});

test('an upload that was skipped changes nothing and downloads nothing', async () => {
  await startWith(status('', true));
  const skipped = { skipped: true };
  expect(await DailySyncService.manualUpload(async () => skipped)).toBe(skipped);
  // `fails` as the download shows that a skipped upload ends the sync before it.
  expect(await DailySyncService.manualFullSync(async () => skipped, fails)).toBe(skipped);
  expect(DailySyncService.getSyncStatus()).toEqual(status('', true));
  // An upload that resolves to nothing counts as done, not as skipped.
  await DailySyncService.manualFullSync(
    async () => {},
    async () => {},
  );
  expect(DailySyncService.getSyncStatus()).toEqual(status(today, false));
});
