/*
 * Checks how stored settings are read and which styles come out: the font and colour of the main
 * word, then the higher line box of the handwriting font. Unknown settings have to fall back to a
 * default rather than fail.
 */
import { describe, expect, it } from 'vitest';
import { getWordFontFamilyStyle, normalizeWordColor, normalizeWordFontFamily, resolveWordTextColor } from './fonts';
import {
  getHandwritingTextLineBoxStyle,
  isHandwritingFontFamilyStyle,
  isHandwritingWordFontStyle,
} from './handwriting';

describe('the font of the main word', () => {
  // Case and outer spaces don't matter. Rajdhani-Regular is the name of a typeface, not a stored
  // key, so it falls back.
  it.each([
    [undefined, 'roboto'],
    [0, 'roboto'],
    ['Rajdhani-Regular', 'roboto'],
    [' SERIF ', 'serif'],
    ['KottaOne', 'kottaone'],
  ])('reads a stored %j as %s', (stored, key) => expect(normalizeWordFontFamily(stored)).toBe(key));

  it('shows a key in its packaged typeface', () => {
    expect(getWordFontFamilyStyle('HENGSHUI').fontFamily).toBe('EduTASBeginner-Regular');
    expect(getWordFontFamilyStyle('outfit')).toEqual({
      fontFamily: 'Rajdhani-Regular',
      fontWeight: '400',
      letterSpacing: 0,
    });
    expect(getWordFontFamilyStyle('serif')).not.toHaveProperty('letterSpacing');
  });
});

describe('the colour of the main word', () => {
  // Unlike a font key, a colour key has to match in case, so BrandPurple counts as unknown.
  it.each([
    [undefined, false, '#0f172a'],
    ['default', true, '#f8fafc'],
    [' brandPurple ', true, 'rgb(124, 58, 237)'],
    ['BrandPurple', false, '#0f172a'],
  ])('is for %j (dark: %s) %s', (stored, isDarkMode, colour) =>
    expect(resolveWordTextColor(stored, { isDarkMode })).toBe(colour),
  );

  it('is one of two', () => expect(normalizeWordColor('red')).toBe('default'));
});

describe('the handwriting font', () => {
  const handwriting = getWordFontFamilyStyle('hengshui');

  it('is known by both names of its family', () => {
    const spaced = { fontFamily: '"Edu TAS Beginner", cursive' };
    expect([handwriting, spaced].map(isHandwritingFontFamilyStyle)).toEqual([true, true]);
    // This check wants the exact packaged name, so the CSS spelling with spaces fails it.
    expect([handwriting, spaced].map(isHandwritingWordFontStyle)).toEqual([true, false]);
    expect(isHandwritingFontFamilyStyle(null)).toBe(false);
  });

  // At 24 the line is 24 * 1.65 = 39.6, so 40. The paddings are 1.44, raised to the minimum of 2,
  // and 6.24, so 6. At 10 the line's 16.5 is rounded up to 17.
  it.each([
    [10, 17, 2, 5],
    [24, 40, 2, 6],
    ['24', 40, 2, 6],
    [54, 89, 3, 14],
    [108, 178, 6, 28],
  ])('has room above and below at size %s', (size, lineHeight, paddingTop, paddingBottom) =>
    expect(getHandwritingTextLineBoxStyle(handwriting, size)).toEqual({
      lineHeight,
      paddingTop,
      paddingBottom,
      overflow: 'visible',
    }),
  );

  it('changes nothing without a size, and nothing in other fonts', () => {
    expect([0, -3, 'big', undefined].map((size) => getHandwritingTextLineBoxStyle(handwriting, size))).toEqual([
      null,
      null,
      null,
      null,
    ]);
    expect(getHandwritingTextLineBoxStyle(getWordFontFamilyStyle('roboto'), 24)).toBeNull();
  });
});
