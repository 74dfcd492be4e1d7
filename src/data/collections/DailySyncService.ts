/*
 * Holds one status in memory and writes each change of it to storage. Methods that build on the
 * old status first await `ensureSyncStatusReady`, which loads it once, and then save through
 * `saveSyncStatus`. The sync methods are handed their upload and download as functions and stamp
 * the day only after the necessary steps have succeeded.
 */
import { storage } from '@/app/storage';
import type { StoredKey } from '@/app/storage/storedKeys';
import { asRecord } from '@/app/values/values';
import { deviceDay, shanghaiDay } from '@/app/values/days';

// Remembers when this device last synchronised, and whether anything has changed since.

const KEY: StoredKey = '@sync_status';

export type SyncStatus = {
  /** In the device's time zone; "" on a new device. */
  lastSyncDate: string;
  hasPendingChanges: boolean;
  /** When all data were last downloaded, in epoch ms. */
  fullDownloadAt?: number;
  /** When this device noticed that the cloud was restored from a backup. */
  cloudRestoredAt?: number | undefined;
};

type Work = () => Promise<unknown>;

const fresh = (): SyncStatus => ({ lastSyncDate: '', hasPendingChanges: false });

export const isSkipped = (uploadResult: unknown): boolean => Boolean(asRecord(uploadResult).skipped);

class DailySyncServiceClass {
  private status: SyncStatus | null = null;
  private loading: Promise<void> | null = null;

  /**
   * Calls that come during the first read share its promise instead of reading again. `finally`
   * clears it after a failure too, so a later call can retry.
   */
  async ensureSyncStatusReady(): Promise<SyncStatus> {
    if (!this.status) {
      this.loading ??= this.initSyncStatusCache().finally(() => {
        this.loading = null;
      });
      await this.loading;
    }
    return this.getSyncStatus();
  }

  getTodayDate(): string {
    return deviceDay(Date.now());
  }

  /**
   * Does not wait for storage: before the status is loaded, the answer looks like that of a new
   * device.
   */
  getSyncStatus(): SyncStatus {
    return this.status ?? fresh();
  }

  async initSyncStatusCache(): Promise<void> {
    const stored = await storage.get<SyncStatus>(KEY);
    // `??=` because a save may have set the status while storage was being read; that one is newer
    // and must win.
    this.status ??= stored ?? fresh();
  }

  async saveSyncStatus(status: SyncStatus): Promise<void> {
    // Merges, so fields left out keep their value: a daily stamp does not lose `fullDownloadAt`.
    // To clear a field it must be passed as undefined.
    this.status = { ...this.status, ...status };
    await storage.set(KEY, this.status);
  }

  async markFullDownload(): Promise<void> {
    await this.saveSyncStatus({ ...(await this.ensureSyncStatusReady()), fullDownloadAt: Date.now() });
  }

  /** Called when the cloud was restored from a backup, to upload everything again. */
  onCloudRestored: () => void = () => {};

  async markCloudRestored(): Promise<void> {
    // Saved before the callback runs, so whatever that starts already finds the new time.
    await this.saveSyncStatus({ ...(await this.ensureSyncStatusReady()), cloudRestoredAt: Date.now() });
    this.onCloudRestored();
  }

  /**
   * Counts days in Shanghai time, unlike `lastSyncDate`, which follows the device; the two must
   * not be compared.
   */
  getFullDownloadDay(): string {
    const { fullDownloadAt } = this.getSyncStatus();
    return fullDownloadAt ? shanghaiDay(fullDownloadAt) : '';
  }

  async hasSyncedToday(): Promise<boolean> {
    return (await this.ensureSyncStatusReady()).lastSyncDate === this.getTodayDate();
  }

  async markPendingChanges(): Promise<void> {
    const status = await this.ensureSyncStatusReady();
    // Only the first change after a sync is written; later ones find the flag already set.
    if (!status.hasPendingChanges) await this.saveSyncStatus({ ...status, hasPendingChanges: true });
  }

  /**
   * Downloads only on a new device or at a first sign-in; otherwise resolves to false. The upload is never called here:
   * `UserDataSyncService` uploads changes, after the download has been merged.
   */
  async performDailySync(_upload: Work, download: Work, isFirstLogin = false, afterDownload?: Work): Promise<boolean> {
    const { lastSyncDate, hasPendingChanges } = await this.ensureSyncStatusReady();
    // Comes before the date check, so a first sign-in downloads even if this device has already
    // synchronised today.
    if (isFirstLogin) return this.firstDownload(download, afterDownload);
    if (lastSyncDate === this.getTodayDate()) {
      console.log('✅ 今天已同步, 使用本地缓存');
      return false;
    }
    if (lastSyncDate) {
      console.log('⏸️ 跨天自动同步已临时关闭，跳过上传/下载流程');
      // Moves the date but keeps the flag, as no upload took place and the changes are still
      // waiting.
      await this.saveSyncStatus({ lastSyncDate: this.getTodayDate(), hasPendingChanges });
      return false;
    }
    try {
      console.log('📥 首次安装，从云端下载最新数据...');
      await download();
    } catch (error) {
      console.error('❌ 每日同步失败:', error);
      throw error;
    }
    // Reached only after a successful download. After a failure the date stays empty, and the next
    // call tries again.
    await this.stampToday();
    return true;
  }

  private async firstDownload(download: Work, afterDownload?: Work): Promise<true> {
    console.log('🎉 首次登录: 从云端下载最新数据...');
    try {
      await download();
    } catch (error) {
      console.error('❌ 首次登录下载失败:', error);
      throw error;
    }
    try {
      if (afterDownload) console.log('🎉 首次登录: 合并本地历史数据...');
      // A failure here is logged and not thrown: the download has succeeded, so the day is stamped
      // anyway.
      await afterDownload?.();
    } catch (error) {
      console.error('⚠️ 首次登录本地合并失败，保留下载结果:', error);
    }
    await this.stampToday();
    return true;
  }

  private stampToday(): Promise<void> {
    return this.saveSyncStatus({ lastSyncDate: this.getTodayDate(), hasPendingChanges: false });
  }

  /** Clears only the memory: the next call reads the disk again. */
  forget(): void {
    this.status = null;
    this.loading = null;
  }

  async clearSyncStatus(): Promise<void> {
    this.forget();
    await storage.remove(KEY);
  }

  async forceSync(): Promise<void> {
    // The empty date makes the next `performDailySync` download as on a new device.
    await this.saveSyncStatus({ lastSyncDate: '', hasPendingChanges: true });
  }

  async manualUpload<Result>(upload: () => Promise<Result>): Promise<Result> {
    const result = await upload();
    if (!isSkipped(result)) await this.clearPendingChanges();
    return result;
  }

  /**
   * Expects the restore time as it was before the upload. If it was 1000 and is still 1000, the
   * mark is cleared; if it has become 2000, the cloud was restored meanwhile and the mark stays.
   * Without an argument an existing mark is kept.
   */
  async clearPendingChanges(restoredAtBeforeUpload?: number): Promise<void> {
    const { cloudRestoredAt, ...status } = await this.ensureSyncStatusReady();
    const mustUploadAllAgain = cloudRestoredAt !== restoredAtBeforeUpload;
    await this.saveSyncStatus({
      ...status,
      hasPendingChanges: false,
      cloudRestoredAt: mustUploadAllAgain ? cloudRestoredAt : undefined,
    });
  }

  async manualDownload(download: Work): Promise<void> {
    await download();
    await this.stampToday();
  }

  /**
   * The download waits for the upload. If that was skipped, the status stays untouched; if either
   * step fails, the error reaches the caller before the day is stamped.
   */
  async manualFullSync<Result>(upload: () => Promise<Result>, download: Work): Promise<Result> {
    const result = await upload();
    if (isSkipped(result)) return result;
    await download();
    await this.stampToday();
    return result;
  }

  formatLastSyncDate(): string {
    const day = this.getFullDownloadDay();
    if (!day) return '从未同步';
    if (day === shanghaiDay(Date.now())) return '今天';
    // `Number` removes the leading zeros: '2026-01-02' becomes 2026年1月2日.
    const [year, month, date] = day.split('-').map(Number);
    return `${year}年${month}月${date}日`;
  }
}

/**
 * One instance for all importers, since the status in memory is correct only if they share it.
 */
export const DailySyncService = new DailySyncServiceClass();
