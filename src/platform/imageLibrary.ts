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
  // Only Android itself knows whether it still asks, and tells by doing so. The package takes a question that was swiped
  // away for a refusal for good, and keeps that note on the learner's next phone too.
  getPermission: async (): Promise<LibraryPermission> => ({
    ...(await getMediaLibraryPermissionsAsync()),
    canAskAgain: true,
  }),
  requestPermission: () => requestMediaLibraryPermissionsAsync(),
  async pick(options) {
    const result = await launchImageLibraryAsync({ ...options, mediaTypes: ['images'] });
    return result.canceled ? null : (result.assets[0] ?? null);
  },
} satisfies ImageLibrary;
