import { beforeEach, expect, test, vi } from 'vitest';
import { STORAGE_KEYS } from '@/app/config/constants';
import { storage } from '@/app/storage';
import { authApi } from '@/data/user/accountApi';
import { readStoredLearner } from '@/data/learner/learner';
import { useUserStore } from '@/data/user/useUserStore';
import { newPhone, planFaults, smsCode } from '@/testing/learner';
import { resumeInForeground, useStartUp } from '../startUp';
import { askToSignIn, enter } from './signIn';

beforeEach(() => {
  useUserStore.setState(useUserStore.getInitialState(), true);
  for (const method of ['log', 'warn', 'error'] as const) vi.spyOn(console, method).mockReturnValue();
});

async function newCode() {
  const phone = newPhone();
  await authApi.sendVerifyCode(phone);
  return { phone, code: smsCode(phone), password: '' };
}

const signInWith = async (proof: Awaited<ReturnType<typeof newCode>>) => enter(await askToSignIn('code', proof));

/** The disk has no room for values with this key. */
function refuse(key: string) {
  const { put } = IDBObjectStore.prototype;
  return vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(function (this: IDBObjectStore, value, itsKey) {
    if (String(itsKey).includes(key)) throw new DOMException('full', 'QuotaExceededError');
    return put.call(this, value, itsKey);
  });
}

test.each([
  ['the token cannot be kept', () => refuse('auth_token'), '登录信息无法保存，请清理设备的存储空间后重试'],
  ['the record cannot be kept', () => refuse('user_info'), '用户信息本地保存失败，请重试登录'],
  ['the data do not come', () => planFaults({ route: '/fn/', outcome: 500 }), /./],
])('when %s, nothing is left of the session, and the same code is good for another try', async (_what, fail, said) => {
  const proof = await newCode();
  const asked = vi.spyOn(authApi, 'loginWithCode');
  const failure = await fail();
  await expect(signInWith(proof)).rejects.toThrow(said);
  expect(await storage.get(STORAGE_KEYS.TOKEN)).toBeNull();
  expect(await readStoredLearner()).toBeNull();
  expect(await useUserStore.getState().restoreFromCache()).toBe(false);

  failure?.mockRestore();
  await planFaults();
  await signInWith(proof);
  expect(useUserStore.getState()).toMatchObject({ isLoggedIn: true, user: { phone: proof.phone } });
  expect(asked).toHaveBeenCalledOnce(); // services take a code only once
});

test('one failure on the way of the data is forgiven, and the session is there after a restart', async () => {
  const proof = await newCode();
  await planFaults({ route: '/fn/mistake', outcome: 500, times: 1 });
  await signInWith(proof);
  useUserStore.setState(useUserStore.getInitialState(), true);
  expect(await useUserStore.getState().restoreFromCache()).toBe(true);
});

test('coming back to the app in the middle of signing in restores nothing', async () => {
  useStartUp.setState({ phase: 'ready' });
  // A restore would end the session with this.
  await planFaults({ route: '/app/api/auth/user', outcome: 401 }, { route: '/fn/', delayMs: 50 });
  const entered = signInWith(await newCode());
  await vi.waitFor(async () => expect(await readStoredLearner()).not.toBeNull());
  await Promise.all([resumeInForeground(), entered]);
  expect(useUserStore.getState().isLoggedIn).toBe(true);
  expect(await storage.get(STORAGE_KEYS.TOKEN)).not.toBeNull();
});
