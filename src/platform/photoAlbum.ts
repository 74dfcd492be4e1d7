import { Asset, requestPermissionsAsync } from 'expo-media-library';
import type { LibraryPermission } from './imageLibrary';

/** The device's photo album. The app can only add pictures. */
export type PhotoAlbum = {
  requestPermission(): Promise<LibraryPermission>;
  add(file: string): Promise<unknown>;
};

export const photoAlbum = {
  requestPermission: () => requestPermissionsAsync(true),
  add: (file) => Asset.create(file),
} satisfies PhotoAlbum;
