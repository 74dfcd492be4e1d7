import { getAndroidId, getInstallationTimeAsync, nativeApplicationVersion } from 'expo-application';
import { brand, designName, deviceName, manufacturer, modelName, productName } from 'expo-device';

export type DeviceIdentity = {
  /** Android's id for the device; "" in a browser. Can throw an error. */
  systemId(): string;
  /** Changes when the app is removed and installed again; "" in a browser. */
  installedAt(): Promise<string>;
  names: readonly (string | null)[];
  models: readonly (string | null)[];
  appVersion: string | null | undefined;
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
