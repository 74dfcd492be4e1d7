/*
 * Identifies a browser by its user agent, read once on loading, and leaves the ids empty.
 */
import { appPackage } from './appPackage';
import type { DeviceIdentity } from './deviceIdentity';

// In this order, since Edge's user agent also contains "Chrome" and "Safari".
const BROWSERS = [/Edg/, /Firefox/, /Chrome/, /Safari/];
/**
 * Android's user agent also contains "Linux", and an iPhone's "Mac", so these two come later.
 */
const SYSTEMS = [/Android/, /iPhone|iPad/, /Windows/, /Mac/, /Linux/];

/**
 * The order of the list decides, not that of the user agent.
 */
const found = (names: readonly RegExp[]): string =>
  names.flatMap((name) => name.exec(navigator.userAgent)?.[0] ?? [])[0] ?? '';

const browser = found(BROWSERS).replace('Edg', 'Edge');
const system = found(SYSTEMS);

export const deviceIdentity = {
  systemId: () => '',
  installedAt: async () => '',
  names: [browser, '浏览器'],
  models: [browser && system ? `${browser}（${system}）` : browser || system],
  appVersion: appPackage.version,
  client: { deviceType: 'web', platform: 'web', clientType: 'web', clientName: '网页端' },
} satisfies DeviceIdentity;
