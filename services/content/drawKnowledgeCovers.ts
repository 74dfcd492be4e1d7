/**
 * `npx node services/content/drawKnowledgeCovers.ts` draws the article covers that are missing or show an old text.
 * To draw others again, add the articles' ids or `--all`.
 */
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { chromium } from '@playwright/test';
import sharp from 'sharp';
import { findBrowser } from '../../scripts/browser.ts';
import { noteCoverTitles, readCoverTitles } from './coverTitles.ts';
import { articleCovers, readKnowledge, type Article } from './knowledge.ts';

const width = 800;
const height = 450;

/**
 * The largest font size for one, two or three lines. Other counts have no size here, so a cover
 * text must have one to three lines.
 */
const fontSizeByLineCount: Record<number, number> = { 1: 104, 2: 84, 3: 68 };

type Look = { paper: string; ink: string; accent: string; soft: string };

const looks: Look[] = [
  { paper: '#F1EDFF', ink: '#31206B', accent: '#7E5CFF', soft: '#D9CEFF' },
  { paper: '#E8F4FF', ink: '#123A63', accent: '#2F80ED', soft: '#C2E0FF' },
  { paper: '#E9F8F0', ink: '#134B36', accent: '#22A06B', soft: '#BDEBD3' },
  { paper: '#FFF3E0', ink: '#5A3410', accent: '#F2994A', soft: '#FFDDB0' },
  { paper: '#FFEEF1', ink: '#6B1D36', accent: '#E5537A', soft: '#FFCBD7' },
  { paper: '#E6F7F9', ink: '#0E4652', accent: '#1797A8', soft: '#B5E6EC' },
];

/**
 * Draws the cover text over two soft circles. The look gives the colours, and the place moves and
 * resizes the circles by fixed sums, so a cover comes out the same each time its place is the
 * same.
 */
function coverPage({ coverText }: Article, look: Look, place: number): string {
  const lines = coverText.split(' / ');
  const longest = Math.max(...lines.map((line) => line.length));
  // Long lines need smaller letters. For two lines with at most 14 letters, 1150 / 14 gives 82,
  // which is below 84 and wins. With 10 letters it gives 115, so 84 stays.
  const size = Math.min(fontSizeByLineCount[lines.length]!, Math.floor(1150 / longest));
  // The result lies between 90 and 609: place 4 gives 692, which leaves 172 and so 262. The lower
  // circle is mirrored, at 800 minus this.
  const left = 90 + ((place * 173) % 520);
  // "&" has to be replaced first, or the "&" of a new "&lt;" would be replaced too.
  const escape = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;');
  return `<body style="margin:0;width:${width}px;height:${height}px;overflow:hidden;background:${look.paper};position:relative">
    <svg width="${width}" height="${height}" style="position:absolute">
      <circle cx="${left}" cy="40" r="${110 + ((place * 37) % 60)}" fill="${look.soft}"/>
      <circle cx="${width - left}" cy="${height + 10}" r="${90 + ((place * 53) % 70)}" fill="${look.soft}"/>
      <rect x="56" y="${height - 58}" width="72" height="10" rx="5" fill="${look.accent}"/>
    </svg>
    <div style="position:absolute;inset:0 56px;display:flex;flex-direction:column;justify-content:center;gap:14px;
      font:700 ${size}px/1.12 'Noto Sans','Noto Sans CJK SC','DejaVu Sans',sans-serif;color:${look.ink};letter-spacing:-.01em">
      ${lines.map((line, row) => `<div style="${row ? `color:${look.accent}` : ''}">${escape(line)}</div>`).join('')}
    </div></body>`;
}

const asked = process.argv.slice(2);
const { articles } = readKnowledge();
/**
 * Categories are in the order in which they first appear among the articles. That order decides
 * their looks, and a seventh category would share the look of the first.
 */
const categories = [...new Set(articles.map(({ category }) => category))];
const browser = await chromium.launch({ executablePath: findBrowser() });
const page = await browser.newPage({ viewport: { width, height } });
const titles = readCoverTitles(articleCovers);
const drawn: [string, string][] = [];
mkdirSync(articleCovers, { recursive: true });
for (const [place, article] of articles.entries()) {
  const { id, coverText } = article;
  // With arguments, articles that weren't asked for are skipped. Without them, those whose noted
  // text is still the same are. Skipped articles still count in `place`.
  if (asked.length ? !asked.includes('--all') && !asked.includes(id) : titles.get(id) === coverText) continue;
  await page.setContent(coverPage(article, looks[categories.indexOf(article.category) % looks.length]!, place));
  await sharp(await page.screenshot())
    .png({ palette: true, colours: 32 })
    .toFile(join(articleCovers, `${id}.png`));
  drawn.push([id, coverText]);
}
await browser.close();
// Only the covers drawn in this run are passed on; `noteCoverTitles` keeps the lines of the
// others.
noteCoverTitles(articleCovers, drawn);
console.log(`${drawn.length} covers drawn`);
