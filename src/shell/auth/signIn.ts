import { STORAGE_KEYS } from '@/app/config/constants';
import { storage } from '@/app/storage';
import { AppSyncService, forgetDeletedAccount } from '@/data/sync';
import { authApi, type SignIn } from '@/data/user/accountApi';
import { persistUserInfo } from '@/data/learner/learner';
import { clearLocalAuthState, storeSessionDevice } from '@/data/user/session';
import { callLogoutApi } from '@/data/user/sessionApi';
import { inSession } from '@/data/user/sessionLock';
import { useUserStore } from '@/data/user/useUserStore';
import type { SignInMode } from './loginRules';

// Signing in has two steps: `authenticate` gets a session from the service, `startSession` saves it and downloads the
// learner's data.

type Proof = { phone: string; password: string; code: string };

type Attempt = Pick<Proof, 'phone' | 'code'> & { session?: SignIn };

/**
 * The last attempt to sign in: replies to earlier attempts are ignored. Its `session` is kept for a retry, since an SMS
 * code works only once.
 */
let last: Attempt | null = null;

/** Thrown in a sign-in that was replaced by a newer one, or whose phone number was changed: no error is shown. */
export class GivenUp extends Error {}

/**
 * Ends a running sign-in when the learner changes the phone number, so that a late reply doesn't sign in the account
 * with the former number.
 */
export function giveUpSignIn(): void {
  if (last?.session) void clearLocalAuthState(); // a reload would sign the former learner in
  last = null;
}

function insistOnLast(session: SignIn): void {
  if (session === last?.session) return;
  callLogoutApi(session.token).catch(() => {}); // otherwise the unused session stays in the learner's list of devices
  throw new GivenUp();
}

/** Gets a session from the service, or throws the service's refusal. */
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
  // Remove a deleted account's data before saving the token. Otherwise, if the app closes between the two steps, the
  // learner is signed in with the deleted account's data.
  await forgetDeletedAccount(user).catch((cause: unknown) => {
    throw new Error(NOT_KEPT, { cause });
  });
  // Remove the mark for deleting an earlier account's data, or the app would delete the new learner's work.
  await storage.remove(STORAGE_KEYS.DELETED_ACCOUNT);
  if (!(await storage.set(STORAGE_KEYS.TOKEN, token))) throw new Error(NOT_KEPT);
  if (!(await persistUserInfo(user))) throw new Error('用户信息本地保存失败，请重试登录');
  await storeSessionDevice();
}

async function bringData(): Promise<void> {
  try {
    await AppSyncService.initialSync(true);
  } catch (error) {
    console.warn('首次登录同步失败，重试一次:', error);
    await AppSyncService.initialSync(true);
  }
}

/** Saves the session and downloads the learner's data. If this fails, nothing of the session stays on the device. */
export const startSession = (session: SignIn): Promise<void> =>
  inSession(async () => {
    insistOnLast(session);
    try {
      await keepSession(session);
      // Download the learner's data only now: the download needs the learner's id, which `keepSession` has saved.
      await bringData().finally(() => insistOnLast(session));
    } catch (error) {
      await clearLocalAuthState();
      throw error;
    }
    last = null;
    useUserStore.getState().initUser(session.user);
  });
