/*
 * Checks the contrast arithmetic on known colours, then measures the theme's text colours on their
 * backgrounds. The theme tests collect the pairs below 4.5 and expect an empty list, so a failure
 * shows which colours clash.
 */
import { expect, it } from 'vitest';
import { contrast, readableOn } from './contrast';
import { answerColors, dangerColors, ON_MAIN } from './roles';
import { darkTheme, lightTheme } from './themes';

// With one decimal place, `toBeCloseTo` allows a difference of less than 0.05.
it.each([
  ['#000000', '#FFFFFF', 21],
  ['#FFFFFF', '#777777', 4.48],
])('measures %s on %s', (one, other, ratio) => expect(contrast(one, other)).toBeCloseTo(ratio, 1));

// The pairs cover light and dark grounds, each with a colour that is already readable and one that
// must be mixed.
it.each([
  ['#FFFFFF', '#1D4ED8', 'stays'],
  ['#F1F5F9', '#F59E0B', 'changes'],
  ['#0F172A', '#7C3AED', 'changes'],
  ['#0F172A', '#F59E0B', 'stays'],
])('on %s, %s %s to be read', (ground, color, outcome) => {
  const readable = readableOn(ground, color);
  expect(contrast(readable, ground)).toBeGreaterThan(4.5);
  // A readable colour must come back as the very same string, not merely as a similar shade.
  expect(readable === color).toBe(outcome === 'stays');
});

it('letters can be read on the grounds where they may stand', () => {
  for (const { colors, custom } of [lightTheme, darkTheme]) {
    // The backgrounds and `onMain` are taken out by name, and `inks` keeps the remaining roles.
    const { start, page, card, field, chosen, main, onMain, ...inks } = custom.roles;
    const everywhere = [inks.text, inks.quiet, inks.mainText];
    // These inks are measured on `page` and `card` only, so using one on `field` or `chosen` needs
    // a new pair here.
    const onPages = [inks.hint, inks.right, inks.wrongAnswer, inks.wrong, inks.notice];
    const hardToRead = [
      ...[page, card, field, chosen].flatMap((ground) => everywhere.map((ink) => [ink, ground] as const)),
      ...[page, card].flatMap((ground) => onPages.map((ink) => [ink, ground] as const)),
      [inks.mainText, start] as const,
      [inks.quiet, start] as const,
      [onMain, main] as const,
      [colors.onError, inks.wrongAnswer] as const,
      [colors.onPrimaryContainer, colors.primaryContainer] as const,
      [colors.onSurfaceVariant, colors.surfaceVariant] as const,
      [colors.onSuccessContainer, colors.successContainer] as const,
      [colors.onWarningContainer, colors.warningContainer] as const,
      [colors.onErrorContainer, colors.errorContainer] as const,
    ].filter(([ink, ground]) => contrast(ink, ground) < 4.5);
    expect(hardToRead).toEqual([]);
  }
});

// Here the colours are read straight from the pairs by `mode`; only `card` comes from the finished
// theme.
it.each(['light', 'dark'] as const)('answers and errors can be read in a %s theme', (mode) => {
  const { copiedLetters, cardLetters, taughtWords, exercises, remarks } = answerColors;
  const { card } = (mode === 'dark' ? darkTheme : lightTheme).custom.roles;
  const tinted = [taughtWords, exercises.right, exercises.wrong, remarks.right, remarks.wrong];
  // Letters have no ground of their own, so they are measured on the card. The tinted entries
  // bring their own ground.
  const hardToRead = [
    ...[...Object.values(copiedLetters), ...Object.values(cardLetters)].map((ink) => [ink[mode], card] as const),
    [dangerColors.text[mode], dangerColors.ground[mode]] as const,
    ...tinted.map(({ ink, ground }) => [ink[mode], ground[mode]] as const),
    ...[exercises.right, exercises.wrong].map(({ badge }) => [ON_MAIN, badge[mode]] as const),
  ].filter(([ink, ground]) => contrast(ink, ground) < 4.5);
  expect(hardToRead).toEqual([]);
});
