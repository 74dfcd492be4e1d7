/*
 * Posts SMS code, sign-in and password requests as envelopes, and sends profile requests through
 * the cloud function helpers. An envelope is stamped, posted, parsed and normalized in one place,
 * where a failure becomes an error built with the caller's fallback. From there the path splits:
 * code sending and password changes insist on a successful reply, while the two sign-ins read even
 * a refused one, to choose the sentence that the learner sees. A sign-in results in a token and a
 * user for the caller, who has to store them.
 */
import { callAuthCloudFunction, callUserDataCloudFunction } from '@/app/requests/cloudFunctions';
import {
  type Envelope,
  type EnvelopeReply,
  envelopeTo,
  normalizeEncryptedResponse,
  parseMaybeEncryptedJsonResponse,
  postEnvelope,
} from '@/app/requests/envelope';
import { createUserFriendlyError, messageOf, type RequestError, requestError } from '@/app/requests/errorWording';
import { isMarkup, parseJson, saidBy } from '@/app/requests/request';
import type { Received, SignedIn } from '@/app/values/contract';
import { asRecord, firstNonEmpty, isRecord, normalizePhoneNumber, toText } from '@/app/values/values';
import { lookAtCollection } from '@/data/collections/collections';
import { getCurrentDeviceId, getLoginDeviceInfo } from '@/data/learner/deviceInfo';
import { type Identity, type User, userOf } from '@/data/learner/learner';

// Requests to the account service: codes by SMS, signing in, passwords and profiles.

/** Returns an error with the service's message, without the JSON or HTML around it. */
export function replyError(status: number, text: string): RequestError {
  // HTML with a status below 500 comes from a public Wi-Fi's sign-in page.
  if (isMarkup(text) && status < 500) return new Error('network error');
  // An empty body stays empty, while a body in which no message is found becomes 'request failed'.
  // For example, status 503 without a body gives an empty text with `status` and `code` 503.
  const said = text && (messageOf(parseMaybeEncryptedJsonResponse(saidBy(text))) || 'request failed');
  return requestError(said, { status, code: status });
}

/**
 * A reply with `success: false` is returned, not thrown, so each caller has to check it.
 */
async function postEncryptedJsonString({ address, payload }: Envelope, fallback: string): Promise<EnvelopeReply> {
  try {
    // The time is spread in last, so it replaces a `timestamp` in the payload and is that of
    // sending.
    const { ok, status, text } = await postEnvelope({ address, payload: { ...payload, timestamp: Date.now() } });
    // Markup counts as a failure even with status 200: it then becomes 'network error', which
    // carries no status.
    if (!ok || isMarkup(text)) throw replyError(status, text);
    const reply = parseJson(text);
    if (!isRecord(reply)) throw new Error('the reply is not JSON');
    return normalizeEncryptedResponse(reply);
  } catch (error) {
    // This also catches the errors thrown in the block above, so they get the same treatment as a
    // failed connection.
    throw createUserFriendlyError(error, fallback);
  }
}

/**
 * For requests whose refusal needs no wording of its own. The error for a refusal is thrown
 * outside the try block above, so the service's message reaches the caller unchanged.
 */
async function postAndInsist(envelope: Envelope, fallback: string): Promise<EnvelopeReply> {
  const reply = await postEncryptedJsonString(envelope, fallback);
  if (!reply.success) throw new Error(reply.message || fallback);
  return reply;
}

/**
 * The order matters, since `signedIn` takes the first pattern that matches. An entry without a
 * `sentence` shows the service's own message.
 */
type Refusals = readonly { says: RegExp; sentence?: string }[];

/** After too many tries, the learner reads the service's own message, since it says how long to wait. */
const TOO_MANY_TRIES = { says: /次数/ };

/**
 * A message with both 错误 and 次数 stops at the first entry and keeps its text. The last pattern
 * matches any text, even an empty one, so that no refusal is left without words.
 */
const CODE_REFUSALS: Refusals = [
  TOO_MANY_TRIES,
  { says: /过期/, sentence: '验证码已过期，请重新发送' },
  { says: /错误|不正确/, sentence: '验证码错误，请检查后重试' },
  { says: /(?:)/, sentence: '登录失败，请检查验证码是否正确' },
];

/**
 * The entry for an account without a password has to precede the one for 密码, which also matches
 * its message and would call the password wrong.
 */
const PASSWORD_REFUSALS: Refusals = [
  TOO_MANY_TRIES,
  { says: /用户没有设置密码/ },
  { says: /密码/, sentence: '密码错误，请检查后重试' },
  { says: /账号|用户/ },
  { says: /(?:)/, sentence: '登录失败，请检查手机号和密码' },
];

export type SignIn = { token: string; user: User };

/** Some fields are missing: the next start downloads the complete record. */
function userFromSignIn(cloudUser: unknown, signInPhone: string): User {
  const cloud = asRecord(cloudUser);
  // The number used for signing in comes last, for a record that has no phone.
  const phone = firstNonEmpty(cloud.phone, cloud.mobile_no, signInPhone);
  return userOf(cloud, phone, firstNonEmpty(cloud.nickname, cloud.ferrolin_username), cloud._id);
}

/**
 * Copes with several shapes of a reply: `data` can be the token itself or hold the token and the
 * user, and both can also stand beside it. For example, `{ data: 'abc', user }` gives the token
 * 'abc' and that user.
 */
function findSignIn({ data, user, token }: EnvelopeReply) {
  const inside: Received<SignedIn['data']> = asRecord(data);
  return {
    token: typeof data === 'string' ? data : firstNonEmpty(inside.token, asRecord(user).token, token),
    user: inside.user || user,
  };
}

function signedIn(reply: EnvelopeReply, phone: string, refusals: Refusals): SignIn {
  if (!reply.success) {
    const message = toText(reply.message);
    // '验证码已过期' passes the entry for 次数, matches 过期 and becomes the sentence about a new code. The
    // message itself is used if the matching entry has no sentence.
    throw new Error(refusals.find(({ says }) => says.test(message))?.sentence ?? message);
  }
  const { token, user } = findSignIn(reply);
  // A reply can report success and still lack one of the two, but a `SignIn` has to have both.
  if (!token || !user) throw new Error('登录信息加载失败，请重试');
  return { token, user: userFromSignIn(user, phone) };
}

/**
 * For requests that fail on the way. Refusals get their words from the tables above.
 */
const SIGN_IN_FAILED = '登录失败，请稍后重试';
const PASSWORD_CHANGE_FAILED = '修改密码失败，请稍后重试';

type NewPassword = { code: string; password: string; confirmPassword: string };

/**
 * Passwords don't go through `toText`, which trims: spaces are sent as typed. A missing password
 * becomes an empty string, not the text 'undefined'.
 */
const newPassword = ({ code, password, confirmPassword }: NewPassword) => ({
  code: toText(code),
  password: String(password ?? ''),
  confirmPassword: String(confirmPassword ?? ''),
});

export const authApi = {
  async sendVerifyCode(phone: string): Promise<EnvelopeReply> {
    const digits = normalizePhoneNumber(phone);
    // Wrong codes count by device, so that nobody else can use up this device's tries.
    const { deviceId } = await getLoginDeviceInfo();
    const payload = { mobile_no: digits, phone: digits, phoneNumber: digits, deviceId };
    return postAndInsist(envelopeTo('smsCodeApiUrl', payload), '验证码发送失败，请稍后重试');
  },

  async loginWithCode(phone: string, code: string): Promise<SignIn> {
    const phoneNumber = normalizePhoneNumber(phone);
    const invitation = { anchorId: '', anchorCode: '', inviteCode: '' }; // the app has no field for an invite code
    const payload = { phoneNumber, code: toText(code), ...invitation, ...(await getLoginDeviceInfo()) };
    // Not `postAndInsist`, which would throw the service's message before `signedIn` could look it
    // up in the table.
    const reply = await postEncryptedJsonString(envelopeTo('loginWithCodeApiUrl', payload), SIGN_IN_FAILED);
    return signedIn(reply, phoneNumber, CODE_REFUSALS);
  },

  async loginWithPassword(phone: string, password: string): Promise<SignIn> {
    const username = normalizePhoneNumber(phone);
    const payload = { username, password: String(password ?? ''), ...(await getLoginDeviceInfo()) };
    const reply = await postEncryptedJsonString(envelopeTo('loginWithPasswordApiUrl', payload), SIGN_IN_FAILED);
    const { success, code } = reply;
    // Logs whether there is a token, never the token itself. It comes before `signedIn`, which
    // throws on a refusal.
    console.log('[AuthLogin] loginWithPassword response:', { success, code, hasToken: !!findSignIn(reply).token });
    return signedIn(reply, username, PASSWORD_REFUSALS);
  },

  setPassword({ token, username, ...change }: NewPassword & { token: string; username: string }) {
    const payload = { token: toText(token), username: normalizePhoneNumber(username), ...newPassword(change) };
    return postAndInsist(envelopeTo('setPasswordApiUrl', payload), PASSWORD_CHANGE_FAILED);
  },

  // Needs no token, unlike `setPassword`: the request carries the phone number, the code and the
  // device's id instead.
  async forgotPassword({ phoneNumber, ...change }: NewPassword & { phoneNumber: string }) {
    const deviceId = await getCurrentDeviceId();
    const payload = { phoneNumber: normalizePhoneNumber(phoneNumber), deviceId, ...newPassword(change) };
    return postAndInsist(envelopeTo('forgotPasswordApiUrl', payload), PASSWORD_CHANGE_FAILED);
  },

  async updateUserInfo(phone: string, nickname: string): Promise<unknown> {
    const reply = await callAuthCloudFunction('updateUser', { phone, nickname });
    if (!reply.success) throw new Error(reply.message || '更新用户信息失败，请重试');
    return reply.user;
  },

  // Sends no request. `callLogoutApi` is what ends a session at the service.
  logout: async (): Promise<{ success: true }> => ({ success: true }),
};

export type ProfileEdit = {
  nickname?: string;
  signature?: string;
  /** The uploaded picture's key in the object store. */
  avatarTempKey?: string;
  requestId?: string;
  source?: string;
};

export const userApi = {
  getUserInfo: async (userId: string): Promise<unknown> =>
    (await callUserDataCloudFunction('getUserInfo', { userId })).data ?? null,

  // The reply isn't passed on: `true` means only that the call didn't throw.
  async setUserIdentity(userId: string, identity: Identity): Promise<true> {
    await callUserDataCloudFunction('setUserIdentity', { userId, identity });
    return true;
  },

  // Can be called with an edit or with a nickname and a signature. With an edit, the third
  // argument is ignored.
  updateProfile(userIdOrPhone: string, editOrNickname: ProfileEdit | string, signature?: string) {
    const id = toText(userIdOrPhone);
    const given: ProfileEdit = isRecord(editOrNickname)
      ? editOrNickname
      : { nickname: editOrNickname as string, signature };
    // The id gets its prefix only once: '13900001234' and 'user-13900001234' both become
    // 'user-13900001234'.
    return callUserDataCloudFunction('updateUserProfile', {
      userId: id.startsWith('user-') ? id : `user-${id}`,
      requestId: given.requestId || `profile_${Date.now()}`,
      nickname: given.nickname,
      signature: given.signature,
      avatarTempKey: given.avatarTempKey || undefined,
      source: given.source || 'app_profile_edit',
    });
  },

  /** Stores nothing on the device. */
  getLearningProgress: (userId: string) => lookAtCollection('courseProgress', userId),

  getAchievements: async (): Promise<never[]> => [],
};
