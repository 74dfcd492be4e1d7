// `npm run pictures` draws assets/images from assets/drawings, and needs a Chinese font. `npm run pictures avatar` draws
// only one of them.
import { readdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { chromium } from '@playwright/test';
import sharp from 'sharp';
import { findBrowser } from './browser.ts';

const assets = join(import.meta.dirname, '../assets');
const asked = process.argv.slice(2);
const names = readdirSync(join(assets, 'drawings'), { recursive: true, encoding: 'utf8' })
  .filter((file) => file.endsWith('.svg') && !file.startsWith('parts'))
  .map((file) => file.slice(0, -'.svg'.length).replaceAll('\\', '/'))
  .filter((name) => !asked.length || asked.includes(name));

const browser = await chromium.launch({
  executablePath: findBrowser(),
  args: ['--allow-file-access-from-files'], // drawings share the parts in drawings/parts
});
const page = await browser.newPage();
for (const name of names) {
  await page.goto(pathToFileURL(join(assets, 'drawings', `${name}.svg`)).href);
  const [width, height] = await page.evaluate(() =>
    ['width', 'height'].map((side) => Number(document.documentElement.getAttribute(side))),
  );
  if (!width || !height) throw new Error(`${name}.svg has no width and height`);
  await page.setViewportSize({ width, height });
  await page.evaluate(() => document.fonts.ready.then(() => undefined));
  // A palette of 256 colours makes the files smaller by two thirds.
  const png = await sharp(await page.screenshot({ omitBackground: true }))
    .png({ palette: true, dither: 0, effort: 10, compressionLevel: 9 })
    .toBuffer();
  // Expo makes the icons for home screens and browser tabs from PNG files.
  const [type, picture] = name.endsWith('icon')
    ? ['png', png]
    : ['webp', await sharp(png).webp({ lossless: true, quality: 100, effort: 6 }).toBuffer()];
  writeFileSync(join(assets, 'images', `${name}.${type}`), picture);
  console.log(`${name}.${type}  ${width} × ${height}  ${(picture.length / 1024).toFixed(1)} KB`);
}
await browser.close();
