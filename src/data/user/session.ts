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
import type { Received, RefusedEnvelope } from '@/app/values/contract';
import { asRecord, firstNonEmpty, isRecord, type JsonRecord, toText } from '@/app/values/values';
import { useKeptPlace } from '@/data/collections/saving';
import { AppSyncService, forgetLearnerData, hasLocalDataToUpload } from '@/data/sync';
import { TimedOut, withTimeout } from '@/app/values/withTimeout';
import type { StoredKey } from '@/app/storage/storedKeys';
import { getCurrentDeviceId } from '@/data/learner/deviceInfo';
import { replyError } from './accountApi';
import { callGetUserByEventApi, callLogoutApi } from './sessionApi';
import { mapCloudUserToLocalUser, type User } from '@/data/learner/learner';

const SIGN_OUT_REQUEST_TIMEOUT_MS = 5000;

/** An HTML reply comes from a public Wi-Fi's sign-in page, not from the service. */
const isTokenInvalidError = (error: unknown): boolean =>
  [401, 408].includes(statusOf(error)) && !isMarkup(messageOf(error));

/** Without a reply, an error has neither a status nor a body. */
const hasRefused = (error: unknown): boolean =>
  statusOf(error) > 0 || (error as RequestError).responseBody !== undefined;

function isOfDeletedAccount(error: unknown): boolean {
  const { isAccountDeleted }: Received<RefusedEnvelope> = asRecord((error as RequestError).responseBody);
  return isAccountDeleted === true;
}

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

function decodeJwtPayload(token: string): JsonRecord | null {
  try {
    const [, payload = ''] = token.split('.');
    return asRecord(JSON.parse(fromUtf8(fromBase64(payload.replaceAll('-', '+').replaceAll('_', '/')))));
  } catch {
    return null;
  }
}

function learnerNamedIn(token: string): User | null {
  const { phone } = decodeJwtPayload(token) ?? {};
  return phone ? mapCloudUserToLocalUser({ phone }) : null;
}

async function restoreUserFromToken(token: string): Promise<User | SessionEnd | null> {
  try {
    const { data, user } = await callGetUserByEventApi(token);
    const found = knownUser(data || user);
    if (found) return found;
  } catch (error) {
    if (isTokenInvalidError(error)) return isOfDeletedAccount(error) ? 'deleted' : 'refused';
    console.warn('[AuthRestore] getUserByEvent failed, fallback to getUserInfo:', error);
  }
  const { id, userId, uid, sub } = decodeJwtPayload(token) ?? {};
  const named = firstNonEmpty(id, userId, uid, sub);
  if (!named) return null;
  try {
    return knownUser((await callUserDataCloudFunction('getUserInfo', { userId: named })).data);
  } catch (error) {
    console.warn('[AuthRestore] getUserInfo by userId failed:', error);
    return null;
  }
}

/** If the learner's record is on the device, the app's start waits at most this long for the service's newer one. */
export const KNOWN_LEARNER_WAIT_MS = 500;

type FoundLearner = {
  user: User | SessionEnd | null;
  isFresh: boolean;
  /** Set if the service takes longer than `KNOWN_LEARNER_WAIT_MS`. */
  lateReply?: Promise<User | SessionEnd | null>;
};

/** Prefers the service's record to the one on the device. */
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

export async function storeSessionDevice(): Promise<void> {
  const device = await getCurrentDeviceId();
  if (device) await storage.set(SESSION_DEVICE, device);
}

/** Moving to a new phone can copy the session: the new phone must sign in again. */
export async function isCopiedSession(): Promise<boolean> {
  const [device, stored] = await Promise.all([getCurrentDeviceId(), storage.get(SESSION_DEVICE)]);
  const owner = toText(stored);
  if (!owner) await storeSessionDevice();
  return Boolean(owner && device) && owner !== device;
}

const endAtService = (token: string) => withTimeout(SIGN_OUT_REQUEST_TIMEOUT_MS, callLogoutApi(token));

export async function leaveEndedSession(token: string): Promise<void> {
  if (await hasLocalDataToUpload())
    await AppSyncService.uploadBeforeLogout().catch((error) => console.warn('token 失效后退出前同步失败:', error));
  await endAtService(token).catch((error) => console.warn('token 失效后调用退出接口失败:', error));
}

/** Whether the service refuses uploads because it has ended the session. */
async function findSessionEnd(token: string): Promise<SessionEnd | null> {
  if (!token) return 'refused';
  const answer = await withTimeout(SIGN_OUT_REQUEST_TIMEOUT_MS, restoreUserFromToken(token)).catch(() => null);
  return typeof answer === 'string' ? answer : null;
}

/** Resolves to why the service had already ended the session and took no data; to null if it took them. */
export async function uploadAndSignOut(token: string, anyway?: boolean): Promise<SessionEnd | null> {
  try {
    await AppSyncService.uploadBeforeLogout(anyway);
  } catch (error) {
    const end = (error as Error).cause instanceof TimedOut ? null : await findSessionEnd(token);
    // What wasn't uploaded stays on the device, unless it's full: then the learner is asked first.
    const losesData = end === 'refused' && !anyway && useKeptPlace.getState().place === 'nowhere';
    if (!end || losesData) throw error;
    return end;
  }
  try {
    if (token) await endAtService(token);
  } catch (error) {
    // Without a reply, the session still ends on this device: everything is uploaded.
    if (hasRefused(error) && !isTokenInvalidError(error)) throw replyError(statusOf(error), messageOf(error));
  }
  return null;
}

export async function clearLocalAuthState(): Promise<void> {
  await storage.multiRemove([STORAGE_KEYS.TOKEN, STORAGE_KEYS.REFRESH_TOKEN, SESSION_DEVICE]);
  await secureStorage.remove(STORAGE_KEYS.USER_INFO);
}

/** If the app is closed before the data are deleted, the next start deletes them. */
export async function markForClearing(session: string | Promise<string> = readAccessToken()): Promise<void> {
  const token = await session;
  if (token) await storage.set(STORAGE_KEYS.DELETED_ACCOUNT, token); // without one, the data are marked already
}

export async function isMarkedForClearing(token: string): Promise<boolean> {
  const deleted = await storage.get(STORAGE_KEYS.DELETED_ACCOUNT);
  return Boolean(deleted) && (!token || deleted === token); // a later sign-in has another token
}

/** Saves pending changes, then empties all stores in memory for the next learner. */
async function forgetLearner(): Promise<void> {
  await forgetLearnerData();
  forgetLearnSettings();
  await forgetLearnSettingsChanges();
  useSettingsStore.getState().forgetSettings();
}

/** Ends the session on this device. The learner's data stay on the disk, but not in memory. */
export async function endOnDevice(): Promise<void> {
  // Comes before emptying the stores, which could otherwise load the learner's data again.
  await clearLocalAuthState();
  try {
    await forgetLearner();
  } catch (error) {
    console.error('退出登录后清理内存失败:', error); // not thrown: the session has to end on this device anyway
  }
}
