import { Readable } from 'node:stream';
import { afterEach, beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest';
import { env } from '@/app/config/env';
import { storage } from '@/app/storage';
import { newPhone, planFaults, signIn } from '@/testing/learner';
import { serve } from '@/testing/server';
import { NETWORK_FAILED } from './errorWording';
import {
  callAssistantCloudFunction,
  callAuthCloudFunction,
  callCloudFunctionBase,
  callMistakeCloudFunction,
  callUserDataCloudFunction,
  cosUploadFile,
} from './cloudFunctions';
import { postJson, request } from './request';

const log = vi.spyOn(console, 'error').mockImplementation(() => {});
beforeEach(() => void log.mockClear());

const firstDownload = { timestamp: 1, baseVersions: undefined, confirmedVersion: undefined };

describe('a cloud function', () => {
  it('serves the learner who is signed in, and nobody else', async () => {
    const { userId } = await signIn();
    expect((await callMistakeCloudFunction('getMistakes', { ...firstDownload, userId })).data).toBeNull();

    const stranger = callMistakeCloudFunction('getMistakes', { ...firstDownload, userId: `user-${newPhone()}` });
    await expect(stranger).rejects.toMatchObject({ message: '当前操作未授权，请联系管理员', status: 403 });

    await storage.clear();
    const nobody = callMistakeCloudFunction('getMistakes', { ...firstDownload, userId });
    await expect(nobody).rejects.toMatchObject({ message: '登录状态已失效，请重新登录', status: 401, code: 401 });
  });

  it("that can't be reached says so in Chinese", async () => {
    await planFaults({ route: 'getUserSettings', outcome: 'lose request' });
    const failure = await callUserDataCloudFunction('getUserSettings', firstDownload).catch((error) => error);
    expect(failure.message).toBe(NETWORK_FAILED);
    expect(failure.status).toBeUndefined();
    await expect(callCloudFunctionBase('', 'secret', 'any', {})).rejects.toThrow('云函数 URL 未配置');
  });

  it.each([
    [500, { message: 'sys_err' }, '服务暂时不可用，请稍后重试'],
    [400, '昵称太长', '昵称太长'],
    [400, { error: '昵称太长' }, '昵称太长'],
    [502, '<html>网关错误</html>', '服务暂时不可用，请稍后重试'],
    [200, '<html>欢迎入住，请登录无线网络</html>', '服务请求失败，请稍后重试'],
  ])('that answers %i %o fails with "%s"', async (status, body, message) => {
    const address = await serve(() => [status, body]);
    await expect(callCloudFunctionBase(address, 's', 'any', {})).rejects.toMatchObject({
      message,
      ...(status !== 200 && { status, code: status }),
    });
  });

  it('gets the action, the secret and a time', async () => {
    const asked: unknown[] = [];
    const address = await serve(({ headers, body }) => {
      asked.push([headers['x-cloud-secret'], headers['x-api-secret'], JSON.parse(body)]);
      return [200, { success: false, message: '不行' }];
    });
    expect(await callCloudFunctionBase(address, 's', 'get', { a: 1 })).toEqual({ success: false, message: '不行' });
    await callCloudFunctionBase(address, 's', 'get', {}, 'X-API-Secret');
    expect(asked).toEqual([
      ['s', undefined, { action: 'get', a: 1 }],
      [undefined, 's', { action: 'get' }],
    ]);
  });

  it('that reports no success fails with its own words', async () => {
    const { phone, userId } = await signIn();
    const deletion = { userId, stage: 'verifyAndDelete', phone, code: '000000' } as const;
    expect(await callAuthCloudFunction('deleteAccount', deletion).catch((error) => error)).toMatchObject({
      message: expect.stringContaining('验证码'),
    });
    await expect(callUserDataCloudFunction('createSoeSession', { userId, refText: '' })).rejects.toThrow(
      '没有要朗读的句子',
    );
  });
});

describe('the answer assistant', () => {
  it('is asked again through a short trouble, but a session is opened once', async () => {
    const { userId } = await signIn();
    vi.spyOn(Math, 'random').mockReturnValue(0);
    await planFaults({ route: 'getUserBindingStatus', outcome: 503, times: 2 });
    expect((await callAssistantCloudFunction('getUserBindingStatus', { userId })).data).toEqual({
      hasActiveBinding: false,
    });

    await planFaults({ route: 'createSession', outcome: 503, times: 1 });
    await expect(callAssistantCloudFunction('createSession', { userId, courseTitle: '' })).rejects.toMatchObject({
      status: 503,
    });
  });
});

describe('an upload', () => {
  const { USER_DATA_CLOUD_FUNCTION_URL } = env;
  const pointTo = (address: string) => Object.assign(env, { USER_DATA_CLOUD_FUNCTION_URL: address });
  afterEach(() => void pointTo(USER_DATA_CLOUD_FUNCTION_URL));

  it.each([
    [{ books: ['猫'] }, 'application/json', '{"books":["猫"]}'],
    ['text', 'text/plain', 'text'],
    [{ uri: 'data:image/png;base64,UE5H' }, 'image/png', 'PNG'],
  ])('of %o goes to the address issued for it, which never sees the token', async (body, contentType, sent) => {
    await storage.set('@auth_token', 'abc');
    const asked: unknown[] = [];
    const address = await serve(({ method, path, headers, body: text }) => {
      asked.push(method === 'PUT' ? [path, headers['content-type'], headers.authorization, text] : JSON.parse(text));
      return [200, { success: true, data: `${address}/store/1.json?signature=x` }];
    });
    pointTo(address);
    const upload = { userId: 'user-1', key: 'web/1.json', contentType, timestamp: 7 };
    expect(await cosUploadFile({ ...upload, body })).toEqual({ location: `${address}/store/1.json`, statusCode: 200 });
    expect(asked).toEqual([
      { action: 'cosUploadFile', ...upload },
      ['/store/1.json?signature=x', contentType, undefined, sent],
    ]);
  });

  it('that is refused tells nothing about the session, whatever the status in the reply', async () => {
    pointTo(await serve(() => [200, { success: false, message: '不行', statusCode: 401 }]));
    const refusal = await callUserDataCloudFunction('getUserInfo', {}).catch((error) => error);
    expect(refusal).toMatchObject({ message: '不行' });
    expect(refusal.status).toBeUndefined();
  });

  it('that is too large fails with what the service says about it', async () => {
    const message = '学习数据超过 8MB，云端无法保存';
    const address = await serve(({ method }) =>
      method === 'PUT' ? [413, { message }] : [200, { success: true, data: `${address}/store/1.json` }],
    );
    pointTo(address);
    await expect(cosUploadFile({ userId: '', key: 'a', body: 1 })).rejects.toMatchObject({ message, status: 413 });
  });

  it.each(['', '<?xml version="1.0"?><PostResponse><Key>web/1.json</Key></PostResponse>'])(
    'has arrived when the object store answers "%s"',
    async (body) => {
      const address = await serve(({ method }) =>
        method === 'PUT' ? [200, body] : [200, { success: true, data: `${address}/store/1.json` }],
      );
      pointTo(address);
      expect(await cosUploadFile({ userId: '', key: 'a', body: 1 })).toMatchObject({ statusCode: 200 });
    },
  );

  it('leaves room for small requests, however slow the network: Android sends five at once', async () => {
    let [underWay, most] = [0, 0];
    const address = await serve(async ({ method }) => {
      if (method !== 'PUT') return [200, { success: true, data: `${address}/store/1.json` }];
      most = Math.max(most, (underWay += 1));
      await new Promise((resolve) => setTimeout(resolve, 100));
      underWay -= 1;
      return [200, ''];
    });
    pointTo(address);
    const uploads = Array.from({ length: 9 }, (_, key) => cosUploadFile({ userId: '', key: `${key}`, body: key }));
    await Promise.all(uploads);
    expect(most).toBeLessThanOrEqual(4);
  });

  it("without an address, or into a hotel's page for signing in, is not sent", async () => {
    pointTo(await serve(({ method }) => (method === 'PUT' ? [500, ''] : [200, { success: true }])));
    await expect(cosUploadFile({ userId: '', key: 'a', body: 1 })).rejects.toThrow('获取上传 URL 失败');
    const address = await serve(({ method }) =>
      method === 'PUT' ? [200, '<html>欢迎入住</html>'] : [200, { success: true, data: `${address}/store/1.json` }],
    );
    pointTo(address);
    await expect(cosUploadFile({ userId: '', key: 'a', body: 1 })).rejects.toThrow('文件上传失败，请稍后重试');
  });

  it('of a file that the device has thrown away is not sent', async () => {
    const address = await serve(({ method }) =>
      method === 'GET' ? [404, 'File not found'] : [200, { success: true, data: `${address}/store/1.png` }],
    );
    pointTo(address);
    const upload = cosUploadFile({ userId: '', key: 'a', body: { uri: `${address}/cache/1.png` } });
    await expect(upload).rejects.toThrow('文件已不在设备上，请重新选择');
  });

  it("under somebody else's name is refused, and no phone number gets into the log", async () => {
    const { userId } = await signIn();
    const phone = newPhone();
    const upload = cosUploadFile({ userId, key: `web/user/mistakeBook/${phone}_1.json`, body: [] });
    await expect(upload).rejects.toMatchObject({ status: 403 });
    expect(log).toHaveBeenCalled();
    expect(log.mock.calls.join()).not.toContain(phone);
  });
});

it('a reply that comes slowly is waited for, once the service has answered', async () => {
  async function* slowly() {
    yield '{"books":';
    await new Promise((resolve) => setTimeout(resolve, 400));
    yield '[]}';
  }
  const address = await serve(() => [200, Readable.from(slowly())]);
  const reply = () => request(address, { timeoutMs: 200, bodyTimeoutMs: 2000 });
  expect((await reply()).text).toBe('{"books":[]}');
  await expect(request(address, { timeoutMs: 200 })).rejects.toThrow('request timed out');
});

it('a request that nobody answers ends by itself', async () => {
  const address = await serve(() => new Promise<never>(() => {}));
  await expect(postJson(address, {}, { timeoutMs: 500 })).rejects.toThrow('request timed out');
  await expect(request(address, { signal: AbortSignal.abort() })).rejects.toMatchObject({ name: 'AbortError' });
});

it('two years of mastered words have a minute to go out over a slow network', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const fetch = vi.spyOn(globalThis, 'fetch').mockReturnValue(new Promise<never>(() => {}));
  const isGivenUp = async (value: unknown) => {
    void postJson('https://lexivo.app', value).catch(() => {});
    await vi.advanceTimersByTimeAsync(60_000);
    return fetch.mock.lastCall![1]!.signal!.aborted;
  };
  expect(await isGivenUp({ elements: 'word'.repeat(180_000) })).toBe(false);
  expect(await isGivenUp({})).toBe(true);
  fetch.mockRestore();
});

it.each(['NetworkError when attempting to fetch resource.', 'Software caused connection abort', 'terminated'])(
  'a lost connection is told as one, whatever the platform calls it: %s',
  async (message) => {
    vi.spyOn(globalThis, 'fetch').mockRejectedValueOnce(new TypeError(message));
    await expect(callMistakeCloudFunction('getMistakes', firstDownload)).rejects.toThrow(NETWORK_FAILED);
  },
);
