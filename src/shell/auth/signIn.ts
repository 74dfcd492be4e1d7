import { STORAGE_KEYS } from '@/app/config/constants';
import { requestsUnderWay } from '@/app/requests/request';
import { storage } from '@/app/storage';
import { AppSyncService, forgetDeletedAccount } from '@/data/sync';
import { authApi, type SignIn } from '@/data/user/accountApi';
import { persistUserInfo } from '@/data/learner/learner';
import { clearLocalAuthState, endOnDevice, storeSessionDevice } from '@/data/user/session';
import { callLogoutApi } from '@/data/user/sessionApi';
import { inSession } from '@/data/user/sessionLock';
import { useUserStore } from '@/data/user/useUserStore';
import { stopCountdown } from './codeCountdown';
import type { SignInMode } from './loginRules';

// `authenticate` gets a session from the service; `startSession` saves it and downloads the learner's data.

type Proof = { phone: string; password: string; code: string };

type Attempt = Pick<Proof, 'phone' | 'code'> & { session?: SignIn };

/** Keeps the `session` for a retry, since an SMS code works only once. */
let lastAttempt: Attempt | null = null;

/** Thrown if a newer sign-in or another phone number has cancelled the sign-in. */
export class GivenUp extends Error {}

/** Called when the phone number changes: a late reply must not sign in the former account. */
export function giveUpSignIn(): void {
  if (lastAttempt?.session) {
    void clearLocalAuthState(); // a reload would sign the former learner in
    for (const request of requestsUnderWay()) request.abort(); // the next learner would wait for its reply
    stopCountdown();
  }
  lastAttempt = null;
}

const isReplaced = (session: SignIn): boolean => session !== lastAttempt?.session;

function throwIfReplaced(session: SignIn): void {
  if (!isReplaced(session)) return;
  callLogoutApi(session.token).catch(() => {}); // otherwise the unused session stays in the learner's list of devices
  throw new GivenUp();
}

export async function authenticate(mode: SignInMode, { phone, password, code }: Proof): Promise<SignIn> {
  const isAgain = mode !== 'password' && lastAttempt?.phone === phone && lastAttempt.code === code;
  const attempt: Attempt = { phone, code, session: isAgain ? lastAttempt?.session : undefined };
  lastAttempt = attempt;
  try {
    attempt.session ??= await (mode === 'password'
      ? authApi.loginWithPassword(phone, password)
      : authApi.loginWithCode(phone, code));
  } catch (error) {
    throw attempt === lastAttempt ? error : new GivenUp();
  }
  throwIfReplaced(attempt.session);
  return attempt.session;
}

const NOT_KEPT = '登录信息无法保存，请重新打开应用，或清理设备的存储空间后重试';

async function keepSession({ token, user }: SignIn): Promise<void> {
  // If an earlier account with this phone number was deleted, its data must be gone before the learner is signed in.
  await forgetDeletedAccount(user).catch((cause: unknown) => {
    throw new Error(NOT_KEPT, { cause });
  });
  // Without this, the app could later delete the new learner's data as if they were the deleted account's.
  await storage.remove(STORAGE_KEYS.DELETED_ACCOUNT);
  if (!(await storage.set(STORAGE_KEYS.TOKEN, token))) throw new Error(NOT_KEPT);
  if (!(await persistUserInfo(user))) throw new Error('用户信息本地保存失败，请重试登录');
  await storeSessionDevice();
}

/** Stops when the learner has given up, also while the session was being saved. */
async function bringData(session: SignIn): Promise<void> {
  if (isReplaced(session)) return;
  try {
    await AppSyncService.initialSync(true);
  } catch (error) {
    if (isReplaced(session)) return;
    console.warn('首次登录同步失败，重试一次:', error);
    await AppSyncService.initialSync(true);
  }
}

/** After a failure, nothing of the session stays on the device. */
export const startSession = (session: SignIn): Promise<void> =>
  inSession(async () => {
    throwIfReplaced(session);
    try {
      await keepSession(session);
      // The download needs the learner's id, which `keepSession` has saved.
      await bringData(session).finally(() => throwIfReplaced(session));
    } catch (error) {
      await endOnDevice();
      throw error;
    }
    lastAttempt = null;
    useUserStore.getState().initUser(session.user);
  });
