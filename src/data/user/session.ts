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

/** Timeout for the last requests of an ended session: the learner has to wait for them. */
const SESSION_REQUEST_TIMEOUT_MS = 5000;

/** Whether the service has ended the session. HTML with the same status is a Wi-Fi's sign-in page, as in hotels. */
const isRefusal = (error: unknown): boolean => [401, 408].includes(statusOf(error)) && !isMarkup(messageOf(error));

/** Whether the account was deleted on another device: then its data are removed from this one too. */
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

/** The content of a JSON web token; null for any other token. */
function decodeJwtPayload(token: string): JsonRecord | null {
  try {
    const [, payload = ''] = token.split('.');
    return asRecord(JSON.parse(fromUtf8(fromBase64(payload.replaceAll('-', '+').replaceAll('_', '/')))));
  } catch {
    return null;
  }
}

/**
 * Reads the learner from the token, for a start without a network when their stored record is lost: on many phones
 * system updates clear the key store.
 */
function learnerNamedIn(token: string): User | null {
  const { phone } = decodeJwtPayload(token) ?? {};
  return phone ? mapCloudUserToLocalUser({ phone }) : null;
}

/** Asks the services whose session this is; null when none could tell. */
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

/** How long a start waits for the service when the device already has the learner's record. */
export const KNOWN_LEARNER_WAIT_MS = 500;

type FoundLearner = {
  user: User | SessionEnd | null;
  isFresh: boolean;
  /** The service's reply, if it took longer than the start could wait. */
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

/** Notes that the session was started on this device. */
export async function claimSession(): Promise<void> {
  const device = await getCurrentDeviceId();
  if (device) await storage.set(SESSION_DEVICE, device);
}

/**
 * Whether the session was copied from another device, as when somebody moves to a new phone. The new phone has to sign
 * in again, as the service would take both phones for one.
 */
export async function isCopiedSession(): Promise<boolean> {
  const [device, stored] = await Promise.all([getCurrentDeviceId(), storage.get(SESSION_DEVICE)]);
  const owner = withoutPhone(toText(stored));
  if (!owner || (owner === device && owner !== stored)) await claimSession(); // stored by an earlier version
  return Boolean(owner && device) && owner !== device;
}

async function tryBriefly(warning: string, work: () => Promise<unknown>): Promise<void> {
  try {
    await withTimeout(SESSION_REQUEST_TIMEOUT_MS, work());
  } catch (error) {
    console.warn(warning, error);
  }
}

/** After the service has ended the session: still tries to upload what is left and to sign out. */
export async function leaveRefusedSession(token: string): Promise<void> {
  if (await hasLearnerData())
    await tryBriefly('token 失效后退出前同步失败:', () => AppSyncService.uploadBeforeLogout());
  await tryBriefly('token 失效后调用退出接口失败:', () => callLogoutApi(token));
}

/**
 * Uploads everything and signs out at the service; rejects if one of them fails. Resolves to false if the service had
 * already ended the session: then the data weren't uploaded and have to stay on the device.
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

/** Removes the token and the learner's record, so that nobody is signed in at the next start. */
export async function clearLocalAuthState(): Promise<void> {
  await storage.multiRemove([STORAGE_KEYS.TOKEN, STORAGE_KEYS.REFRESH_TOKEN, SESSION_DEVICE]);
  await secureStorage.remove(STORAGE_KEYS.USER_INFO);
}

/**
 * Marks the learner's data on this device for deletion, after a sign-out or when the account was deleted. If the app is
 * closed too early, the next start deletes them.
 */
export async function markForClearing(session: string | Promise<string> = readAccessToken()): Promise<void> {
  const token = await session;
  if (token) await storage.set(STORAGE_KEYS.DELETED_ACCOUNT, token); // without one, the data are marked already
}

export async function isMarkedForClearing(token: string): Promise<boolean> {
  const deleted = await storage.get(STORAGE_KEYS.DELETED_ACCOUNT);
  return Boolean(deleted) && (!token || deleted === token); // a later sign-in has another token
}

/** Saves pending changes, then empties all stores in memory for the next learner. */
export async function forgetLearner(): Promise<void> {
  await forgetLearnerData();
  forgetLearnSettings();
  await forgetLearnSettingsChanges();
  useSettingsStore.getState().forgetSettings();
}
