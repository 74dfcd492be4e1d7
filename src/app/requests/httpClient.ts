// Ready for future pages that use REST services with a bearer token.

import { env } from '@/app/config/env';
import { API, STORAGE_KEYS } from '@/app/config/constants';
import { secureStorage, storage } from '@/app/storage';
import { asRecord } from '@/app/values/values';
import { readAccessToken } from './accessToken';
import { createUserFriendlyError, getUserFriendlyErrorMessage, messageOf, requestError } from './errorWording';
import { isMarkup, parseJson, postJson, request as send, type Reply, type RequestOptions, withParams } from './request';

/**
 * Read anew for each request, so a changed address or timeout applies from the next one, including
 * the resend after a renewal.
 */
export const httpClient = {
  baseAddress: env.API_BASE_URL,
  timeoutMs: API.TIMEOUT as number,
  headers: { 'Content-Type': 'application/json' },
};

type Call = { method: NonNullable<RequestOptions['method']>; address: string; body?: unknown };
type CallOptions = Pick<RequestOptions, 'headers' | 'signal' | 'timeoutMs'> & { params?: Record<string, unknown> };

const debug = (...words: unknown[]) => {
  if (env.IS_DEV) console.log(...words);
};

function sendOnce(call: Call, token: string, { params, headers, ...limits }: CallOptions): Promise<Reply> {
  const { method, address, body } = call;
  const url = /^https?:/i.test(address) ? address : httpClient.baseAddress + address;
  // The order of the spreads matters: a caller's limits replace the default timeout, and a
  // caller's headers replace the default ones, even `Authorization`. An empty token adds no
  // header, and an undefined body is left out, whereas null is sent as JSON.
  return send(withParams(url, params), {
    timeoutMs: httpClient.timeoutMs,
    ...limits,
    method,
    headers: { ...httpClient.headers, ...(token && { Authorization: `Bearer ${token}` }), ...headers },
    ...(body !== undefined && { body: JSON.stringify(body) }),
  });
}

/** The running renewal of the session's token. Requests that are refused meanwhile wait for it. */
let refresh: Promise<string> | undefined;

/** Returns "" if there is no refresh token or the service refuses it. */
async function refreshToken(): Promise<string> {
  const present = await storage.get<string>(STORAGE_KEYS.REFRESH_TOKEN);
  if (!present) return '';
  // Sent by `postJson` and not by `sendAuthorised`, where a 401 would wait for the very renewal
  // that is running.
  const { ok, status, statusText, text } = await postJson(`${httpClient.baseAddress}/auth/refresh`, {
    refreshToken: present,
  });
  const reply = asRecord(parseJson(text));
  if (!ok) {
    // Sign out only if the service refuses, not if it's busy or unreachable.
    if (status < 400 || status >= 500 || status === 408 || status === 429) {
      // Rejects the shared promise, so all who wait for it fail, but the stored tokens stay for a
      // later attempt. The status lets `perform` choose the sentence, such as the one for 503.
      throw requestError(messageOf(reply) || statusText || 'request failed', { status });
    }
    await endSession();
    return '';
  }
  const { token, refreshToken: next } = reply;
  // The tokens are expected at the top level of the reply, not inside `data`.
  if (!token || !next) throw new Error('no token in the reply');
  const isStored = await storage.multiSet([
    [STORAGE_KEYS.TOKEN, token],
    [STORAGE_KEYS.REFRESH_TOKEN, next],
  ]);
  // This message is readable Chinese, so it reaches the learner unchanged.
  if (!isStored) throw new Error('登录状态保存失败，请重试');
  return String(token);
}

async function endSession(): Promise<void> {
  await storage.multiRemove([STORAGE_KEYS.TOKEN, STORAGE_KEYS.REFRESH_TOKEN]);
  await secureStorage.remove(STORAGE_KEYS.USER_INFO);
}

async function sendAuthorised(call: Call, options: CallOptions): Promise<Reply> {
  const reply = await sendOnce(call, await readAccessToken(), options);
  if (reply.status !== 401) return reply;
  // Nothing is awaited between the check and the assignment, so two refused requests can't both
  // start a renewal. `finally` clears the variable after a failure, too; otherwise later requests
  // would get the same old outcome.
  refresh ??= refreshToken().finally(() => {
    refresh = undefined;
  });
  const token = await refresh;
  // Resends once: a second 401 is returned as it is, which rules out an endless loop. Without a
  // new token, the first 401 goes back to `perform`.
  return token ? sendOnce(call, token, options) : reply;
}

/** Throws an error for an HTML page, and for an error code inside the reply. */
function unwrap(text: string): unknown {
  // "network error" is a keyword of the wording table and selects the sentence for a failed
  // connection.
  if (isMarkup(text)) throw createUserFriendlyError('network error');
  const parsed = parseJson(text);
  const { code, data, ...rest } = asRecord(parsed);
  if (code === undefined) return parsed;
  if (code === 0 || code === 200) return data;
  // The code takes the place of an HTTP status unless the reply has a `statusCode`. For example,
  // {code: 500, message: "oops"} is worded like a 500.
  throw createUserFriendlyError({ ...rest, status: rest.statusCode || code }, '请求失败，请稍后重试');
}

async function perform(call: Call, options: CallOptions = {}): Promise<unknown> {
  debug('🚀 [API Request]', call.method, call.address);
  let reply: Reply;
  try {
    reply = await sendAuthorised(call, options);
  } catch (error) {
    debug('❌ [API Error]', call.address, messageOf(error));
    // An `Error` is reworded in place, so a status set by `refreshToken` is kept.
    throw createUserFriendlyError(error, '网络连接失败，请检查网络设置');
  }
  const { ok, status, statusText, text } = reply;
  if (ok) {
    debug('✅ [API Response]', call.address);
    return unwrap(text);
  }
  // Must not be empty, or the wording function would return its fallback without looking at the
  // status. So a 404 with neither a body nor a status text still gets the sentence for missing
  // content.
  const message = messageOf(parseJson(text)) || statusText || 'request failed';
  debug('❌ [API Error]', call.address, message);
  throw requestError(getUserFriendlyErrorMessage({ message, status }, '请求失败，请稍后重试'), { status });
}

/** For REST services that reply {code, data, message}. */
export const request = {
  // `params` wins over `options.params` where both have the same name. The other methods take
  // query parameters only through `options`.
  get: (address: string, params?: Record<string, unknown>, options?: CallOptions) =>
    perform({ method: 'GET', address }, { ...options, params: { ...options?.params, ...params } }),
  post: (address: string, body?: unknown, options?: CallOptions) => perform({ method: 'POST', address, body }, options),
  put: (address: string, body?: unknown, options?: CallOptions) => perform({ method: 'PUT', address, body }, options),
  patch: (address: string, body?: unknown, options?: CallOptions) =>
    perform({ method: 'PATCH', address, body }, options),
  delete: (address: string, options?: CallOptions) => perform({ method: 'DELETE', address }, options),
};
