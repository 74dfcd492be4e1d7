/*
 * Checks the sizes and hints of the dictation card as plain calculations, without drawing
 * anything. Field widths are compared with the estimates of `wordWidth`, card layouts with one
 * another or with fixed numbers for given windows. The last test covers how phonetics and meanings
 * are split among the words.
 */
import { describe, expect, it } from 'vitest';
import { getWordFontFamilyStyle } from '@/text/fonts';
import { wordWidth } from '@/text/wordWidth';
import { lessonSizesOf } from '../../views/lessonSizes';
import { type Closeness, layOutDictation } from './cardLayout';
import { resolveTranslationToWordGapByWidth } from '@/text/spacingPresets';
import { fieldWidthOf } from './inputWidths';
import { meaningsOf, phoneticsOf } from './wordHints';

describe("a word's field", () => {
  const fonts = ['roboto', 'outfit', 'rounded', 'serif', 'hengshui', 'kottaone'].map(
    (family) => getWordFontFamilyStyle(family).fontFamily,
  );

  it.each(['I', 'is', 'visa', 'Where', 'passport', 'internationalization'])(
    'keeps its width while "%s" is typed, and moves no other word',
    (expected) => {
      for (const fontFamily of fonts) {
        // `least: 28` replaces the default floor of 56, so narrow fields for words such as "I" are
        // covered, too.
        const widthOf = fieldWidthOf({ expected, size: 36, padding: 6, least: 28, fontFamily });
        // Every beginning of the word, as it grows letter by letter: "is" gives "i" and "is".
        const typed = [...expected].map((_, letter) => expected.slice(0, letter + 1));
        // The empty field is included, so a set of one width means that neither the first letter
        // nor the last one moves anything.
        expect(new Set(['', ...typed].map(widthOf)).size).toBe(1);
      }
    },
  );

  it('never shrinks under a learner who types on, and holds what is typed in every font', () => {
    for (const fontFamily of fonts) {
      const widthOf = fieldWidthOf({ expected: 'ill', size: 36, padding: 6, least: 28, fontFamily });
      let before = 0;
      for (let length = 0; length <= 20; length += 1) {
        // Wide letters soon outgrow the room reserved for "ill", so from then on the width has to
        // follow what is typed.
        const typed = 'mmWwimmmmmmmmmmmmmmm'.slice(0, length);
        expect(widthOf(typed)).toBeGreaterThanOrEqual(before);
        // `wordWidth` is a share of the font size, hence the factor 36; the 6 is the padding. The
        // result must be strictly greater because the caret needs room as well, 8 points at this
        // size.
        expect(widthOf(typed)).toBeGreaterThan(wordWidth(typed, fontFamily) * 36 + 6);
        before = widthOf(typed);
      }
    }
  });
});

describe('the card', () => {
  const layOut = (
    width: number,
    height: number,
    word = 'apple',
    { hasKeyboard = true, level = 0, closeness = 0 as Closeness, isSentenceLesson = true } = {},
  ) => {
    const window = { width, height };
    const sizes = lessonSizesOf(level, window, false);
    return layOutDictation({
      item: { chinese: '苹果' },
      words: word.split(' '),
      isSentenceLesson,
      physicalKeyboardConnected: hasKeyboard,
      closeness,
      window,
      sizes,
      wordFontSizeLevel: level,
      font: getWordFontFamilyStyle('roboto'),
    });
  };

  it('is set smaller where a sentence shares the window with its keyboard', () => {
    expect(layOut(360, 640, 'apple', { hasKeyboard: false })).toMatchObject({
      isCompact: true,
      rowGap: 10,
      title: { paddingHorizontal: 0 },
    });
    expect(layOut(360, 640)).toMatchObject({ isCompact: false, rowGap: 30 });
  });

  it.each([
    ['I have a cat .', false],
    ['When Maria got stuck , everyone tried to help .', true],
  ])("leaves room for the keyboard among a book's words: %s", (text, isCompact) => {
    // Window, keyboard and kind of lesson are the same in both cases, so the text alone decides
    // whether the card is compact.
    const card = { hasKeyboard: false, isSentenceLesson: false };
    expect(layOut(360, 640, text, card)).toMatchObject({ isCompact });
  });

  it('moves closer together step by step, the words last', () => {
    // `as const` keeps 0, 1 and 2 as literal types, which `closeness` requires. The first step may
    // take only from the margins; the letters shrink at the second.
    const [far, close, closest] = ([0, 1, 2] as const).map((closeness) => layOut(1366, 768, 'apple', { closeness }));
    expect(close!.title.marginBottom).toBeLessThan(far!.title.marginBottom);
    expect(close!.field.size).toBe(far!.field.size);
    expect(closest!.field.size).toBeLessThan(close!.field.size);
  });

  it('sets the longest word so that it fits into the narrowest window', () => {
    for (const level of [-3, 0, 4]) {
      const { field, rowWidth } = layOut(360, 640, 'internationalization', { level });
      // `field.padding` is for one side here, so it counts twice, unlike the padding given to
      // `fieldWidthOf`, which is already the sum of both sides.
      expect(wordWidth('internationalization', 'Roboto-Regular') * field.size + 2 * field.padding).toBeLessThan(
        rowWidth,
      );
    }
  });

  it.each([
    [768, 40],
    [767, 5],
    [1000, 10],
    [1280, 40],
  ])('%i wide has a gap of %i between the title and the words', (width, gap) => {
    // The gap doesn't simply grow with the width: it's 40 at 768, 10 at 1000 and 40 again at 1280.
    expect(resolveTranslationToWordGapByWidth(width, 40)).toBe(gap);
  });
});

it('each word has its own sound and meaning, or none has one', () => {
  const item = {
    key: '',
    id: '',
    isMastered: false,
    us: '/ðə kæt/',
    uk: 'ðə kat',
    chinese: '这只猫',
    chinese_split: '这，猫',
  };
  const words = ['the', 'cat', '.'];
  // The full stop gets an empty string instead of being left out, so that each hint keeps the
  // index of its word.
  expect(phoneticsOf(item, words, 'american')).toEqual(['/ðə/', '/kæt/', '']);
  // Two sounds can't be matched to three words, so none is shown rather than one above the wrong
  // word.
  expect(phoneticsOf(item, ['the', 'cat', 'sat'], 'british')).toEqual([]);
  // A single word keeps the whole phonetic, even if it contains a space.
  expect(phoneticsOf(item, ['cat'], 'british')).toEqual(['/ðə kat/']);
  expect(meaningsOf(item, words)).toEqual(['这', '猫', '']);
});
