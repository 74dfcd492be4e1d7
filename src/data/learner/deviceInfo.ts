import { STORAGE_KEYS } from '@/app/config/constants';
import { storage } from '@/app/storage';
import { firstNonEmpty, toText } from '@/app/values/values';
import { deviceIdentity } from '@/platform/deviceIdentity';
import { randomBytes } from '@/platform/randomBytes';
import { withoutPhone } from './madeUpId';

// Identifies and describes this device, for example in the learner's list of devices.

function systemId(warning: string): string {
  try {
    return deviceIdentity.systemId();
  } catch (error) {
    console.warn(warning, error);
    return '';
  }
}

/** For devices without a system id, such as browsers. */
async function readMadeUpId(): Promise<string> {
  const stored = toText(await storage.get(STORAGE_KEYS.DEVICE_ID));
  const id = withoutPhone(stored);
  if (id !== stored) await storage.set(STORAGE_KEYS.DEVICE_ID, id);
  return id;
}

async function makeUpId(): Promise<string> {
  // The id must be hard to guess: with it, others could lock the learner out by wrong passwords.
  const id = `device_${Date.now()}${randomBytes(8).join('')}`;
  await storage.set(STORAGE_KEYS.DEVICE_ID, id);
  return id;
}

export async function getLoginDeviceInfo() {
  const deviceId = systemId('[LoginDeviceInfo] Failed to resolve native device id:');
  return {
    deviceId: deviceId || (await readMadeUpId()) || (await makeUpId()),
    deviceName: firstNonEmpty(...deviceIdentity.names) || 'Android',
    deviceModel: firstNonEmpty(...deviceIdentity.models),
    ...deviceIdentity.client,
    appVersion: firstNonEmpty(deviceIdentity.appVersion),
  };
}

/** "" in a browser before the first sign-in. */
export const getCurrentDeviceId = async (): Promise<string> =>
  systemId('[LoginDeviceInfo] getCurrentDeviceId failed:') || readMadeUpId();

/** Changes with each installation, so that the app can tell when its data come from a backup. */
export async function getInstallationId(): Promise<string> {
  const installedAt = await deviceIdentity.installedAt().catch(() => ''); // the device's id alone is nearly as good
  return [await getCurrentDeviceId(), installedAt].filter(Boolean).join(' ');
}

export const isThisInstallation = async (id: string | null): Promise<boolean> => id === (await getInstallationId());
