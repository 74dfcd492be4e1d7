import { STORAGE_KEYS } from '@/app/config/constants';
import { readAccessToken } from '@/app/requests/accessToken';
import { callUserDataCloudFunction } from '@/app/requests/cloudFunctions';
import { messageOf, type RequestError, statusOf } from '@/app/requests/errorWording';
import { isMarkup } from '@/app/requests/request';
import { forgetLearnSettingsChanges } from '@/app/settings/updateLearnSettings';
import { forgetLearnSettings } from '@/app/settings/useLearnSettings';
import { useSettingsStore } from '@/app/settings/useSettingsStore';
import { secureStorage, storage } from '@/app/storage';
import { fromBase64, fromUtf8 } from '@/app/values/bytes';
import { asRecord, firstText, isRecord, type JsonRecord, toText } from '@/app/values/values';
import { AppSyncService, forgetLearnerData, hasLearnerData } from '@/data/sync';
import { withTimeout } from '@/app/values/withTimeout';
import type { StoredKey } from '@/app/storage/storedKeys';
import { getCurrentDeviceId } from '@/data/learner/deviceInfo';
import { withoutPhone } from '@/data/learner/madeUpId';
import { replyError } from './accountApi';
import { callGetUserByEventApi, callLogoutApi } from './sessionApi';
import { mapCloudUserToLocalUser, type User } from '@/data/learner/learner';

// The steps of restoring a session and of signing out; the user store puts them in order.

/** How long each last request for an ended session may take: the learner looks at the start page meanwhile. */
const SESSION_REQUEST_TIMEOUT_MS = 5000;

/** The service has ended the session. A hotel's sign-in page may come with the same status, but as a page. */
const isRefusal = (error: unknown): boolean => [401, 408].includes(statusOf(error)) && !isMarkup(messageOf(error));

/** The learner has deleted the account on another device: what is left of it here goes too. */
const isOfDeletedAccount = (error: unknown): boolean =>
  asRecord((error as RequestError).responseBody).isAccountDeleted === true;

/** Why the service has ended a session. */
export type SessionEnd = 'refused' | 'deleted';

async function readCachedUser(): Promise<User | null> {
  const text = await secureStorage.get(STORAGE_KEYS.USER_INFO);
  if (!text) return null;
  try {
    const user: unknown = JSON.parse(text);
    return isRecord(user) ? (user as User) : null;
  } catch (error) {
    console.warn('解析本地用户信息失败，将改为拉取远端信息:', error);
    return null;
  }
}

function knownUser(cloudUser: unknown): User | null {
  const user = mapCloudUserToLocalUser(cloudUser);
  return user?.id ? user : null;
}

/** What the token itself says, a JSON web token; null for any other. */
function decodeJwtPayload(token: string): JsonRecord | null {
  try {
    const [, payload = ''] = token.split('.');
    return asRecord(JSON.parse(fromUtf8(fromBase64(payload.replaceAll('-', '+').replaceAll('_', '/')))));
  } catch {
    return null;
  }
}

/** For a start without a network after the device's key store has lost the record: many phones do with a system update. */
function learnerNamedIn(token: string): User | null {
  const { phone } = decodeJwtPayload(token) ?? {};
  return phone ? mapCloudUserToLocalUser({ phone }) : null;
}

/** Whose token this is; null when nobody could say. */
async function restoreUserFromToken(token: string): Promise<User | SessionEnd | null> {
  try {
    const { data, user } = await callGetUserByEventApi(token);
    const found = knownUser(data || user);
    if (found) return found;
  } catch (error) {
    if (isRefusal(error)) return isOfDeletedAccount(error) ? 'deleted' : 'refused';
    console.warn('[AuthRestore] getUserByEvent failed, fallback to getUserInfo:', error);
  }
  const { id, userId, uid, sub } = decodeJwtPayload(token) ?? {};
  const named = firstText(id, userId, uid, sub);
  if (!named) return null;
  try {
    return knownUser((await callUserDataCloudFunction('getUserInfo', { userId: named })).data);
  } catch (error) {
    console.warn('[AuthRestore] getUserInfo by userId failed:', error);
    return null;
  }
}

/** How long a learner whom the device remembers waits at a start for what the service says. */
export const KNOWN_LEARNER_WAIT_MS = 500;

type FoundLearner = {
  user: User | SessionEnd | null;
  isFresh: boolean;
  /** What the service says in the end, when the start didn't wait for it. */
  lateReply?: Promise<User | SessionEnd | null>;
};

/** The learner to start with: as the service knows them, else as the device remembers them. */
export async function findLearner(token: string): Promise<FoundLearner> {
  const cached = await readCachedUser();
  const lookup = restoreUserFromToken(token);
  if (!cached) {
    const user = (await lookup) ?? learnerNamedIn(token);
    return { user, isFresh: user !== null };
  }
  try {
    const found = await withTimeout(KNOWN_LEARNER_WAIT_MS, lookup);
    return { user: found ?? cached, isFresh: found !== null };
  } catch {
    return { user: cached, isFresh: false, lateReply: lookup };
  }
}

const SESSION_DEVICE: StoredKey = '@session_device';

/** Notes that the new session belongs to this device. */
export async function claimSession(): Promise<void> {
  const device = await getCurrentDeviceId();
  if (device) await storage.set(SESSION_DEVICE, device);
}

/**
 * Whoever moves to a new phone copies the old one, its sessions too. The service would take both for one device, and what
 * was learned on the one for removed on the other: so the copy has to sign in for itself.
 */
export async function isCopiedSession(): Promise<boolean> {
  const [device, stored] = await Promise.all([getCurrentDeviceId(), storage.get(SESSION_DEVICE)]);
  const owner = withoutPhone(toText(stored));
  if (!owner || (owner === device && owner !== stored)) await claimSession(); // begun by an earlier version
  return Boolean(owner && device) && owner !== device;
}

async function tryBriefly(warning: string, work: () => Promise<unknown>): Promise<void> {
  try {
    await withTimeout(SESSION_REQUEST_TIMEOUT_MS, work());
  } catch (error) {
    console.warn(warning, error);
  }
}

/** Tries to upload what is left and to sign out, although the service has ended the session. */
export async function leaveRefusedSession(token: string): Promise<void> {
  if (await hasLearnerData())
    await tryBriefly('token 失效后退出前同步失败:', () => AppSyncService.uploadBeforeLogout());
  await tryBriefly('token 失效后调用退出接口失败:', () => callLogoutApi(token));
}

/**
 * Uploads what is new and signs out at the service; rejects when either fails. Gives false when the service had ended
 * the session before: nothing can be uploaded any more, so the learner's data has to wait on the device, unless the
 * account is gone.
 */
export async function signOutAtService(token: string): Promise<boolean> {
  try {
    await AppSyncService.uploadBeforeLogout();
  } catch (error) {
    const answer = token ? await restoreUserFromToken(token) : 'refused';
    if (answer === 'deleted') return true;
    if (answer !== 'refused') throw error;
    return false;
  }
  try {
    if (token) await callLogoutApi(token);
  } catch (error) {
    if (!isRefusal(error)) throw replyError(statusOf(error), messageOf(error));
  }
  return true;
}

/** Removes the token and the record: nobody is signed in at the next start. */
export async function clearLocalAuthState(): Promise<void> {
  await storage.multiRemove([STORAGE_KEYS.TOKEN, STORAGE_KEYS.REFRESH_TOKEN, SESSION_DEVICE]);
  await secureStorage.remove(STORAGE_KEYS.USER_INFO);
}

/**
 * Nothing of the learner's may stay here: the service has deleted the account, or has all of it. If the app ends before the
 * device is emptied, the next start does it.
 */
export async function markForClearing(session: string | Promise<string> = readAccessToken()): Promise<void> {
  const token = await session;
  if (token) await storage.set(STORAGE_KEYS.DELETED_ACCOUNT, token); // without one it has been marked before
}

export async function isMarkedForClearing(token: string): Promise<boolean> {
  const deleted = await storage.get(STORAGE_KEYS.DELETED_ACCOUNT);
  return Boolean(deleted) && (!token || deleted === token); // whoever has signed in since has another token
}

/** Whoever signs in next on this device finds the stores as after a first start. */
export async function forgetLearner(): Promise<void> {
  await forgetLearnerData();
  forgetLearnSettings();
  await forgetLearnSettingsChanges();
  useSettingsStore.getState().forgetSettings();
}
