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
  /** False in a browser: it gives the app only the picture that the learner picks, so no permission is needed. */
  asksPermission: boolean;
  getPermission(): Promise<LibraryPermission>;
  requestPermission(): Promise<LibraryPermission>;
  pick(options: PickOptions): Promise<PickedAsset | null>;
  /** Saves a copy without hidden data, such as the photo's place and time. */
  redraw(asset: PickedAsset, options: DrawOptions): Promise<DrawnPicture>;
};

/** Saved as WebP, since a JPEG would show transparent parts black. */
const CAN_BE_TRANSPARENT = /^image\/(png|gif|webp)$/;

export const imageLibrary = {
  asksPermission: true,
  getPermission: async (): Promise<LibraryPermission> => ({
    ...(await getMediaLibraryPermissionsAsync()),
    // expo-image-picker's value is wrong after Android's dialog was closed without an answer.
    canAskAgain: true,
  }),
  requestPermission: () => requestMediaLibraryPermissionsAsync(),
  async pick(options) {
    // If Android has ended the app during the choice, it delivers the picture now.
    const chosen = await getPendingResultAsync();
    if (chosen && 'assets' in chosen && chosen.assets?.[0]) return chosen.assets[0];
    // `redraw` compresses the picture later.
    const result = await launchImageLibraryAsync({ ...options, quality: 1, mediaTypes: ['images'] });
    return result.canceled ? null : (result.assets[0] ?? null);
  },
  async redraw({ uri, mimeType }, { longestSide, quality }) {
    const format = CAN_BE_TRANSPARENT.test(mimeType ?? '') ? SaveFormat.WEBP : SaveFormat.JPEG;
    const drawing = ImageManipulator.manipulate(uri, { maxWidth: longestSide, maxHeight: longestSide });
    const picture = await drawing.renderAsync();
    const file = await picture.saveAsync({ format, compress: quality });
    for (const shared of [drawing, picture]) shared.release(); // frees the memory of their pixels
    return { uri: file.uri, type: `image/${format}`, size: new File(file.uri).size };
  },
} satisfies ImageLibrary;
