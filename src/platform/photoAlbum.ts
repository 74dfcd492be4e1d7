import { Asset, requestPermissionsAsync } from 'expo-media-library';
import type { LibraryPermission } from './imageLibrary';

export type PhotoAlbum = {
  requestPermission(): Promise<LibraryPermission>;
  add(file: string): Promise<unknown>;
};

export const photoAlbum = {
  requestPermission: () => requestPermissionsAsync(true),
  add: (file) => Asset.create(file),
} satisfies PhotoAlbum;
