import Constants from 'expo-constants';

/** The app package's name, version and build-time configuration. */
export type AppPackage = {
  name?: string;
  version?: string;
  /** The number that the app store counts releases by. */
  build?: string;
  extra: Record<string, unknown>;
  /** Where a browser got the app from. */
  origin?: string;
};

export const appPackage: AppPackage = {
  name: Constants.expoConfig?.name,
  version: Constants.expoConfig?.version,
  build: Constants.expoConfig?.android?.versionCode?.toString(),
  extra: Constants.expoConfig?.extra ?? {},
};
