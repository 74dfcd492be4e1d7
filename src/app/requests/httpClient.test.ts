/*
 * Runs the client against a simulated service and checks what callers receive and what remains of
 * the stored session. The tests share the storage, which is refilled before each one, and the
 * mutable `httpClient`, whose `baseAddress` each test points at its own service. Most of the cases
 * turn on a 401: one renewal, a resend with the new token, and the session's end only if the
 * renewal is refused.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { secureStorage, storage } from '@/app/storage';
import { serve } from '@/testing/server';
import { NETWORK_FAILED } from './errorWording';
import { httpClient, request } from './httpClient';

/**
 * These must equal the client's `STORAGE_KEYS`, since the tests fill and read the storage
 * directly.
 */
const TOKEN = '@auth_token';
const REFRESH = '@refresh_token';
const USER = '@user_info';

/**
 * The expected arrays below rely on this order: token, refresh token, user info.
 */
const session = () => Promise.all([storage.get(TOKEN), storage.get(REFRESH), secureStorage.get(USER)]);

beforeEach(async () => {
  await storage.multiSet([
    [TOKEN, 'old'],
    [REFRESH, 'refresh'],
  ]);
  await secureStorage.set(USER, '{}');
});

/** Starts a service that accepts only the token "new" and renews tokens by `refresh`. Returns its requests. */
async function serveSession(refresh: () => readonly [number, unknown] | undefined): Promise<string[]> {
  const asked: string[] = [];
  httpClient.baseAddress = await serve(({ path, headers, body }) => {
    asked.push(path === '/auth/refresh' ? `refresh with ${JSON.parse(body).refreshToken}` : path);
    // With `undefined` from `refresh`, the client must see a failed connection rather than a
    // reply.
    if (path === '/auth/refresh') return refresh();
    return headers.authorization === 'Bearer new' ? [200, { code: 0, data: path }] : [401, { message: 'jwt expired' }];
  });
  return asked;
}

describe('a reply of the service', () => {
  // A code inside a 200 reply is treated like a status: 500 with "oops" gives the sentence for an
  // unavailable service, while 7 matches no row and its Chinese message is kept.
  it.each([
    [200, { code: 0, data: [1] }, [1]],
    [200, { code: 200, data: null }, null],
    [200, { name: 'whole' }, { name: 'whole' }],
    [200, { code: 500, message: 'oops' }, '服务暂时不可用，请稍后重试'],
    [200, { code: 7, message: '余额不足' }, '余额不足'],
    [200, '<html>无线网络</html>', NETWORK_FAILED],
    [404, { message: 'oops' }, '请求的内容不存在或已失效'],
    [418, '', '请求失败，请稍后重试'],
  ])('%i %o comes to %o', async (status, body, expected) => {
    httpClient.baseAddress = await serve(() => [status, body]);
    const result = request.post('/x', { a: 1 });
    // A string stands for a rejection, so a successful reply that is itself a string can't be a
    // row here.
    if (typeof expected === 'string') await expect(result).rejects.toThrow(expected);
    else expect(await result).toEqual(expected);
  });
});

describe('an expired token', () => {
  it('is renewed once for all who are refused', async () => {
    const asked = await serveSession(() => [200, { token: 'new', refreshToken: 'next' }]);
    // Both requests go out with "old" and get a 401, so they must share one renewal. `none` has to
    // vanish from the query.
    const replies = await Promise.all([request.get('/a', { q: '一 二', none: undefined }), request.delete('/b')]);
    expect(replies).toEqual(['/a?q=%E4%B8%80%20%E4%BA%8C', '/b']);
    expect(asked.filter((path) => path.startsWith('refresh'))).toEqual(['refresh with refresh']);
    expect(await session()).toEqual(['new', 'next', '{}']);
  });

  it('ends the session only when the service refuses to renew it', async () => {
    await serveSession(() => undefined);
    // This is only the part that the client's two sentences for a failed connection have in
    // common.
    await expect(request.get('/a')).rejects.toThrow('网络连接失败，请检查网络');
    await serveSession(() => [503, 'busy']);
    await expect(request.get('/a')).rejects.toThrow('服务暂时不可用，请稍后重试');
    expect(await session()).toEqual(['old', 'refresh', '{}']);

    // A 400 counts as a refusal: the tokens are removed and both callers get their original 401.
    await serveSession(() => [400, { message: 'unknown' }]);
    const refused = await Promise.allSettled([request.get('/a'), request.get('/b')]);
    for (const result of refused) {
      expect(result).toMatchObject({
        status: 'rejected',
        reason: { message: '登录状态已失效，请重新登录', status: 401 },
      });
    }
    expect(await session()).toEqual([null, null, null]);
  });

  it("that can't be renewed fails all who wait", async () => {
    await storage.remove(REFRESH);
    const asked = await serveSession(() => [500, '']);
    const refused = await Promise.allSettled([request.get('/a'), request.get('/b')]);
    expect(refused.map(({ status }) => status)).toEqual(['rejected', 'rejected']);
    // Just the two refused requests: without a refresh token, the service isn't asked to renew.
    expect(asked).toHaveLength(2);
    expect(await storage.get(TOKEN)).toBe('old');
  });
});

it('gives up on a service that is silent', async () => {
  // Longer than the CORS preflight, during which the simulated browser can't abort a request.
  httpClient.timeoutMs = 1000;
  httpClient.baseAddress = await serve(() => new Promise<never>(() => {}));
  await expect(request.get('/a')).rejects.toThrow('请求超时，请稍后重试');
});
