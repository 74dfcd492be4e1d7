/**
 * `npx node services/content/drawKnowledgeCovers.ts [id…]` draws the covers of the named knowledge articles into
 * knowledge/covers/, or of all articles with `--all`. Without arguments, it draws covers that are missing, and those
 * whose text (`motif`) has changed.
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
 * The size of the letters, in px, for one, two and three lines: they must not cover the coloured line at the bottom.
 */
const SIZES = [104, 84, 68];

type Look = { paper: string; ink: string; accent: string; soft: string };

const looks: Look[] = [
  { paper: '#F1EDFF', ink: '#31206B', accent: '#7E5CFF', soft: '#D9CEFF' },
  { paper: '#E8F4FF', ink: '#123A63', accent: '#2F80ED', soft: '#C2E0FF' },
  { paper: '#E9F8F0', ink: '#134B36', accent: '#22A06B', soft: '#BDEBD3' },
  { paper: '#FFF3E0', ink: '#5A3410', accent: '#F2994A', soft: '#FFDDB0' },
  { paper: '#FFEEF1', ink: '#6B1D36', accent: '#E5537A', soft: '#FFCBD7' },
  { paper: '#E6F7F9', ink: '#0E4652', accent: '#1797A8', soft: '#B5E6EC' },
];

function coverPage({ motif }: Article, look: Look, place: number): string {
  const lines = motif.split(' / ');
  const longest = Math.max(...lines.map((line) => line.length));
  const size = Math.min(SIZES[lines.length - 1]!, Math.floor(1150 / longest));
  const left = 90 + ((place * 173) % 520);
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
const categories = [...new Set(articles.map(({ category }) => category))];
const browser = await chromium.launch({ executablePath: findBrowser() });
const page = await browser.newPage({ viewport: { width, height } });
const titles = readCoverTitles(articleCovers);
const drawn: [string, string][] = [];
mkdirSync(articleCovers, { recursive: true });
for (const [place, article] of articles.entries()) {
  const { id, motif } = article;
  if (asked.length ? !asked.includes('--all') && !asked.includes(id) : titles.get(id) === motif) continue;
  await page.setContent(coverPage(article, looks[categories.indexOf(article.category) % looks.length]!, place));
  await sharp(await page.screenshot())
    .png({ palette: true, colours: 32 })
    .toFile(join(articleCovers, `${id}.png`));
  drawn.push([id, motif]);
}
await browser.close();
noteCoverTitles(articleCovers, drawn);
console.log(`${drawn.length} covers drawn`);
