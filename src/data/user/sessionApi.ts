/*
 * Calls the account service with the learner's token or an invite code, in two ways. Invite and
 * device calls go through `callAccount`, which words its errors for the learner. Looking up the
 * user and signing out go through `callSession`, whose errors keep the raw body and the status,
 * because the session code decides by them whether to sign the learner out. Missing input or a
 * missing address is reported before anything is sent.
 */
import {
  type Envelope,
  type EnvelopeReply,
  envelopeTo,
  normalizeEncryptedResponse,
  parseMaybeEncryptedJsonResponse,
  postEnvelope,
} from '@/app/requests/envelope';
import { createUserFriendlyError, insist, requestError } from '@/app/requests/errorWording';
import { parseJson, saidBy } from '@/app/requests/request';
import { asRecord, isRecord, toText } from '@/app/values/values';

/**
 * With `refusable: false`, a reply with `success: false` is returned for the caller to read,
 * instead of being thrown.
 */
type AccountCall = { envelope: Envelope; shortText: string; fallback: string; refusable?: boolean };

async function callAccount({ envelope, shortText, fallback, refusable = true }: AccountCall): Promise<unknown> {
  const { ok, status, text } = await postEnvelope(envelope, { headers: { Accept: 'application/json' } });
  const reply = parseMaybeEncryptedJsonResponse(text);
  const message = isRecord(reply) ? toText(reply.message) : '';
  if (!ok) {
    // The service's message comes first, then what `saidBy` finds in the body, then the caller's
    // own text.
    const said = message || saidBy(text) || shortText;
    const error = requestError(said, { status, code: status, responseBody: reply });
    throw createUserFriendlyError(error, fallback);
  }
  if (refusable && isRecord(reply) && reply.success === false) throw new Error(message || shortText);
  return reply;
}

export async function callInviteMyCodeApi(token: string): Promise<unknown> {
  insist(token, '请先登录后再获取邀请码');
  return callAccount({
    envelope: envelopeTo('/app/api/invite/my-code', { token, timestamp: Date.now() }),
    shortText: '获取邀请码失败',
    fallback: '获取邀请码失败，请稍后重试',
  });
}

/** Not used yet: for a sign-up with an invite code. @public */
export async function callInviteVerifyApi(code: string): Promise<unknown> {
  // Trimmed and in capitals, so ' ab12 ' is sent as 'AB12'.
  const inviteCode = toText(code).toUpperCase();
  insist(inviteCode, '请输入邀请码');
  return callAccount({
    envelope: envelopeTo('/app/api/invite/verify', { inviteCode, timestamp: Date.now() }),
    shortText: '邀请码校验失败',
    fallback: '邀请码校验失败，请稍后重试',
    refusable: false,
  });
}

export async function callAuthDeviceListApi(token: string): Promise<unknown> {
  insist(token, '请先登录后再查看设备管理');
  return callAccount({
    envelope: envelopeTo('/app/api/auth/device-list', { token, timestamps: Date.now() }),
    shortText: '获取设备列表失败，请重试',
    fallback: '获取设备列表失败，请稍后重试',
  });
}

export async function callAuthDeviceLogoutApi(token: string, deviceRecordId: string): Promise<unknown> {
  insist(token, '请先登录后再操作');
  insist(deviceRecordId, '设备信息缺失，无法退出登录');
  return callAccount({
    envelope: envelopeTo('/app/api/auth/device-logout', { token, timestamp: Date.now(), _id: deviceRecordId }),
    shortText: '退出登录失败，请重试',
    fallback: '退出登录失败，请稍后重试',
  });
}

// Errors keep their `status`: it tells whether the session has ended.

async function callSession(
  name: 'getUserByEventApiUrl' | 'logoutApiUrl',
  token: string,
  missing: string,
  failureText: string,
): Promise<EnvelopeReply> {
  const envelope = envelopeTo(name, { token, timestamp: Date.now() });
  insist(envelope.address, missing);
  const { ok, status, text } = await postEnvelope(envelope);
  // The whole body becomes the message: the session code looks for markup in it, to tell a Wi-Fi
  // page with status 401 from a refusal by the service.
  if (!ok) throw requestError(text || failureText, { status, code: status });
  const reply = normalizeEncryptedResponse(asRecord(parseJson(text)));
  if (reply.success) return reply;
  const { message, code } = reply;
  // A numeric code in the reply stands in for the HTTP status: `{ success: false, code: 408 }`
  // with status 200 gives an error with status 408, which ends the session. Without such a code,
  // the status stays unset. The reply goes along because it can say that the account was deleted.
  throw requestError(toText(message) || failureText, {
    ...(typeof code === 'number' && { status: code, code }),
    responseBody: reply,
  });
}

export const callGetUserByEventApi = (token: string): Promise<EnvelopeReply> =>
  callSession('getUserByEventApiUrl', token, '获取用户信息接口未配置', '获取用户信息失败，请重试');

export const callLogoutApi = (token: string): Promise<EnvelopeReply> =>
  callSession('logoutApiUrl', token, '退出登录接口未配置', '退出登录失败，请重试');
