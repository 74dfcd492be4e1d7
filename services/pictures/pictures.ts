import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import type { Lexicon } from '../content/lexicon.ts';
import type { StaticFile } from '../staticFiles.ts';

const WIDTH = 768;
const HEIGHT = 432;
/** The drawing is a square in the middle, since the app cuts off both sides of some pictures. */
const DRAWING = 368;

type Picture = { icon: string; senses: string[] };

let pictures: Map<string, Picture> | undefined;

/** People choose the pictures in words.txt, because a wrong picture would teach a wrong meaning. */
export function readPictures(): Map<string, Picture> {
  const lines = readFileSync(join(import.meta.dirname, 'words.txt'), 'utf8')
    .trim()
    .split('\n');
  return new Map(
    lines
      .filter((line) => !line.startsWith('#'))
      .map((line) => {
        const [word = '', icon = '', senses = ''] = line.split(' | ');
        return [word, { icon, senses: senses.split('；') }];
      }),
  );
}

const pictureOf = (headword: string) => (pictures ??= readPictures()).get(headword);

export const hasPicture = (headword: string): boolean => pictureOf(headword) !== undefined;

export function openPictures(lexicon: Lexicon): (path: string) => Promise<StaticFile | undefined> {
  const drawn = new Map<string, Promise<StaticFile>>();

  function draw({ icon }: Picture): Promise<StaticFile> {
    const file = drawn.get(icon) ?? drawIcon(icon);
    drawn.set(icon, file);
    return file;
  }

  return async (path) => {
    const [, id] = /^app_media\/word_picture\/(\d+)\.jpeg$/.exec(path) ?? [];
    if (id) {
      const picture = pictureOf(lexicon.findById(Number(id))?.headword ?? '');
      return picture && draw(picture);
    }
    // For example "bank_1.webp", the picture for the first meaning of "bank".
    const [, word, number] = /^web\/wordImage\/output_APP最终图片\/([^/]+)_(\d+)\.webp$/.exec(path) ?? [];
    const entry = word && lexicon.find(word.replaceAll('_', ' '));
    if (!entry) return undefined;
    const sense = entry.meanings.flatMap(({ senses }) => senses)[Number(number) - 1];
    const picture = pictureOf(entry.headword);
    return picture && sense && picture.senses.includes(sense) ? draw(picture) : undefined;
  };
}

/** WebP also for addresses that end in ".jpeg", since a JPEG is twice as large. */
async function drawIcon(icon: string): Promise<StaticFile> {
  const [beside, above] = [(WIDTH - DRAWING) / 2, (HEIGHT - DRAWING) / 2];
  const body = await sharp(join(import.meta.dirname, 'icons', `${icon}.svg`), { density: (72 * DRAWING) / 128 })
    .resize(DRAWING, DRAWING)
    .extend({ top: above, bottom: above, left: beside, right: beside, background: '#fff' })
    .flatten({ background: '#fff' })
    .webp({ quality: 80 })
    .toBuffer();
  return { type: 'image/webp', body };
}
