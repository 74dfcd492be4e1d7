/*
 * Turns the account that the cloud sends into a User, keeps it on the device and reads back who is
 * signed in. mapCloudUserToLocalUser() chooses between the several names a field can have, and
 * userOf() derives the ids, the name and the defaults. persistUserInfo() and readStoredLearner()
 * share one entry of the secure storage, from which the reader takes just an id and a phone.
 * Neither of them touches useLearner, which holds a learner in memory.
 */
import { create } from 'zustand';
import { env } from '@/app/config/env';
import { STORAGE_KEYS } from '@/app/config/constants';
import { secureStorage } from '@/app/storage';
import { unnamed } from '@/app/values/phoneNumber';
import { asRecord, firstNonEmpty, isRecord, type JsonRecord, toText } from '@/app/values/values';

// The signed-in learner's account, which the cloud sends and the device stores.

export const IDENTITY_LABELS = {
  k12: '小初高学生',
  college: '大学生 / 考研党',
  abroad: '留学族',
  career: '成人职场',
};

export type Identity = keyof typeof IDENTITY_LABELS;

export type User = JsonRecord & {
  /** "user-<phone>" */
  userId: string | null;
  id: string | null;
  phone: string;
  username: string;
  nickname: string;
  signature?: string;
  avatar: string;
  avatarAuditStatus?: string;
  identity?: Identity | null;
  createdAt: string | number | null;
  /** Such as "admin,streamer"; never empty. */
  roles: string;
};

export const userIdOf = (phone: string): string | null => (phone ? `user-${phone}` : null);

export const signatureText = (signature: unknown): string => toText(signature) || '这个人很懒，还没有个性签名～';

/**
 * A string is trimmed but not split, and a list is joined without its blanks: ['admin', ' ', null,
 * ' streamer'] gives "admin,streamer". Anything else gives "user".
 */
export function normalizeUserRoles(roles: unknown): string {
  const names = Array.isArray(roles) ? roles.map(toText).filter(Boolean).join(',') : roles;
  return (typeof names === 'string' && names.trim()) || 'user';
}

const PASSWORD = 'ferrolin_password';

/** The app only needs to know whether a password is set. */
const withoutPassword = <Kind extends JsonRecord>(record: Kind): Kind =>
  PASSWORD in record ? { ...record, [PASSWORD]: toText(record[PASSWORD]) ? 'set' : '' } : record;

export const normalizeUserPayload = (user: User): User => ({
  ...withoutPassword(user),
  roles: normalizeUserRoles(user.roles),
});

export function userOf(cloud: JsonRecord, phone: string, nickname: string, ...otherIds: unknown[]): User {
  const userId = userIdOf(phone);
  // The cloud's fields are spread first, so that the derived ones below replace them. An account {
  // _id: 'a1', sub: 'b2' } has no phone, so its userId is null and its id falls back to 'a1'.
  return {
    ...withoutPassword(cloud),
    phone,
    userId,
    id: firstNonEmpty(userId, ...otherIds) || null,
    username: firstNonEmpty(cloud.username, nickname) || unnamed(phone),
    nickname,
    avatar: firstNonEmpty(cloud.avatar) || `${env.MEDIA_BASE_URL}/web/user/avatar/user_0.png`,
    createdAt: ((cloud.createdAt || cloud.create_time) as User['createdAt']) || null,
    roles: normalizeUserRoles(cloud.roles),
  };
}

export function mapCloudUserToLocalUser(cloudUser: unknown): User | null {
  if (!isRecord(cloudUser)) return null;
  const { phone, mobile_no, mobile, nickname, nick_name, ferrolin_username, _id, id, userId, uid, sub } = cloudUser;
  const names = firstNonEmpty(nickname, nick_name, ferrolin_username);
  // The three fields after the spread get their defaults here alone; userOf() by itself leaves
  // them as the cloud sent them.
  return {
    ...userOf(cloudUser, firstNonEmpty(phone, mobile_no, mobile), names, _id, id, userId, uid, sub),
    signature: firstNonEmpty(cloudUser.signature, cloudUser.bio),
    avatarAuditStatus: firstNonEmpty(cloudUser.avatarAuditStatus) || 'approved',
    identity: (cloudUser.identity as Identity) || null,
  };
}

const FIELDS_NOT_STORED = new Set(['profileDraft', 'profileAudit', 'profileVersion']);

/** Resolves to false if the disk refuses to write. */
export async function persistUserInfo(record: unknown): Promise<boolean> {
  // Refused before anything is written, so the stored account stays as it was.
  if (!isRecord(record)) return false;
  // Filters a copy; the caller's record keeps these fields.
  const kept = Object.entries(record).filter(([field]) => !FIELDS_NOT_STORED.has(field));
  return secureStorage.set(STORAGE_KEYS.USER_INFO, JSON.stringify(Object.fromEntries(kept)));
}

export type StoredLearner = { userId: string; phone: string };

/** Null while nobody is signed in. */
export async function readStoredLearner(): Promise<StoredLearner | null> {
  // Stands outside the try, so a failed read rejects, while text that can't be parsed counts as
  // nobody signed in.
  const text = await secureStorage.get(STORAGE_KEYS.USER_INFO);
  if (!text) return null;
  try {
    const { userId, id, _id, phone, mobile } = asRecord(JSON.parse(text));
    // A record without a userId still counts by its other ids; one without any of the three gives
    // null.
    const found = firstNonEmpty(userId, id, _id);
    return found ? { userId: found, phone: firstNonEmpty(phone, mobile) } : null;
  } catch (error) {
    console.error('获取用户信息失败:', error);
    return null;
  }
}

/** A read-only copy for stores that can't import the user store. */
export const useLearner = create<{ learner: User | null }>()(() => ({ learner: null }));
