import { getAndroidId, getInstallationTimeAsync, nativeApplicationVersion } from 'expo-application';
import { brand, designName, deviceName, manufacturer, modelName, productName } from 'expo-device';

/** What tells this device from the learner's others. */
export type DeviceIdentity = {
  /** The system's own id for the device; "" where there is none. May throw. */
  systemId(): string;
  /** When the app was installed here: later than before if it was removed and came back. "" in a browser. */
  installedAt(): Promise<string>;
  /** What the device may be called, the best first. */
  names: readonly (string | null)[];
  models: readonly (string | null)[];
  appVersion: string | null | undefined;
  /** How the list of signed-in devices tells an installed app from a browser. */
  client: { deviceType: string; platform: string; clientType: string; clientName: string };
};

export const deviceIdentity = {
  systemId: getAndroidId,
  installedAt: async () => (await getInstallationTimeAsync()).toISOString(),
  names: [brand, manufacturer, deviceName],
  models: [modelName, designName, productName],
  appVersion: nativeApplicationVersion,
  client: { deviceType: 'mobile', platform: 'android', clientType: 'app', clientName: 'Android端' },
} satisfies DeviceIdentity;
