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
  /**
   * Whether reading pictures takes a permission. In a browser it doesn't: the app only gets the picture that the
   * learner picks.
   */
  asksPermission: boolean;
  getPermission(): Promise<LibraryPermission>;
  requestPermission(): Promise<LibraryPermission>;
  /** Lets the learner pick a picture; null when they cancel. */
  pick(options: PickOptions): Promise<PickedAsset | null>;
  /** Draws the picture into a new file, without the photo's hidden data such as place, time and device. */
  redraw(asset: PickedAsset, options: DrawOptions): Promise<DrawnPicture>;
};

/**
 * Types that may be transparent are saved as WebP: a JPEG would show transparent parts black, and a photo as PNG would
 * be too large to upload.
 */
const MAY_BE_SEE_THROUGH = /^image\/(png|gif|webp)$/;

export const imageLibrary = {
  asksPermission: true,
  getPermission: async (): Promise<LibraryPermission> => ({
    ...(await getMediaLibraryPermissionsAsync()),
    // Always true: expo-image-picker's value is wrong after a learner has closed Android's dialog without an answer.
    canAskAgain: true,
  }),
  requestPermission: () => requestMediaLibraryPermissionsAsync(),
  async pick(options) {
    // If Android has ended the app while the learner was choosing, the picture is delivered now, and they needn't
    // choose again.
    const chosen = await getPendingResultAsync();
    if (chosen && 'assets' in chosen && chosen.assets?.[0]) return chosen.assets[0];
    // Quality 1: not compressed here but by `redraw`, which also removes the place where a photo was taken.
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
