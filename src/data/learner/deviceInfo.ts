import { STORAGE_KEYS } from '@/app/config/constants';
import { storage } from '@/app/storage';
import { firstText, toText } from '@/app/values/values';
import { deviceIdentity } from '@/platform/deviceIdentity';
import { randomBytes } from '@/platform/randomBytes';
import { withoutPhone } from './madeUpId';

// Describes this device for the account service, so that a learner finds it in the list of signed-in devices.

function systemId(warning: string): string {
  try {
    return deviceIdentity.systemId();
  } catch (error) {
    console.warn(warning, error);
    return '';
  }
}

/** The stored id of a device without a system id, such as a browser; "" if there is none yet. */
async function readMadeUpId(): Promise<string> {
  const stored = toText(await storage.get(STORAGE_KEYS.DEVICE_ID));
  const id = withoutPhone(stored);
  if (id !== stored) await storage.set(STORAGE_KEYS.DEVICE_ID, id);
  return id;
}

async function makeUpId(): Promise<string> {
  // The service counts wrong passwords by this id. A random part keeps others from guessing the id and using up the
  // learner's tries.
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

/** This device's id for the account service. A browser gets its id at the first sign-in; before that, it's "". */
export const getCurrentDeviceId = async (): Promise<string> =>
  systemId('[LoginDeviceInfo] getCurrentDeviceId failed:') || readMadeUpId();

/**
 * An id for this installation of the app. If the id has changed, the data on the device may come from an old backup.
 */
export async function getInstallationId(): Promise<string> {
  const installedAt = await deviceIdentity.installedAt().catch(() => ''); // the device's id alone is nearly as good
  return [await getCurrentDeviceId(), installedAt].filter(Boolean).join(' ');
}

/** Whether an id is this installation's. Earlier versions wrote it in another way. */
export const isThisInstallation = async (id: string | null): Promise<boolean> =>
  typeof id === 'string' && withoutPhone(id) === (await getInstallationId());
