import { Asset, requestPermissionsAsync } from 'expo-media-library';
import type { LibraryPermission } from './imageLibrary';

/** Where a learner keeps pictures; the app only adds to it. */
export type PhotoAlbum = {
  requestPermission(): Promise<LibraryPermission>;
  add(file: string): Promise<unknown>;
};

export const photoAlbum = {
  requestPermission: () => requestPermissionsAsync(true),
  add: (file) => Asset.create(file),
} satisfies PhotoAlbum;
