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
 * From the first moment to the first page:
 * - `reading`: whether the learner has agreed to the terms, as they are now;
 * - `asking`: they haven't, and nothing of theirs is touched before they do;
 * - `restoring`: the session of the last time and its data;
 * - `ready`.
 */
type Phase = 'reading' | 'asking' | 'restoring' | 'ready';

export const useStartUp = create<{ phase: Phase; isSlow: boolean }>()(() => ({ phase: 'reading', isSlow: false }));

/** A start that takes longer than this shows a waiting page; until then stands what the device shows by itself. */
const SLOW_START_MS = 3000;

/** Whether there is something to draw. */
export const useHasFirstPage = (): boolean =>
  useStartUp(({ phase, isSlow }) => isSlow || phase === 'asking' || phase === 'ready');

/** Begins before anything is drawn: it goes on while the fonts are loaded. */
export async function startUp(): Promise<void> {
  setTimeout(() => useStartUp.setState({ isSlow: true }), SLOW_START_MS);
  // Whoever agreed before editions were stored has agreed to the first one.
  const { accepted, edition = 1 } = asRecord(await storage.get(STORAGE_KEYS.PRIVACY_CONSENT));
  const hasAgreed = accepted && Number(edition) >= TERMS_EDITION;
  useStartUp.setState({ phase: hasAgreed ? 'restoring' : 'asking' });
  if (hasAgreed) await start();
}

export async function agreeToTerms(): Promise<void> {
  if (useStartUp.getState().phase !== 'asking') return;
  useStartUp.setState({ phase: 'restoring' }); // a second tap finds nothing left to agree to
  const consent = { accepted: true, edition: TERMS_EDITION, acceptedAt: new Date().toISOString() };
  if (!(await storage.set(STORAGE_KEYS.PRIVACY_CONSENT, consent))) {
    console.warn('隐私同意状态持久化失败，将仅在当前会话中生效');
  }
  await start();
}

async function start(): Promise<void> {
  await resumeSession(withTimeout(HOME_WAIT_MS, preloadHome()).catch(() => {})); // opening the page fetches it again
  useStartUp.setState({ phase: 'ready' });
  const startedAt = Date.now();
  const removeLeft = () => Promise.all([removeLeftRecordings(), removeLeftFiles(startedAt)]);
  whenIdle(() => removeLeft().catch(() => {}), QUIET_MOMENT_WAIT_MS); // the next start tries again
}

/** How long the layout waits for Home, to be drawn together with it. */
const HOME_WAIT_MS = 1000;

/**
 * How long a start waits for the cloud when the app was ended in the middle of a first sign-in: until their work is here,
 * learners of years look like new ones. What takes longer arrives while they learn.
 */
const CLOUD_WAIT_MS = 8000;

/** The same for the device's own disk. */
const DISK_WAIT_MS = 3000;

/** How long the first synchronisation waits for a quiet moment after the first page. */
const QUIET_MOMENT_WAIT_MS = 3000;

const synchronise = () => AppSyncService.initialSync().catch((error) => console.warn('启动同步失败:', error));

async function resumeSession(firstPage?: Promise<void>): Promise<void> {
  if (!(await useUserStore.getState().restoreFromCache())) return;
  // After a failure, `synchronise` does the same again.
  const wasHereBefore = await withTimeout(DISK_WAIT_MS, AppSyncService.prepareStart()).catch(() => false);
  await firstPage; // else synchronising would begin in the idle time before this page has come
  // Two years of books and progress are read once the first page is drawn: it needs none of them to be of use.
  if (wasHereBefore) whenIdle(() => void synchronise(), QUIET_MOMENT_WAIT_MS);
  else await withTimeout(CLOUD_WAIT_MS, synchronise()).catch(() => {}); // it goes on in the background
}

let isResuming = false;

/** The app is back in front: a session that couldn't be restored before may be there now. */
export async function resumeInForeground(): Promise<void> {
  if (isResuming || useStartUp.getState().phase !== 'ready') return;
  isResuming = true;
  // Waits for a sign-in that is under way: it synchronises by itself.
  await inSession(async () => {});
  if (useUserStore.getState().isLoggedIn) void AppSyncService.joinDaily();
  else await resumeSession();
  isResuming = false;
}
