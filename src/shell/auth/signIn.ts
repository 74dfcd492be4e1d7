import { STORAGE_KEYS } from '@/app/config/constants';
import { storage } from '@/app/storage';
import { AppSyncService, forgetDeletedAccount } from '@/data/sync';
import { authApi, type SignIn } from '@/data/user/accountApi';
import { persistUserInfo } from '@/data/learner/learner';
import { claimSession, clearLocalAuthState } from '@/data/user/session';
import { inSession } from '@/data/user/sessionLock';
import { useUserStore } from '@/data/user/useUserStore';
import type { SignInMode } from './loginRules';

// Signing in has two halves: the service lets the learner in, then the device does.

type Proof = { phone: string; password: string; code: string };

/**
 * The last code that the service took. It is good only once: when the device fails after that, the next try with the
 * same code goes on from here.
 */
let taken: { phone: string; code: string; session: SignIn } | null = null;

/** Rejects with the service's refusal. */
export async function authenticate(mode: SignInMode, { phone, password, code }: Proof): Promise<SignIn> {
  if (mode === 'password') return authApi.loginWithPassword(phone, password);
  if (taken?.phone !== phone || taken.code !== code) {
    taken = { phone, code, session: await authApi.loginWithCode(phone, code) };
  }
  return taken.session;
}

const NOT_KEPT = '登录信息无法保存，请清理设备的存储空间后重试';

async function keepSession({ token, user }: SignIn): Promise<void> {
  // Before the token: an app that ends in the middle of this starts with nobody signed in.
  await forgetDeletedAccount(user).catch((cause: unknown) => {
    throw new Error(NOT_KEPT, { cause });
  });
  // Where the device could not be emptied then, that must not befall whoever signs in now.
  await storage.remove(STORAGE_KEYS.DELETED_ACCOUNT);
  if (!(await storage.set(STORAGE_KEYS.TOKEN, token))) throw new Error(NOT_KEPT);
  if (!(await persistUserInfo(user))) throw new Error('用户信息本地保存失败，请重试登录');
  await claimSession();
}

async function bringData(): Promise<void> {
  try {
    await AppSyncService.initialSync(true);
  } catch (error) {
    console.warn('首次登录同步失败，重试一次:', error);
    await AppSyncService.initialSync(true);
  }
}

/** The learner is in once this ends. When it rejects, nothing of the session is left on the device. */
export const startSession = (session: SignIn): Promise<void> =>
  inSession(async () => {
    try {
      await keepSession(session);
      await bringData(); // for the learner whose record has just been kept
    } catch (error) {
      await clearLocalAuthState();
      throw error;
    }
    taken = null;
    useUserStore.getState().initUser(session.user);
  });
