/*
 * Loads the signed-in devices and leads the learner through signing one out. Choosing a device
 * sets the target and asks either for an SMS code or, shortly after an earlier verification, for a
 * plain confirmation. Both ways end in the same request, after which the device is taken from the
 * local list without loading it again. Requests to sign out share one guard, and dismissing is
 * blocked while one runs.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useMemo, useState } from 'react';
import { showToast } from '@/app/components/notify';
import { callAuthDeviceListApi, callAuthDeviceLogoutApi } from '@/data/user/sessionApi';
import { readAccessToken } from '@/app/requests/accessToken';
import { getUserFriendlyErrorMessage, messageOf, statusOf } from '@/app/requests/errorWording';
import { isUnanswered, useAskUntilAnswered } from '@/app/screen/useAskUntilAnswered';
import { useOneAtATime } from '@/app/screen/useOneAtATime';
import { CODE_LENGTH, DEVICE_LOGOUT_MINUTES } from '@/app/values/smsCode';
import { toText } from '@/app/values/values';
import { getCurrentDeviceId } from '@/data/learner/deviceInfo';
import { useUserStore } from '@/data/user/useUserStore';
import { askAccountService, useSmsCode } from '../useSmsCode';
import { buildDeviceGroups, type DeviceItem, normalizeDeviceList } from './deviceList';

/** Setting the device's clock back doesn't prolong the verification by SMS code. */
const isStillVerified = (verifiedAt: number | null, now: number): boolean =>
  verifiedAt !== null && now >= verifiedAt && now - verifiedAt < DEVICE_LOGOUT_MINUTES * 60_000;

/**
 * The raw error is kept, because its wording and the question whether the service answered at all
 * are both derived from it later.
 */
type List = { loading: boolean; failure: unknown; devices: DeviceItem[]; deviceId: string };

/** Logs only the error's message, since the reply can contain phone numbers and device ids. */
const log = (what: string, error: unknown) =>
  console.warn(`[DeviceManagement] ${what} failed:`, statusOf(error) || '', messageOf(error));

/**
 * A missing token is thrown like a failed request, so the page shows it through the same error
 * path.
 */
async function fetchDevices(): Promise<Pick<List, 'devices' | 'deviceId'>> {
  const [token, deviceId] = await Promise.all([readAccessToken(), getCurrentDeviceId()]);
  if (!token) throw new Error('请先登录后再查看设备管理');
  return { devices: normalizeDeviceList(await callAuthDeviceListApi(token)), deviceId };
}

/** Loads the list of devices whenever the page comes to the front. */
function useDeviceList() {
  const [list, setList] = useState<List>({ loading: true, failure: null, devices: [], deviceId: '' });
  const [attempt, setAttempt] = useState(0);
  useFocusEffect(
    useCallback(() => {
      void attempt; // a new attempt repeats the request
      // Belongs to this run of the effect alone. A reply that arrives after the page was left, or
      // after a retry began, is thereby ignored and can't overwrite newer data.
      let isInFront = true;
      // Keeps the old devices while loading. Only a failure empties the list.
      setList((last) => ({ ...last, loading: true, failure: null }));
      fetchDevices().then(
        (found) => isInFront && setList({ loading: false, failure: null, ...found }),
        (error) => {
          log('device-list request', error);
          if (!isInFront) return;
          setList({ loading: false, failure: error, devices: [], deviceId: '' });
        },
      );
      return () => {
        isInFront = false;
      };
    }, [attempt]),
  );
  const { loading, failure } = list;
  // A changed attempt gives useFocusEffect a new callback, which ends the former run and starts
  // another.
  const retry = () => setAttempt(attempt + 1);
  useAskUntilAnswered(!loading && isUnanswered(failure), fetchDevices, retry);
  return {
    ...list,
    error: failure ? getUserFriendlyErrorMessage(failure, '设备列表加载失败') : '',
    retry,
    remove: ({ id }: DeviceItem) =>
      setList((last) => ({ ...last, devices: last.devices.filter((device) => device.id !== id) })),
  };
}

/** Signing out a device needs an SMS code, but for some minutes afterwards only a confirmation. */
export function useDevices() {
  const { remove, devices, deviceId, ...list } = useDeviceList();
  // Grouping copies each item, so it is repeated only when the list or this device's id has
  // changed.
  const groups = useMemo(() => buildDeviceGroups(devices, deviceId), [devices, deviceId]);
  const [target, setTarget] = useState<DeviceItem | null>(null);
  const [question, setQuestion] = useState<'code' | 'confirm' | null>(null);
  const [isSigningOut, run] = useOneAtATime();
  const sms = useSmsCode();
  const phone = toText(useUserStore((state) => state.user?.phone));

  // The device leaves the list only after the service has agreed. If the request fails, the error
  // goes to the caller and the row stays.
  async function signOut(device: DeviceItem): Promise<void> {
    await callAuthDeviceLogoutApi(await readAccessToken(), device.recordId);
    remove(device);
  }

  // Leaves the target as it is, since the dialogs still take the device's name from it.
  function close(): void {
    setQuestion(null);
    sms.forgetCode();
  }

  // The code is checked first and the device signed out second, and a failure of either leaves the
  // dialog open with the reason at the code field.
  async function confirmWithCode(device: DeviceItem): Promise<void> {
    sms.setCodeError('');
    try {
      const payload = { phone, code: sms.code, deviceRecordId: device.recordId };
      await askAccountService('deviceLogout', payload, '验证码校验失败，请重试');
      await signOut(device);
      // Starts the period without codes only when both steps have succeeded. askToSignOut reads
      // this time for the next device.
      useUserStore.getState().updateDeviceLogoutVerified();
      close();
      showToast('已退出选中设备');
    } catch (error) {
      log('logout', error);
      sms.setCodeError(getUserFriendlyErrorMessage(error, '验证码校验或设备退出失败，请重试'));
    }
  }

  // This dialog has no field for an error, so a failure appears as a toast, and the dialog stays
  // open for another try.
  async function confirmDirectly(device: DeviceItem): Promise<void> {
    try {
      await signOut(device);
      close();
      showToast('已退出选中设备');
    } catch (error) {
      log('direct logout', error);
      showToast(getUserFriendlyErrorMessage(error, '设备退出失败，请重试'), 'error');
    }
  }

  return {
    ...list,
    groups,
    count: devices.length,
    phone,
    target,
    question,
    isSigningOut,
    sms,
    askToSignOut(device: DeviceItem) {
      setTarget(device);
      sms.forgetCode();
      // Read at the moment of the press, not when the page was drawn, so a verification made just
      // before counts.
      const { lastDeviceLogoutVerifiedAt } = useUserStore.getState();
      setQuestion(isStillVerified(lastDeviceLogoutVerifiedAt, Date.now()) ? 'confirm' : 'code');
    },
    dismiss() {
      // While a code is being sent or a device signed out, the dialog stays, so the result still
      // has a place to appear.
      if (!sms.isSendingCode && !isSigningOut) close();
    },
    async sendCode(): Promise<void> {
      if (!phone) return sms.setCodeError('当前账号缺少手机号，无法发送验证码');
      // Items without a record id are listed but can't be signed out, because the service needs
      // that id. The check stops here before an SMS is requested.
      if (!target?.recordId) return sms.setCodeError('设备信息缺失，无法发送验证码');
      const said = await sms.sendCode('sendCode', { phone, deviceRecordId: target.recordId });
      // A null brings no toast, whereas an empty text is replaced by the standard wording.
      if (said !== null) showToast(said || '设备退出验证码已发送');
    },
    async confirmCode(): Promise<void> {
      if (!target) return;
      if (!phone) return sms.setCodeError('当前账号缺少手机号，无法验证');
      if (!target.recordId) return sms.setCodeError('设备信息缺失，无法退出登录');
      // An incomplete code is refused here, without a request.
      if (sms.code.length !== CODE_LENGTH) return sms.setCodeError(`请输入 ${CODE_LENGTH} 位验证码`);
      await run(() => confirmWithCode(target));
    },
    // The way without a code still checks the record id, and reports its absence as a toast.
    async confirm(): Promise<void> {
      if (!target) return;
      if (!target.recordId) return showToast('设备信息缺失，无法退出登录', 'error');
      await run(() => confirmDirectly(target));
    },
  };
}
