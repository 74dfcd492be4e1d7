/*
 * Reads the app's details from the Expo config once, on load. Without a config, extra is still an
 * object.
 */
import Constants from 'expo-constants';

export type AppPackage = {
  name?: string;
  version?: string;
  build?: string;
  extra: Record<string, unknown>;
  /** The site's address; missing on Android. */
  origin?: string;
};

export const appPackage: AppPackage = {
  name: Constants.expoConfig?.name,
  version: Constants.expoConfig?.version,
  build: Constants.expoConfig?.android?.versionCode?.toString(),
  extra: Constants.expoConfig?.extra ?? {},
};
