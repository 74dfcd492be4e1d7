/*
 * Runs the calls for submissions, invite codes, devices and sessions against a test service, and
 * checks the decoding beneath them with tables. Each test starts with empty storage, so a test
 * that needs a token signs in or stores one itself. Failures are checked by wording and, for
 * sessions, by `status`, since callers depend on both.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { env } from '@/app/config/env';
import { storage } from '@/app/storage';
import { planFaults, signIn } from '@/testing/learner';
import { serve } from '@/testing/server';
import {
  AESUtil,
  decodeAesPayload,
  isBusinessResponseSuccess,
  normalizeEncryptedResponse,
  parseMaybeEncryptedJsonResponse,
} from './envelope';
import {
  callAuthDeviceListApi,
  callAuthDeviceLogoutApi,
  callGetUserByEventApi,
  callInviteMyCodeApi,
  callInviteVerifyApi,
  callLogoutApi,
  resolveAuthAddress,
  submitContentErrorApi,
  submitDictionaryExpansionApi,
  submitFeedbackApi,
} from './envelopeApi';

/**
 * Keeps expected failures out of the test output while still recording the calls, which a later
 * test searches for private text.
 */
const log = vi.spyOn(console, 'error').mockImplementation(() => {});
beforeEach(async () => {
  // Without this, one test would also see what earlier tests had logged.
  log.mockClear();
  await storage.clear();
});

/**
 * Encrypts strings directly and other values as JSON, the two forms that the decoder has to tell
 * apart.
 */
const sealed = (value: unknown) => AESUtil.encrypt(typeof value === 'string' ? value : JSON.stringify(value));

describe('a reply', () => {
  it.each([
    [sealed('好'), '好'],
    [sealed([1]), [1]],
    [sealed(''), sealed('')],
    ['plain', 'plain'],
    ['', ''],
    [7, 7],
  ])('may hold encrypted or plain values: %o', (value, expected) => {
    // Values that aren't strings, such as 7, and the empty string return before any decryption is
    // tried.
    expect(decodeAesPayload(value)).toEqual(expected);
  });

  it.each([
    [
      { success: true, message: sealed('好'), data: sealed({ a: 1 }) },
      { message: '好', data: { a: 1 } },
    ],
    [{ success: false, message: sealed({ message: '不行' }) }, { message: '不行' }],
    [
      { success: false, data: sealed('过期') },
      { message: '过期', data: '过期' },
    ],
    [
      { success: true, data: sealed('过期') },
      { message: undefined, data: '过期' },
    ],
  ])('says what it says, wherever it says it: %o', (reply, expected) => {
    // In the last two rows only `success` differs: text in `data` becomes the message of a
    // failure, but not of a success.
    expect(normalizeEncryptedResponse(reply)).toEqual({ ...reply, ...expected });
  });

  it.each([
    ['', {}],
    ['{"code":0}', { code: 0, data: undefined, message: undefined }],
    [sealed({ success: false, message: '满' }), { success: false, message: '满' }],
    [JSON.stringify(sealed({ success: false, message: '满' })), { success: false, message: '满' }],
    ['busy', { message: 'busy' }],
    ['[1]', [1]],
    ['\n<!DOCTYPE html><title>欢迎</title>', { success: false }],
  ])('is read in every form it may have: %s', (text, expected) => {
    expect(parseMaybeEncryptedJsonResponse(text)).toEqual(expected);
  });

  it.each([
    [{ success: true }, true],
    [{ success: '1', code: 500 }, true],
    [{ success: '0' }, false],
    [{ success: 'maybe' }, false],
    [{ success: null, code: '200' }, true],
    [{ code: ' ' }, true],
    [{ code: 500 }, false],
    [{}, true],
  ])('is a success or not: %o', (reply, expected) => {
    // 'maybe' is a failure because a filled `success` must be one of the accepted values; only a
    // missing or empty one hands over to `code`.
    expect(isBusinessResponseSuccess(reply)).toBe(expected);
  });
});

describe('what a learner sends in', () => {
  // The slot `wordlist` is left out on purpose: it is optional, and its field is then sent as an
  // empty string.
  const pictures = [
    { slotKey: 'cover', location: 'c' },
    { slotKey: 'back', location: 'b' },
  ] as const;

  it('arrives in the form that the service knows', async () => {
    const { token } = await signIn();
    // Decrypts the reported ciphertext and compares it with the reported payload, so the two can't
    // drift apart, then hands the payload on for closer checks.
    const sent = async (submission: ReturnType<typeof submitFeedbackApi>) => {
      const { requestPayload, encryptedPayload, responseData } = await submission;
      expect(responseData.success).toBe(true);
      expect(JSON.parse(AESUtil.decrypt(encryptedPayload))).toEqual(requestPayload);
      return requestPayload;
    };

    // `toEqual` covers the whole payload here, so an additional field would fail the test; the
    // later checks use `toMatchObject` and name just the fields of interest.
    expect(await sent(submitFeedbackApi({ content: ' 太快了 ', type: 'complaint', timestamp: 1 }))).toEqual({
      token,
      content: '太快了',
      type: '吐槽',
      timestamp: 1,
    });
    // A `wid` of 0 is a real word and must arrive as '0', not as a missing one. The choice 'other'
    // has no counterpart at the service and drops out of `issueTypes`.
    expect(
      await sent(submitContentErrorApi({ wid: 0, selected: ['spelling', 'other'], english: ' cat ' })),
    ).toMatchObject({
      type: 'word',
      wsId: '0',
      issueTypes: ['spelling_error'],
      sourceContent: 'cat',
      issueDetails: '',
    });
    expect(
      await sent(
        submitDictionaryExpansionApi({
          resourceName: 'A',
          resourceType: 'needCollect',
          uploadedImageResults: pictures,
        }),
      ),
    ).toMatchObject({ resourceStatus: 'Unavailable', coverImage: 'c', backCover: 'b', chapterCover: '' });
  });

  it('is asked for what is missing before anything is sent', async () => {
    // Storage is empty here too, so this also shows that the content is checked before the
    // sign-in.
    await expect(submitFeedbackApi({ content: ' ' })).rejects.toThrow('请先输入反馈内容');
    await expect(submitFeedbackApi({ content: 'a' })).rejects.toThrow('请先登录后再提交反馈');
    // Any text will do as a token, because the checks before sending just ask whether there is
    // one.
    await storage.set('@auth_token', 'any');
    // Keeps the cover and drops the back, since a request for a book needs both.
    const book = { resourceName: 'A', uploadedImageResults: pictures.slice(0, 1) };
    await expect(submitDictionaryExpansionApi({ ...book, resourceType: 'needCollect' })).rejects.toThrow(
      '请先上传封面和封底',
    );
    await expect(submitDictionaryExpansionApi({ ...book, resourceType: 'hasResource' })).rejects.toThrow(
      '请先填写网盘链接',
    );
  });

  it('is not reported as sent when it was not, and stays out of the log', async () => {
    // This token passes the local check, so the refusal has to come from the service's reply.
    await storage.set('@auth_token', 'dead-token');
    await expect(submitFeedbackApi({ content: 'private' })).rejects.toThrow('登录状态已失效，请重新登录');
    // The second failure is planned for the route of the feedback service; its wording doesn't
    // matter, just that the promise rejects.
    await planFaults({ route: new URL(env.FEEDBACK_API_URL).pathname, outcome: 'cut' });
    await expect(submitFeedbackApi({ content: 'private' })).rejects.toThrow();
    // Searches everything logged by both failures: neither the learner's words nor the token may
    // appear.
    expect(JSON.stringify(log.mock.calls)).not.toMatch(/private|dead-token/);
  });
});

describe('the account', () => {
  it('shows its invite code and its devices, and signs one out', async () => {
    const { token, phone } = await signIn();
    expect(await callInviteMyCodeApi(token)).toMatchObject({ success: true });
    expect(await callGetUserByEventApi(token)).toMatchObject({ data: { phone } });
    // The call returns `unknown`, so the test states the shape that it needs.
    const { data } = (await callAuthDeviceListApi(token)) as { data: { _id: string }[] };
    expect(data).toHaveLength(1);

    expect(await callLogoutApi(token)).toMatchObject({ success: true });
    // After signing out, the same token is refused. The session call must carry 401 as `status`,
    // while the device list is judged by its wording.
    await expect(callGetUserByEventApi(token)).rejects.toMatchObject({ status: 401, code: 401 });
    await expect(callAuthDeviceListApi(token)).rejects.toThrow('登录状态已失效，请重新登录');
  });

  it('says what is missing', async () => {
    await expect(callInviteMyCodeApi('')).rejects.toThrow('请先登录后再获取邀请码');
    // A code of blanks counts as empty once trimmed.
    await expect(callInviteVerifyApi(' ')).rejects.toThrow('请输入邀请码');
    await expect(callAuthDeviceLogoutApi('token', '')).rejects.toThrow('设备信息缺失，无法退出登录');
  });

  it('stays signed in when a hotel answers in place of the service', async () => {
    // Status 200 with a page of HTML looks like success at the HTTP level, so the body has to give
    // it away.
    const address = await serve(() => [200, '<html>请登录无线网络</html>']);
    const { LOGOUT_API_URL, GET_USER_BY_EVENT_API_URL } = env;
    Object.assign(env, { LOGOUT_API_URL: address, GET_USER_BY_EVENT_API_URL: address });
    // Turns the rejection into a value, so that message and status can be compared together. The
    // status must be undefined: with 401 a caller would take the session for dead.
    const failure = await callGetUserByEventApi('token').catch((error) => error);
    expect([failure.message, failure.status]).toEqual(['获取用户信息失败，请重试', undefined]);
    await expect(callLogoutApi('token')).rejects.toThrow('退出登录失败，请重试');
    // Puts the real addresses back for the tests that follow.
    Object.assign(env, { LOGOUT_API_URL, GET_USER_BY_EVENT_API_URL });
  });

  it.each([
    ['https://api.example.com:8443/fn/auth?x=1', 'https://api.example.com:8443/app/x'],
    ['api/fn/', 'api/fn/app/x'],
  ])('has its paths on the host of the auth function: %s', (base, expected) => {
    // Passing the base as an argument leaves `env` untouched.
    expect(resolveAuthAddress('/app/x', base)).toBe(expected);
  });
});
