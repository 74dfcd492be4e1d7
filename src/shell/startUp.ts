import { create } from 'zustand';
import { STORAGE_KEYS } from '@/app/config/constants';
import { TERMS_EDITION } from '@/app/config/terms';
import { storage } from '@/app/storage';
import { asRecord } from '@/app/values/values';
import { AppSyncService } from '@/data/sync';
import { inSession } from '@/data/user/sessionLock';
import { useUserStore } from '@/data/user/useUserStore';
import { withTimeout } from '@/app/values/withTimeout';
import { whenIdle } from '@/platform/idle';
import { removeLeftFiles } from '@/platform/leftFiles';
import { removeLeftRecordings } from '@/speaking/leftRecordings';
import { preloadHome } from './screens';

/**
 * The steps from the app's start to its first page:
 * - `reading`: checks whether the learner has agreed to the present terms;
 * - `asking`: shows the terms, and reads none of the learner's data before they agree;
 * - `restoring`: restores the last session and its data;
 * - `ready`: shows the first page.
 */
type Phase = 'reading' | 'asking' | 'restoring' | 'ready';

export const useStartUp = create<{ phase: Phase; isSlow: boolean }>()(() => ({ phase: 'reading', isSlow: false }));

/** If the start takes longer than this, the start page replaces the device's splash screen. */
const SLOW_START_MS = 3000;

/** Whether the app can render something yet. */
export const useHasFirstPage = (): boolean =>
  useStartUp(({ phase, isSlow }) => isSlow || phase === 'asking' || phase === 'ready');

/** Called before the first render, so that it runs while the fonts are loaded. */
export async function startUp(): Promise<void> {
  setTimeout(() => useStartUp.setState({ isSlow: true }), SLOW_START_MS);
  // The first edition of the terms was stored without its number.
  const { accepted, edition = 1 } = asRecord(await storage.get(STORAGE_KEYS.PRIVACY_CONSENT));
  const hasAgreed = accepted && Number(edition) >= TERMS_EDITION;
  useStartUp.setState({ phase: hasAgreed ? 'restoring' : 'asking' });
  if (hasAgreed) await start();
}

export async function agreeToTerms(): Promise<void> {
  if (useStartUp.getState().phase !== 'asking') return;
  useStartUp.setState({ phase: 'restoring' }); // so that a second tap on 同意 does nothing
  const consent = { accepted: true, edition: TERMS_EDITION, acceptedAt: new Date().toISOString() };
  if (!(await storage.set(STORAGE_KEYS.PRIVACY_CONSENT, consent))) {
    console.warn('隐私同意状态持久化失败，将仅在当前会话中生效');
  }
  await start();
}

async function start(): Promise<void> {
  await resumeSession(withTimeout(HOME_WAIT_MS, preloadHome()).catch(() => {})); // a failed page loads when it opens
  useStartUp.setState({ phase: 'ready' });
  const startedAt = Date.now();
  const removeLeft = () => Promise.all([removeLeftRecordings(), removeLeftFiles(startedAt)]);
  whenIdle(() => removeLeft().catch(() => {}), QUIET_MOMENT_WAIT_MS); // if this fails, the next start tries again
}

/** How long the layout waits for the home page, so that both appear together. */
const HOME_WAIT_MS = 1000;

/** How long the start waits for data that an interrupted first sign-in didn't download. */
const CLOUD_WAIT_MS = 8000;

/** How long the start waits for the device's disk. */
const DISK_WAIT_MS = 3000;

/** Work that waits until the device is idle starts after this time at the latest. */
const QUIET_MOMENT_WAIT_MS = 3000;

const synchronise = () => AppSyncService.initialSync().catch((error) => console.warn('启动同步失败:', error));

async function resumeSession(firstPage?: Promise<void>): Promise<void> {
  if (!(await useUserStore.getState().restoreFromCache())) return;
  // A failure doesn't matter here, since `synchronise` repeats this step.
  const wasHereBefore = await withTimeout(DISK_WAIT_MS, AppSyncService.prepareStart()).catch(() => false);
  await firstPage; // otherwise synchronising would slow the first page down
  // The first page doesn't need books and progress, which take long to read.
  if (wasHereBefore) whenIdle(() => void synchronise(), QUIET_MOMENT_WAIT_MS);
  else await withTimeout(CLOUD_WAIT_MS, synchronise()).catch(() => {}); // it goes on in the background
}

let isResuming = false;

export async function resumeInForeground(): Promise<void> {
  if (isResuming || useStartUp.getState().phase !== 'ready') return;
  isResuming = true;
  // Wait for a running sign-in, or a session would be restored at the same time.
  await inSession(async () => {});
  if (useUserStore.getState().isLoggedIn) void AppSyncService.joinDaily();
  else await resumeSession();
  isResuming = false;
}
