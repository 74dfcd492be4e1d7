import type { ImageLibrary, PickedAsset } from './imageLibrary';

const granted = { granted: true, canAskAgain: false };

export const imageLibrary = {
  asksPermission: false,
  getPermission: async () => granted,
  requestPermission: async () => granted,
  pick: () =>
    new Promise<PickedAsset | null>((resolve) => {
      const input = document.createElement('input');
      input.type = 'file';
      input.accept = 'image/*';
      input.oncancel = () => resolve(null);
      input.onchange = () => {
        const file = input.files?.[0];
        resolve(
          file
            ? { uri: URL.createObjectURL(file), fileName: file.name, mimeType: file.type, fileSize: file.size }
            : null,
        );
      };
      input.click();
    }),
} satisfies ImageLibrary;
