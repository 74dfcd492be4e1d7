/*
 * Checks the list of pictures against the dictionary and the icon files, then asks for pictures by
 * path as the app would. Both tests share one lexicon, and `find` draws real icons with sharp.
 */
import { existsSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { expect, it } from 'vitest';
import { openLexicon, wordId } from '../content/lexicon.ts';
import { readSources } from '../content/source.ts';
import { openPictures, readPictures } from './pictures.ts';

const lexicon = openLexicon(readSources().words);
const find = openPictures(lexicon);
const ofMeaning = (name: string) => find(`web/wordImage/output_APP最终图片/${name}.webp`);

it('every picture belongs to a word or phrase of the dictionary, and to a meaning that it has', () => {
  const sensesOf = (word: string) => {
    const entry = lexicon.find(word);
    // Without an entry of exactly this name the list is empty, and the word fails, since a picture
    // lists at least one sense.
    return entry?.headword === word ? entry.meanings.flatMap(({ senses }) => senses) : [];
  };
  const pictures = [...readPictures()];
  const isWrong = ([word, picture]: (typeof pictures)[number]) =>
    !picture.senses.every((sense) => sensesOf(word).includes(sense)) ||
    !existsSync(join(import.meta.dirname, 'icons', `${picture.icon}.svg`));
  expect(pictures.filter(isWrong)).toEqual([]);
  // Each icon has a file, as checked above, so equal numbers mean that no file is left unused.
  expect(new Set(pictures.map(([, { icon }]) => icon)).size).toBe(
    readdirSync(join(import.meta.dirname, 'icons')).length,
  );
});

it('a picture comes for the meanings that it shows, and else none', async () => {
  expect(await find(`app_media/word_picture/${wordId('bank')}.jpeg`)).toBeDefined();
  const drawing = await ofMeaning('ice_cream_1');
  expect(await sharp(drawing?.body as Buffer).metadata()).toMatchObject({ format: 'webp', width: 768, height: 432 });
  expect(await ofMeaning('bank_1')).toBeDefined();
  // Meanings count from 1, so "bank_0" finds none, and the slash in "../bank_1" doesn't match the
  // path's pattern.
  const missing = ['bank_2', 'bank_0', 'although_1', 'nosuchword_1', '../bank_1'].map(ofMeaning);
  expect(await Promise.all([...missing, find('app_media/word_picture/1.png')])).toEqual(Array(6).fill(undefined));
});
