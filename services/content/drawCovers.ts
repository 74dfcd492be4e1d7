/**
 * `npx node services/content/drawCovers.ts` draws the book covers that are missing or show an old title. To draw
 * others again, add the books' ids or `--all`. A Chinese font is needed.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { chromium } from '@playwright/test';
import { findBrowser } from '../../scripts/browser.ts';
import { readCatalogue } from './books.ts';
import { coverPage, height, width } from './coverArt.ts';
import { noteCoverTitles, readCoverTitles } from './coverTitles.ts';
import { readSources } from './source.ts';

const folder = join(import.meta.dirname, 'covers');
const asked = process.argv.slice(2);
const titles = readCoverTitles(folder);

/**
 * Places are numbered before any book is filtered out, so a book has the same palette whichever
 * others are drawn. Without arguments, a book is drawn if titles.txt has another title or no line
 * for its id; the pictures themselves aren't checked.
 */
const books = [...readCatalogue(readSources()).books.values()]
  .map((book, place) => ({ ...book, place }))
  .filter((book) => book.noCover === undefined)
  .filter(({ id, name }) => (asked.length ? asked.includes('--all') || asked.includes(id) : titles.get(id) !== name));
mkdirSync(folder, { recursive: true });

const browser = await chromium.launch({ executablePath: findBrowser() });
/**
 * The scale of 1.2 makes pictures of 432 by 600 pixels from a page of 360 by 500.
 */
const page = await browser.newPage({ viewport: { width, height }, deviceScaleFactor: 1.2 });
for (const book of books) {
  await page.setContent(coverPage(book, book.place));
  await page.evaluate(() => document.fonts.ready);
  const picture = (await page.screenshot()).toString('base64');
  // Playwright's screenshot is a PNG, so the browser itself converts it to WebP. The bytes travel
  // as base64 text in both directions, because `evaluate` has to serialise what it passes.
  const webp = await page.evaluate(async (data) => {
    const image = new Image();
    image.src = `data:image/png;base64,${data}`;
    await image.decode();
    const canvas = new OffscreenCanvas(image.width, image.height);
    canvas.getContext('2d')?.drawImage(image, 0, 0);
    const bytes = new Uint8Array(
      await (await canvas.convertToBlob({ type: 'image/webp', quality: 0.8 })).arrayBuffer(),
    );
    return bytes.toBase64();
  }, picture);
  writeFileSync(join(folder, `${book.id}.webp`), Buffer.from(webp, 'base64'));
}
await browser.close();
// Titles are noted after the loop, so a run that fails midway leaves titles.txt as it was.
noteCoverTitles(
  folder,
  books.map(({ id, name }) => [id, name]),
);
console.log(`${books.length} covers drawn`);
