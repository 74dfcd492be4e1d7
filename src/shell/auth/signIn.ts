import { STORAGE_KEYS } from '@/app/config/constants';
import { storage } from '@/app/storage';
import { AppSyncService, forgetDeletedAccount } from '@/data/sync';
import { authApi, type SignIn } from '@/data/user/accountApi';
import { persistUserInfo } from '@/data/learner/learner';
import { claimSession, clearLocalAuthState } from '@/data/user/session';
import { callLogoutApi } from '@/data/user/sessionApi';
import { inSession } from '@/data/user/sessionLock';
import { useUserStore } from '@/data/user/useUserStore';
import type { SignInMode } from './loginRules';

// Signing in has two halves: the service lets the learner in, then the device does.

type Proof = { phone: string; password: string; code: string };

type Attempt = Pick<Proof, 'phone' | 'code'> & { session?: SignIn };

/**
 * The last sign-in that was asked for. Replies to earlier ones let nobody in: the next learner may be here by now. A code
 * is good only once: when the device fails after the service took it, the next try with the same code goes on from here.
 */
let last: Attempt | null = null;

/** Another sign-in was begun since, or another number typed: nobody is told how this one ended. */
export class GivenUp extends Error {}

/** Another number is typed: a late reply to the last sign-in lets nobody in. */
export function giveUpSignIn(): void {
  if (last?.session) void clearLocalAuthState(); // its data may still be coming: a reload would let its learner in
  last = null;
}

function insistOnLast(session: SignIn): void {
  if (session === last?.session) return;
  callLogoutApi(session.token).catch(() => {}); // else it stays in the list of their devices, and nobody has its token
  throw new GivenUp();
}

/** Rejects with the service's refusal. */
export async function authenticate(mode: SignInMode, { phone, password, code }: Proof): Promise<SignIn> {
  const isAgain = mode !== 'password' && last?.phone === phone && last.code === code;
  const attempt: Attempt = { phone, code, session: isAgain ? last?.session : undefined };
  last = attempt;
  try {
    attempt.session ??= await (mode === 'password'
      ? authApi.loginWithPassword(phone, password)
      : authApi.loginWithCode(phone, code));
  } catch (error) {
    throw attempt === last ? error : new GivenUp();
  }
  insistOnLast(attempt.session);
  return attempt.session;
}

const NOT_KEPT = '登录信息无法保存，请重新打开应用，或清理设备的存储空间后重试';

async function keepSession({ token, user }: SignIn): Promise<void> {
  // Before the token: an app that ends in the middle of this starts with nobody signed in.
  await forgetDeletedAccount(user).catch((cause: unknown) => {
    throw new Error(NOT_KEPT, { cause });
  });
  // Left by a deletion that couldn't empty the device, this mark would later delete the work of whoever signs in now.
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
    insistOnLast(session);
    try {
      await keepSession(session);
      // It needs the learner's record, which `keepSession` has written.
      await bringData().finally(() => insistOnLast(session));
    } catch (error) {
      await clearLocalAuthState();
      throw error;
    }
    last = null;
    useUserStore.getState().initUser(session.user);
  });
