import { Asset, requestPermissionsAsync } from 'expo-media-library';
import { releaseCapture } from 'react-native-view-shot';
import type { LibraryPermission } from './imageLibrary';

export type PhotoAlbum = {
  requestPermission(): Promise<LibraryPermission>;
  /** Saves a picture from `takeViewPicture`. */
  add(file: string): Promise<unknown>;
};

export const photoAlbum = {
  requestPermission: () => requestPermissionsAsync(true), // only to add pictures, not to read the learner's photos
  async add(file) {
    await Asset.create(file);
    releaseCapture(file); // the album has a copy of its own
  },
} satisfies PhotoAlbum;
