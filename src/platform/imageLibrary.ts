import { File } from 'expo-file-system';
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import {
  getMediaLibraryPermissionsAsync,
  getPendingResultAsync,
  launchImageLibraryAsync,
  requestMediaLibraryPermissionsAsync,
} from 'expo-image-picker';

export type LibraryPermission = { granted: boolean; canAskAgain: boolean };
export type PickOptions = { allowsEditing: boolean; aspect?: [number, number] };
export type PickedAsset = { uri: string; fileName?: string | null; mimeType?: string | null };
export type DrawnPicture = { uri: string; type: string; size: number };
export type DrawOptions = { longestSide: number; quality: number };

export type ImageLibrary = {
  /** Whether the device guards its pictures; a browser hands out just what the learner picks. */
  asksPermission: boolean;
  getPermission(): Promise<LibraryPermission>;
  requestPermission(): Promise<LibraryPermission>;
  /** Null when the learner leaves without a picture. */
  pick(options: PickOptions): Promise<PickedAsset | null>;
  /** The same picture in a file that tells nothing else: a photo has its place, time and device. */
  redraw(asset: PickedAsset, options: DrawOptions): Promise<DrawnPicture>;
};

/** In a JPEG, what is see-through would be black; and as a PNG, a photo is too large to be sent. */
const MAY_BE_SEE_THROUGH = /^image\/(png|gif|webp)$/;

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
    // Android may have ended the app while the learner was choosing: who asks again needn't choose again.
    const chosen = await getPendingResultAsync();
    if (chosen && 'assets' in chosen && chosen.assets?.[0]) return chosen.assets[0];
    // At full quality: a photo that the package compresses keeps the place where it was taken.
    const result = await launchImageLibraryAsync({ ...options, quality: 1, mediaTypes: ['images'] });
    return result.canceled ? null : (result.assets[0] ?? null);
  },
  async redraw({ uri, mimeType }, { longestSide, quality }) {
    const format = MAY_BE_SEE_THROUGH.test(mimeType ?? '') ? SaveFormat.WEBP : SaveFormat.JPEG;
    const drawing = ImageManipulator.manipulate(uri, { maxWidth: longestSide, maxHeight: longestSide });
    const picture = await drawing.renderAsync();
    const file = await picture.saveAsync({ format, compress: quality });
    for (const shared of [drawing, picture]) shared.release(); // each has all pixels
    return { uri: file.uri, type: `image/${format}`, size: new File(file.uri).size };
  },
} satisfies ImageLibrary;
