import Constants from 'expo-constants';

/** The app's name, version and configuration, fixed when it was built. */
export type AppPackage = {
  name?: string;
  version?: string;
  /** Android's `versionCode`, by which app stores order releases. */
  build?: string;
  extra: Record<string, unknown>;
  /** In a browser: the address of the site that the app was loaded from. */
  origin?: string;
};

export const appPackage: AppPackage = {
  name: Constants.expoConfig?.name,
  version: Constants.expoConfig?.version,
  build: Constants.expoConfig?.android?.versionCode?.toString(),
  extra: Constants.expoConfig?.extra ?? {},
};
