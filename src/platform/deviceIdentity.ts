import { getAndroidId, getInstallationTimeAsync, nativeApplicationVersion } from 'expo-application';
import { brand, designName, deviceName, manufacturer, modelName, productName } from 'expo-device';

/** Data that tell this device from the learner's other ones. */
export type DeviceIdentity = {
  /** Android's id for this device; "" in a browser. May throw. */
  systemId(): string;
  /** When the app was installed, which changes when it's removed and installed again; "" in a browser. */
  installedAt(): Promise<string>;
  /** Names for the device, the best first. */
  names: readonly (string | null)[];
  models: readonly (string | null)[];
  appVersion: string | null | undefined;
  /** How the list of signed-in devices shows this one: as an Android app or a browser. */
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
