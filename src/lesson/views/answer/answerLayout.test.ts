/*
 * Runs the answer layout with real lesson sizes and checks two results: where the answer is
 * centred, and how a sentence reacts to a low page.
 */
import { expect, it } from 'vitest';
import { lessonSizesOf } from '../lessonSizes';
import { layOutAnswer } from './answerLayout';
import { buildSentenceStructureData } from './sentenceStructure';

const english = 'The children often play football with their friends in the old park behind the school';
/**
 * The 15 words are put in threes, which gives five chunks.
 */
const tokens = english.split(' ').map((word, place) => ({ word, pos: '名词', chunk_id: Math.floor(place / 3) }));

/**
 * The window is made 190 higher than the room for the answer, since the sizes depend on the window
 * and the layout on the room.
 */
function layOut(width: number, height: number, wordFontSizeLevel: number, isSentence: boolean) {
  const window = { width, height: height + 190 };
  const sizes = lessonSizesOf(wordFontSizeLevel, window, false);
  const chunks = isSentence ? buildSentenceStructureData({ struct: { tokens } }) : null;
  const lines = { showsPhonetic: true, showsMeaning: true };
  return layOutAnswer({ window, height, sizes, wordFontSizeLevel, chinese: '机场', chunks, ...lines });
}

// In a height of 600, an anchor of 200 is a third and 300 the middle.
it.each([
  ['small words of a phone stand at a third of the height', 375, -2, 200],
  ['larger ones in the middle', 375, 1, 300],
  ['on a desktop all do', 1280, -2, 300],
])('%s', (_name, width, level, anchor) => {
  expect(layOut(width, 600, level, false).anchor).toBe(anchor);
});

// Only the height differs between the two layouts, so the smaller gap comes from the lack of room;
// the words still may not go below 18.
it('a long sentence moves closer together where there is little room', () => {
  const [low, high] = [layOut(360, 420, 0, true).blocks!, layOut(360, 900, 0, true).blocks!];
  expect(low.rowGap).toBeLessThan(high.rowGap);
  expect(low.word.size).toBeGreaterThanOrEqual(18);
});
