import {
  getMediaLibraryPermissionsAsync,
  launchImageLibraryAsync,
  requestMediaLibraryPermissionsAsync,
} from 'expo-image-picker';

export type LibraryPermission = { granted: boolean; canAskAgain: boolean };
export type PickOptions = { allowsEditing: boolean; aspect?: [number, number]; quality: number };
export type PickedAsset = {
  uri?: string;
  fileName?: string | null;
  mimeType?: string | null;
  fileSize?: number | null;
};

export type ImageLibrary = {
  /** Whether the device guards its pictures; a browser hands out just what the learner picks. */
  asksPermission: boolean;
  getPermission(): Promise<LibraryPermission>;
  requestPermission(): Promise<LibraryPermission>;
  /** Null when the learner leaves without a picture. */
  pick(options: PickOptions): Promise<PickedAsset | null>;
};

export const imageLibrary = {
  asksPermission: true,
  getPermission: () => getMediaLibraryPermissionsAsync(),
  requestPermission: () => requestMediaLibraryPermissionsAsync(),
  async pick(options) {
    const result = await launchImageLibraryAsync({ ...options, mediaTypes: ['images'] });
    return result.canceled ? null : (result.assets[0] ?? null);
  },
} satisfies ImageLibrary;
