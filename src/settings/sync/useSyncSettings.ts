/*
 * Keeps the status and the running action of manual synchronisation. `start` runs an action, reads
 * the status again and then shows the result, or nothing if the result is null. `running` is the
 * pressed label while an action runs and '' otherwise.
 */
import { useState } from 'react';
import { useOneAtATime } from '@/app/screen/useOneAtATime';
import { DailySyncService } from '@/data/collections/DailySyncService';
import { showAlert } from '@/platform/alert';
import type { SyncResult } from './manualSync';

/** Call this hook in the settings dialog, so that a transfer outlives the section that started it. */
export function useSyncSettings() {
  const [syncStatus, setStatus] = useState(() => DailySyncService.getSyncStatus());
  const refreshSyncStatus = () => setStatus(DailySyncService.getSyncStatus());
  const [pressed, setPressed] = useState('');
  const [isRunning, runOneAtATime] = useOneAtATime();
  const start = (label: string, run: () => Promise<SyncResult | null>) =>
    void runOneAtATime(async () => {
      // Set inside the guarded task, so only an action that really starts changes the label.
      setPressed(label);
      const result = await run();
      refreshSyncStatus();
      if (result) void showAlert({ ...result, buttons: [{ label: '确定' }] });
    });
  return { syncStatus, refreshSyncStatus, running: isRunning ? pressed : '', start };
}

export type ManualSync = ReturnType<typeof useSyncSettings>;
