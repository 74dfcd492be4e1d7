/*
 * Fills the same record for browsers, with the page's origin but no build.
 */
import Constants from 'expo-constants';
import type { AppPackage } from './appPackage';

const { expoConfig } = Constants;

export const appPackage: AppPackage = {
  name: expoConfig?.name,
  version: expoConfig?.version,
  extra: expoConfig?.extra ?? {},
  origin: window.location.origin,
};
