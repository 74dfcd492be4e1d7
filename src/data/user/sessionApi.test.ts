/*
 * Runs the session, invite and device calls against the test server, and checks their replies and
 * the errors that callers depend on. Two kinds of errors matter here: those worded for the
 * learner, and those whose status tells whether the session is over.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { env } from '@/app/config/env';
import { storage } from '@/app/storage';
import { signIn } from '@/testing/learner';
import { serve } from '@/testing/server';
import {
  callAuthDeviceListApi,
  callAuthDeviceLogoutApi,
  callGetUserByEventApi,
  callInviteMyCodeApi,
  callInviteVerifyApi,
  callLogoutApi,
} from './sessionApi';

beforeEach(() => storage.clear());

describe('the account', () => {
  it('shows its invite code and its devices, and signs one out', async () => {
    const { token, phone } = await signIn();
    expect(await callInviteMyCodeApi(token)).toMatchObject({ success: true });
    expect(await callGetUserByEventApi(token)).toMatchObject({ data: { phone } });
    const { data } = (await callAuthDeviceListApi(token)) as { data: { _id: string }[] };
    expect(data).toHaveLength(1);

    expect(await callLogoutApi(token)).toMatchObject({ success: true });
    // The token has just been ended by the sign-out. This call has to keep the status, while the
    // device list below only has to show a sentence.
    await expect(callGetUserByEventApi(token)).rejects.toMatchObject({ status: 401, code: 401 });
    await expect(callAuthDeviceListApi(token)).rejects.toThrow('登录状态已失效，请重新登录');
  });

  it('says what is missing', async () => {
    await expect(callInviteMyCodeApi('')).rejects.toThrow('请先登录后再获取邀请码');
    // A space counts as no code, since the code is trimmed before it is checked.
    await expect(callInviteVerifyApi(' ')).rejects.toThrow('请输入邀请码');
    await expect(callAuthDeviceLogoutApi('token', '')).rejects.toThrow('设备信息缺失，无法退出登录');
  });

  it('stays signed in when a hotel answers in place of the service', async () => {
    const address = await serve(() => [200, '<html>请登录无线网络</html>']);
    const { LOGOUT_API_URL, GET_USER_BY_EVENT_API_URL } = env;
    Object.assign(env, { LOGOUT_API_URL: address, GET_USER_BY_EVENT_API_URL: address });
    const failure = await callGetUserByEventApi('token').catch((error) => error);
    // The page came with status 200 and holds no code, so the error has no status. With 401 or
    // 408, the session could be taken for ended.
    expect([failure.message, failure.status]).toEqual(['获取用户信息失败，请重试', undefined]);
    await expect(callLogoutApi('token')).rejects.toThrow('退出登录失败，请重试');
    Object.assign(env, { LOGOUT_API_URL, GET_USER_BY_EVENT_API_URL });
  });
});
