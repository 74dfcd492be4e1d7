import { Asset, requestPermissionsAsync } from 'expo-media-library';
import type { LibraryPermission } from './imageLibrary';

/** The app can add pictures, but not read them. */
export type PhotoAlbum = {
  requestPermission(): Promise<LibraryPermission>;
  add(file: string): Promise<unknown>;
};

export const photoAlbum = {
  requestPermission: () => requestPermissionsAsync(true),
  add: (file) => Asset.create(file),
} satisfies PhotoAlbum;
