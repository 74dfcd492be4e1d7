/**
 * Draws the packaged pictures in assets/images from their sources in assets/drawings: `npm run pictures`, or
 * `npm run pictures avatar learning-share/grade-a` for some of them. A drawing's own width and height are the size of
 * its picture.
 * It uses the browser of the end-to-end tests, and needs a Chinese font.
 */
import { readdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { chromium } from '@playwright/test';
import { findBrowser } from './browser.ts';
import { palettePng } from './palettePng.ts';

const assets = join(import.meta.dirname, '../assets');
const asked = process.argv.slice(2);
const names = readdirSync(join(assets, 'drawings'), { recursive: true, encoding: 'utf8' })
  .filter((file) => file.endsWith('.svg') && !file.startsWith('parts'))
  .map((file) => file.slice(0, -'.svg'.length))
  .filter((name) => !asked.length || asked.includes(name));

const browser = await chromium.launch({
  executablePath: findBrowser(),
  args: ['--allow-file-access-from-files'], // drawings share the parts in drawings/parts
});
const page = await browser.newPage();
const canvas = await browser.newPage();
for (const name of names) {
  await page.goto(pathToFileURL(join(assets, 'drawings', `${name}.svg`)).href);
  const [width, height] = await page.evaluate(() =>
    ['width', 'height'].map((side) => Number(document.documentElement.getAttribute(side))),
  );
  if (!width || !height) throw new Error(`${name}.svg has no width and height`);
  await page.setViewportSize({ width, height });
  await page.evaluate(() => document.fonts.ready.then(() => undefined));
  const picture = palettePng(width, height, await pixelsOf(await page.screenshot({ omitBackground: true })));
  writeFileSync(join(assets, 'images', `${name}.png`), picture);
  console.log(`${name}.png  ${width} × ${height}  ${(picture.length / 1024).toFixed(1)} KB`);
}
await browser.close();

async function pixelsOf(png: Buffer): Promise<Uint8Array> {
  const pixels = await canvas.evaluate(async (data) => {
    const image = new Image();
    image.src = `data:image/png;base64,${data}`;
    await image.decode();
    const context = new OffscreenCanvas(image.width, image.height).getContext('2d');
    context?.drawImage(image, 0, 0);
    return new Uint8Array(context?.getImageData(0, 0, image.width, image.height).data ?? []).toBase64();
  }, png.toString('base64'));
  return Buffer.from(pixels, 'base64');
}
