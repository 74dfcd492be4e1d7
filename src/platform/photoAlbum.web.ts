/*
 * Saves a picture as a browser download, by clicking a link that is never added to the page.
 */
import type { PhotoAlbum } from './photoAlbum';

export const photoAlbum = {
  requestPermission: async () => ({ granted: true, canAskAgain: false }),
  async add(file) {
    const link = document.createElement('a');
    link.href = file;
    link.download = `lexivo-${Date.now()}.jpg`;
    link.click();
    return link.download;
  },
} satisfies PhotoAlbum;
