/*
 * Turns an element of the page into a JPEG and resolves to an object URL for it. The element is
 * cloned, and computed styles and background pictures are written into the clone, since an SVG
 * loaded as an image reaches neither the page's style sheets nor outside addresses. The finished
 * SVG is decoded as an image, which `drawJpeg` then draws.
 */
import { drawJpeg } from './drawJpeg';
import type { TakeViewPicture } from './viewPicture';

async function toDataAddress(address: string): Promise<string> {
  const picture = await (await fetch(address)).blob();
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(picture);
  });
}

/**
 * Walks both trees in step, so `to` must have the same children in the same order as `from`.
 */
async function embedStylesAndPictures(from: Element, to: Element): Promise<void> {
  const look = getComputedStyle(from);
  const { style } = to as HTMLElement;
  for (const name of look) style.setProperty(name, look.getPropertyValue(name));
  const background = /^url\("(.+)"\)$/.exec(look.backgroundImage)?.[1];
  if (background) {
    const data = await toDataAddress(background).catch(() => ''); // its server allows no access
    style.backgroundImage = data ? `url("${data}")` : 'none';
  }
  to.removeAttribute('src');
  await Promise.all([...from.children].map((child, index) => embedStylesAndPictures(child, to.children[index]!)));
}

/** Browsers can't draw an element onto a canvas, but they can draw an SVG that contains it. */
export const takeViewPicture = (async (view, { width, height, quality }) => {
  const element = view.current as unknown as HTMLElement;
  const { offsetWidth, offsetHeight } = element;
  const copy = element.cloneNode(true) as HTMLElement;
  await embedStylesAndPictures(element, copy);
  copy.style.margin = '0';
  // The view box has the element's own size: a 300 × 400 view asked for at 600 × 800 is doubled.
  // Other proportions stretch it.
  const drawing =
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" ` +
    `viewBox="0 0 ${offsetWidth} ${offsetHeight}" preserveAspectRatio="none">` +
    `<foreignObject width="100%" height="100%">${new XMLSerializer().serializeToString(copy)}</foreignObject></svg>`;
  const image = new Image();
  image.src = `data:image/svg+xml;charset=utf-8,${encodeURIComponent(drawing)}`;
  await image.decode();
  // The picture stays in memory until this address is revoked or the page is closed.
  return URL.createObjectURL(await drawJpeg(image, { width, height, quality }));
}) satisfies TakeViewPicture;
