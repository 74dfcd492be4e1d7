import { env } from '@/app/config/env';
import { API, STORAGE_KEYS } from '@/app/config/constants';
import { secureStorage, storage } from '@/app/storage';
import { asRecord } from '@/app/values/values';
import { readAccessToken } from './accessToken';
import {
  createUserFriendlyError,
  getUserFriendlyErrorMessage,
  messageOf,
  requestError,
  statusOf,
} from './errorWording';
import { parseJson, postJson, request as send, type Reply, type RequestOptions } from './request';

type Call = { method: NonNullable<RequestOptions['method']>; address: string; body?: unknown };
type CallOptions = Pick<RequestOptions, 'headers' | 'signal' | 'timeLimit'> & { params?: Record<string, unknown> };

const debug = (...words: unknown[]) => {
  if (env.IS_DEV) console.log(...words);
};

function withParams(address: string, params: Record<string, unknown> = {}): string {
  const given = Object.entries(params).filter(([, value]) => value !== undefined && value !== null);
  if (!given.length) return address;
  const query = given
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
    .join('&');
  return `${address}${address.includes('?') ? '&' : '?'}${query}`;
}

function sendOnce(
  { method, address, body }: Call,
  token: string,
  { params, headers, ...limits }: CallOptions,
): Promise<Reply> {
  const url = /^https?:/i.test(address) ? address : env.API_BASE_URL + address;
  return send(withParams(url, params), {
    ...limits,
    method,
    headers: { 'Content-Type': 'application/json', ...(token && { Authorization: `Bearer ${token}` }), ...headers },
    ...(body !== undefined && { body: JSON.stringify(body) }),
  });
}

/** One refresh at a time: whoever is refused meanwhile waits for its outcome. */
let refresh: Promise<string> | undefined;

/** Gives the new token, or "" when there is nothing to refresh with. */
async function refreshToken(): Promise<string> {
  const present = await storage.get<string>(STORAGE_KEYS.REFRESH_TOKEN);
  if (!present) return '';
  const reply = await postJson(`${env.API_BASE_URL}/auth/refresh`, { refreshToken: present });
  if (!reply.ok) {
    // Only the service ends a session; a lost connection must not sign a learner out.
    if (reply.status >= 400 && reply.status < 500 && ![408, 429].includes(reply.status)) await endSession();
    throw requestError(messageOf(parseJson(reply.text)) || reply.statusText, { status: reply.status });
  }
  const { token, refreshToken: next } = asRecord(parseJson(reply.text));
  if (!token || !next) throw requestError('invalid token', { status: 401 });
  const stored = await storage.multiSet([
    [STORAGE_KEYS.TOKEN, token],
    [STORAGE_KEYS.REFRESH_TOKEN, next],
  ]);
  if (!stored) throw new Error('登录状态保存失败，请重试');
  return String(token);
}

async function endSession(): Promise<void> {
  await storage.multiRemove([STORAGE_KEYS.TOKEN, STORAGE_KEYS.REFRESH_TOKEN]);
  await secureStorage.remove(STORAGE_KEYS.USER_INFO);
}

async function sendAuthorised(call: Call, options: CallOptions): Promise<Reply> {
  const reply = await sendOnce(call, await readAccessToken(), options);
  if (reply.status !== 401) return reply;
  refresh ??= refreshToken().finally(() => {
    refresh = undefined;
  });
  // A refused refresh, or nothing to refresh with, leaves the refused reply as the answer.
  const token = await refresh.catch((error: unknown) => {
    if (!statusOf(error)) throw error;
    return '';
  });
  return token ? sendOnce(call, token, options) : reply;
}

async function perform(call: Call, options: CallOptions = {}): Promise<unknown> {
  debug('🚀 [API Request]', call.method, call.address);
  let reply: Reply;
  try {
    reply = await sendAuthorised(call, options);
  } catch (error) {
    debug('❌ [API Error]', call.address, messageOf(error));
    throw createUserFriendlyError(error, '网络连接失败，请检查网络设置');
  }
  const parsed = parseJson(reply.text);
  const body = asRecord(parsed);
  if (!reply.ok) {
    const error = { message: body.message || reply.statusText || 'request failed', status: reply.status };
    debug('❌ [API Error]', call.address, error.message);
    throw requestError(getUserFriendlyErrorMessage(error, '请求失败，请稍后重试'), { status: reply.status });
  }
  debug('✅ [API Response]', call.address);
  if (body.code === undefined) return parsed;
  if (body.code === 0 || body.code === 200) return body.data;
  throw createUserFriendlyError({ ...body, status: body.statusCode || body.code }, '请求失败，请稍后重试');
}

/** The general client of a REST service that answers {code, data, message} and knows the learner by a bearer token. */
export const httpClient = { baseAddress: env.API_BASE_URL, timeLimit: API.TIMEOUT, perform };

export const request = {
  get: (address: string, params?: Record<string, unknown>, options?: CallOptions) =>
    perform({ method: 'GET', address }, { ...options, params: { ...options?.params, ...params } }),
  post: (address: string, body?: unknown, options?: CallOptions) => perform({ method: 'POST', address, body }, options),
  put: (address: string, body?: unknown, options?: CallOptions) => perform({ method: 'PUT', address, body }, options),
  patch: (address: string, body?: unknown, options?: CallOptions) =>
    perform({ method: 'PATCH', address, body }, options),
  delete: (address: string, options?: CallOptions) => perform({ method: 'DELETE', address }, options),
};
