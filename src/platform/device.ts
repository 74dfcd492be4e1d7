import { Platform, StatusBar } from 'react-native';
import { deviceName } from 'expo-device';

/** What the screen helpers say of the system. */
export type Device = { systemVersion: number; name: string; statusBarHeight: number };

export const device: Device = {
  systemVersion: Number(Platform.Version),
  name: deviceName ?? '',
  statusBarHeight: StatusBar.currentHeight ?? 0,
};
