/*
 * Draws a sentence of two blocks with a comma between them, at a phone's and a desktop's width,
 * going through the real layout code. The comma must join the last word where the row is full and
 * stand alone where there is room.
 */
import { screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { draw } from '@/testing/render';
import { lessonSizesOf } from '../lessonSizes';
import { layOutAnswer } from './answerLayout';
import { buildSentenceStructureData } from './sentenceStructure';
import { SyntaxStructure } from './SyntaxStructure';

const words = 'Having collected about old recipes'.split(' ').map((word) => ({ word, pos: '名词', chunk_id: 1 }));
const tokens = [...words, { word: ',', pos: '标点' }, { word: 'she', pos: '代词', chunk_id: 2 }];

it.each([
  [360, 'recipes,'],
  [1280, 'recipes'],
])('on a page %d wide, a comma has no row of its own: "%s"', (width, last) => {
  const window = { width, height: 800 };
  const chunks = buildSentenceStructureData({ struct: { tokens } })!;
  const sizes = lessonSizesOf(0, window, false);
  const shown = { chinese: '', chunks, showsPhonetic: true, showsMeaning: true };
  const { blocks } = layOutAnswer({ window, height: 600, sizes, wordFontSizeLevel: 0, ...shown });
  draw(<SyntaxStructure text="" chunks={chunks} look={blocks!} font={{ fontFamily: 'Roboto-Regular' }} />);
  expect(screen.getByText(last)).toBeDefined();
  // getByText compares the whole text, so "recipes," is found only if the comma is in the word's
  // own label; a separate comma would then be a duplicate.
  expect(screen.queryAllByText(',')).toHaveLength(last === 'recipes' ? 1 : 0);
});
