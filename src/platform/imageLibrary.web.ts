import type { ImageLibrary, PickedAsset } from './imageLibrary';

const granted = { granted: true, canAskAgain: false };

let field: HTMLInputElement | undefined;

/** It stands in the document: an iPhone forgets one that doesn't, and the chosen picture never arrives. */
function createField(): HTMLInputElement {
  const input = document.createElement('input');
  input.type = 'file';
  input.accept = 'image/*';
  input.hidden = true;
  return document.body.appendChild(input);
}

export const imageLibrary = {
  asksPermission: false,
  getPermission: async () => granted,
  requestPermission: async () => granted,
  pick: () =>
    new Promise<PickedAsset | null>((resolve) => {
      const input = (field ??= createField());
      input.value = ''; // the same picture may be chosen again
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
