import { create } from 'zustand';
import { STORAGE_KEYS } from '@/app/config/constants';
import { storage } from '@/app/storage';
import { asRecord } from '@/app/values/values';
import { AppSyncService } from '@/data/sync';
import { inSession } from '@/data/user/sessionLock';
import { useUserStore } from '@/data/user/useUserStore';
import { withTimeout } from '@/app/values/withTimeout';
import { whenIdle } from '@/platform/idle';

/**
 * From the first moment to the first page:
 * - `reading`: whether the learner has agreed to the terms;
 * - `asking`: they haven't, and nothing of theirs is touched before they do;
 * - `restoring`: the session of the last time and its data;
 * - `ready`.
 */
type Phase = 'reading' | 'asking' | 'restoring' | 'ready';

export const useStartUp = create<{ phase: Phase }>()(() => ({ phase: 'reading' }));

/** Begins before anything is drawn: it goes on while the fonts are loaded. */
export async function startUp(): Promise<void> {
  const { accepted } = asRecord(await storage.get(STORAGE_KEYS.PRIVACY_CONSENT));
  useStartUp.setState({ phase: accepted ? 'restoring' : 'asking' });
  if (accepted) await start();
}

export async function agreeToTerms(): Promise<void> {
  if (useStartUp.getState().phase !== 'asking') return;
  useStartUp.setState({ phase: 'restoring' }); // a second tap finds nothing left to agree to
  const consent = { accepted: true, acceptedAt: new Date().toISOString() };
  if (!(await storage.set(STORAGE_KEYS.PRIVACY_CONSENT, consent))) {
    console.warn('隐私同意状态持久化失败，将仅在当前会话中生效');
  }
  await start();
}

async function start(): Promise<void> {
  await resumeSession();
  useStartUp.setState({ phase: 'ready' });
}

/** How long, in ms, a learner waits for the cloud at a start. What takes longer arrives while they learn. */
const PATIENCE = 500;

/** The same for the device's own disk, and for a quiet moment after the first page. */
const LIMIT = 3000;

const synchronise = () => AppSyncService.initialSync().catch((error) => console.warn('启动同步失败:', error));

async function resumeSession(): Promise<void> {
  if (!(await useUserStore.getState().restoreFromCache())) return;
  const wasHereBefore = await withTimeout(LIMIT, AppSyncService.prepareStart()).catch(() => false); // it's done again below
  // Two years of books and progress are read once the first page is drawn: it needs none of them to be of use.
  if (wasHereBefore) whenIdle(() => void synchronise(), LIMIT);
  else await withTimeout(PATIENCE, synchronise()).catch(() => {}); // it goes on by itself
}

let isResuming = false;

/** The app is back in front: a session that couldn't be restored before may be there now. */
export async function resumeInForeground(): Promise<void> {
  if (isResuming || useStartUp.getState().phase !== 'ready') return;
  isResuming = true;
  // Whoever is signing in right now goes first, and needs no second synchronisation.
  await inSession(async () => {});
  if (!useUserStore.getState().isLoggedIn) await resumeSession();
  isResuming = false;
}
