import { appPackage } from './appPackage';
import type { DeviceIdentity } from './deviceIdentity';

// A browser names itself after all whose pages it can show: the first that fits is the real one.
const BROWSERS = [/Edg/, /Firefox/, /Chrome/, /Safari/];
const SYSTEMS = [/Android/, /iPhone|iPad/, /Windows/, /Mac/, /Linux/];

const found = (names: readonly RegExp[]): string =>
  names.flatMap((name) => name.exec(navigator.userAgent)?.[0] ?? [])[0] ?? '';

export const deviceIdentity = {
  systemId: () => '',
  installedAt: async () => '',
  names: [found(BROWSERS).replace('Edg', 'Edge')],
  models: [found(SYSTEMS)],
  appVersion: appPackage.version,
} satisfies DeviceIdentity;
