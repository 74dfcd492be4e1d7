/*
 * Checks the grammar layout from the inside out: first the sizes made for one word size, then the
 * height of blocks at those sizes, then the search for a size that fits. Most cases repeat one
 * small block, so that row breaks can be worked out by hand. The last test runs the specimen
 * sentences through the whole search and limits its time.
 */
import { describe, expect, it } from 'vitest';
import { SPECIMEN_SENTENCES } from './specimen/specimenSentences';
import {
  estimateSyntaxBlockHeight,
  resolveSyntaxLayoutMetrics,
  resolveTwoRowSyntaxLayoutMetrics,
  type SyntaxChunk,
} from './syntaxFit';

const THE_CAT: SyntaxChunk = {
  role: '主语',
  tokens: [
    { word: 'The', pos: '限定词' },
    { word: 'cat', pos: '名词' },
  ],
};

/**
 * The repeated entries are one and the same object, which works as long as the layout code only
 * reads its chunks.
 */
const times = (count: number, chunk: SyntaxChunk) => Array.from({ length: count }, () => chunk);

it('shrinks every size of the layout together', () => {
  expect(resolveSyntaxLayoutMetrics(36, 36, 14, 14)).toEqual({
    scale: 1,
    wordFontSize: 36,
    wordLineHeight: 40,
    posFontSize: 14,
    roleFontSize: 14,
    roleLineHeight: 20,
    wordHorizontalPadding: 20,
    wordVerticalPadding: 12,
    tokenGap: 8,
    chunkColumnGap: 8,
    chunkRowGap: 28,
    posToWordGap: 16,
    wordToRoleGap: 16,
  });
  // Half of 14 is 7, but the smallest label size raises it to 8. The role's line height follows
  // the raised size: 8 * 10 / 7 is 11.4, rounded to 11.
  expect(resolveSyntaxLayoutMetrics(18, 36, 14, 14)).toEqual({
    scale: 0.5,
    wordFontSize: 18,
    wordLineHeight: 20,
    posFontSize: 8,
    roleFontSize: 8,
    roleLineHeight: 11,
    wordHorizontalPadding: 10,
    wordVerticalPadding: 6,
    tokenGap: 4,
    chunkColumnGap: 4,
    chunkRowGap: 14,
    posToWordGap: 8,
    wordToRoleGap: 8,
  });
});

describe('the height of a sentence', () => {
  const metrics = resolveSyntaxLayoutMetrics(36, 36, 14, 14);

  // At full size one block is 219 wide, so two and their gap need 219 + 8 + 219 = 446. A width of
  // 445 forces a second row, and the height becomes 2 * 144 + 28 = 316.
  const [blockWidth, gap] = [219, 8];

  it.each([
    ['one row with roles', [THE_CAT], 600, 144],
    ['one row without', [{ ...THE_CAT, role: '' }], 600, 108],
    ['two that just fit side by side', times(2, THE_CAT), blockWidth + gap + blockWidth, 144],
    ['two that just do not', times(2, THE_CAT), blockWidth + gap + blockWidth - 1, 316],
    ['nothing', [], 600, 0],
  ])('%s', (_, chunks, maxWidth, height) => expect(estimateSyntaxBlockHeight(chunks, metrics, maxWidth)).toBe(height));
});

describe('a sentence fitted to its card', () => {
  // By default two blocks share one row at full size, so each test overrides just what should
  // force a change.
  const fit = (options: Partial<Parameters<typeof resolveTwoRowSyntaxLayoutMetrics>[0]>) =>
    resolveTwoRowSyntaxLayoutMetrics({
      chunks: times(2, THE_CAT),
      maxWidth: 600,
      translationMaxWidth: 600,
      translationText: '猫',
      wordFontSize: 36,
      posFontSize: 14,
      roleFontSize: 14,
      minWordFontSize: 18,
      ...options,
    });

  // Three blocks would need 3 * 219 + 2 * 8 = 673 of the 600 available, so four blocks stand two
  // to a row without shrinking.
  it('keeps its size on two rows', () =>
    expect(fit({ chunks: times(4, THE_CAT) })).toMatchObject({
      scale: 1,
      wordFontSize: 36,
      translationTitleFontSize: 25,
      adaptiveRowLimit: 2,
    }));

  it('shrinks until two rows hold it', () => {
    const metrics = fit({ chunks: times(6, THE_CAT) });
    expect(metrics.adaptiveRowLimit).toBe(2);
    expect(metrics.wordFontSize).toBe(31);
    // Three rows would be higher than 316 even at size 31, so this also proves that the blocks
    // really stand on two.
    expect(estimateSyntaxBlockHeight(times(6, THE_CAT), metrics, 600)).toBeLessThan(316);
  });

  it('shrinks until its card is high enough for it and its title', () => {
    // The single row of blocks takes 144 of the 178, which leaves exactly 34 for the line of the
    // title.
    expect(fit({ maxBundleHeight: 178 }).scale).toBe(1);
    expect(fit({ maxBundleHeight: 177 }).scale).toBeLessThan(1);
  });

  it('takes a third row before its words become too small to read', () =>
    expect(fit({ chunks: times(12, THE_CAT) })).toMatchObject({ adaptiveRowLimit: 3 }));

  it('never breaks a block for the sake of the rows', () => {
    // The width of a block is capped at that of the row, so the row count alone would accept these
    // ten words at full size. The check for wrapping inside a block is what makes them shrink.
    const long = { role: '主语', tokens: times(5, THE_CAT).flatMap(({ tokens = [] }) => tokens) };
    expect(fit({ chunks: [long] }).wordFontSize).toBeLessThan(36);
  });

  // The smallest scale is 18 / 20 = 0.9. Full size fits, but 1 lies within 0.12 of 0.9, so the
  // smallest wins.
  it('sets a size just above the smallest to the smallest', () =>
    expect(fit({ wordFontSize: 20, translationFontSize: 12.6 })).toMatchObject({
      scale: 0.9,
      wordFontSize: 18,
      translationTitleFontSize: 13,
      adaptiveRowLimit: 2,
    }));
});

// Resizing a window computes this layout in every frame.
it('fits the longest sentences well within a frame', () => {
  const fitAll = () =>
    SPECIMEN_SENTENCES.forEach(({ chunks, chinese }) =>
      resolveTwoRowSyntaxLayoutMetrics({
        chunks,
        maxWidth: 319,
        translationMaxWidth: 300,
        translationText: chinese,
        maxBundleHeight: 400,
        wordFontSize: 34,
        posFontSize: 13.6,
        roleFontSize: 17,
        minWordFontSize: 18,
      }),
    );
  // An untimed first run gives the engine a chance to compile the code before the clock starts.
  fitAll();
  const times = Array.from({ length: 20 }, () => {
    const start = performance.now();
    fitAll();
    return performance.now() - start;
  });
  // The fastest run counts, because other tests run at the same time.
  expect(Math.min(...times) / SPECIMEN_SENTENCES.length).toBeLessThan(8);
});
