import { Asset, requestPermissionsAsync } from 'expo-media-library';
import type { LibraryPermission } from './imageLibrary';

export type PhotoAlbum = {
  requestPermission(): Promise<LibraryPermission>;
  add(file: string): Promise<unknown>;
};

export const photoAlbum = {
  requestPermission: () => requestPermissionsAsync(true), // only to add pictures, not to read the learner's photos
  add: (file) => Asset.create(file),
} satisfies PhotoAlbum;
