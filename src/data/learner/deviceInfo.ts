import { STORAGE_KEYS } from '@/app/config/constants';
import { storage } from '@/app/storage';
import { firstText, toText } from '@/app/values/values';
import { deviceIdentity } from '@/platform/deviceIdentity';
import { randomBytes } from '@/platform/randomBytes';
import { withoutPhone } from './madeUpId';

// What the account service is told of this device, so that a learner finds it in the list of signed-in devices.

function systemId(warning: string): string {
  try {
    return deviceIdentity.systemId();
  } catch (error) {
    console.warn(warning, error);
    return '';
  }
}

/** The id of a device that has none of its own. It lasts until everybody has signed out. */
async function readMadeUpId(): Promise<string> {
  const stored = toText(await storage.get(STORAGE_KEYS.DEVICE_ID));
  const id = withoutPhone(stored);
  if (id !== stored) await storage.set(STORAGE_KEYS.DEVICE_ID, id);
  return id;
}

async function makeUpId(): Promise<string> {
  // Tries at a password are counted by this id. Others who know when somebody signed in could guess the time alone.
  const id = `device_${Date.now()}${randomBytes(8).join('')}`;
  await storage.set(STORAGE_KEYS.DEVICE_ID, id);
  return id;
}

export async function getLoginDeviceInfo() {
  const deviceId = systemId('[LoginDeviceInfo] Failed to resolve native device id:');
  return {
    deviceId: deviceId || (await readMadeUpId()) || (await makeUpId()),
    deviceName: firstText(...deviceIdentity.names) || 'Android',
    deviceModel: firstText(...deviceIdentity.models),
    ...deviceIdentity.client,
    appVersion: firstText(deviceIdentity.appVersion),
  };
}

/** This device's id as the account service knows it; "" until a device without its own asks for a code or signs in. */
export const getCurrentDeviceId = async (): Promise<string> =>
  systemId('[LoginDeviceInfo] getCurrentDeviceId failed:') || readMadeUpId();

/**
 * This device and the app's installation on it. A newly installed app may find a learner's data from an old backup:
 * what is missing there was never removed.
 */
export async function getInstallationId(): Promise<string> {
  const installedAt = await deviceIdentity.installedAt().catch(() => ''); // the device's id alone tells nearly as much
  return [await getCurrentDeviceId(), installedAt].filter(Boolean).join(' ');
}

/** Whether the id is that of `getInstallationId`, also as an earlier version wrote it. */
export const isThisInstallation = async (id: string | null): Promise<boolean> =>
  typeof id === 'string' && withoutPhone(id) === (await getInstallationId());
