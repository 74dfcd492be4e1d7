import Constants from 'expo-constants';
import type { AppPackage } from './appPackage';

/** An address that begins with "/" means the host that the page came from. */
function completeAddress(value: unknown): unknown {
  return typeof value === 'string' && /^\/(?!\/)/.test(value) ? window.location.origin + value : value;
}

const { expoConfig } = Constants;

export const appPackage: AppPackage = {
  name: expoConfig?.name,
  version: expoConfig?.version,
  extra: Object.fromEntries(
    Object.entries(expoConfig?.extra ?? {}).map(([key, value]) => [key, completeAddress(value)]),
  ),
};
