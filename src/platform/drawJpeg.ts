/**
 * Scales a loaded picture to the given size and encodes it as a JPEG. It is drawn on white, since
 * JPEG has no transparency, and a failed encoding throws an error.
 */
type Size = { width: number; height: number; quality: number };

export async function drawJpeg(image: HTMLImageElement, { width, height, quality }: Size): Promise<Blob> {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const context = canvas.getContext('2d');
  if (context) context.fillStyle = 'white';
  context?.fillRect(0, 0, width, height);
  context?.drawImage(image, 0, 0, width, height);
  const file = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', quality));
  if (!file) throw new Error('The browser made no picture');
  return file;
}
