import { drawJpeg } from './drawJpeg';
import type { ImageLibrary, PickedAsset } from './imageLibrary';

const granted = { granted: true, canAskAgain: false };

/** Pictures with more pixels are refused, since even a small file can claim more than fit into memory. */
const MAX_PIXELS = 70_000_000;

let field: HTMLInputElement | undefined;

/** iPhones only return a picture to a file input that is part of the document. */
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
      input.value = ''; // otherwise choosing the same picture again fires no event
      input.oncancel = () => resolve(null);
      input.onchange = () => {
        const file = input.files?.[0];
        resolve(file ? { uri: URL.createObjectURL(file), fileName: file.name, mimeType: file.type } : null);
      };
      input.click();
    }),
  async redraw({ uri }, { longestSide, quality }) {
    const image = new Image();
    try {
      await new Promise((resolve, reject) => {
        Object.assign(image, { onload: resolve, onerror: reject, src: uri });
      });
      const { naturalWidth, naturalHeight } = image;
      if (naturalWidth * naturalHeight > MAX_PIXELS) throw new Error('Too many pixels to draw');
      const scale = Math.min(1, longestSide / Math.max(naturalWidth, naturalHeight));
      const [width, height] = [naturalWidth, naturalHeight].map((side) => Math.max(1, Math.round(side * scale)));
      const file = await drawJpeg(image, { width: width!, height: height!, quality });
      return { uri: URL.createObjectURL(file), type: file.type, size: file.size };
    } finally {
      URL.revokeObjectURL(uri);
    }
  },
} satisfies ImageLibrary;
