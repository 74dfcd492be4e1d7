import { expect, it } from 'vitest';
import { contrast, readableOn } from './contrast';
import { darkTheme, lightTheme } from './themes';

it.each([
  ['#000000', '#FFFFFF', 21],
  ['#FFFFFF', '#777777', 4.48],
])('measures %s on %s', (one, other, ratio) => expect(contrast(one, other)).toBeCloseTo(ratio, 1));

it.each([
  ['#FFFFFF', '#1D4ED8', 'stays'],
  ['#F1F5F9', '#F59E0B', 'changes'],
  ['#0F172A', '#7C3AED', 'changes'],
  ['#0F172A', '#F59E0B', 'stays'],
])('on %s, %s %s to be read', (ground, color, outcome) => {
  const readable = readableOn(ground, color);
  expect(contrast(readable, ground)).toBeGreaterThan(4.5);
  expect(readable === color).toBe(outcome === 'stays');
});

it('a letter of any role can be read on the grounds where it may stand', () => {
  for (const { roles } of [lightTheme.custom, darkTheme.custom]) {
    const { page, card, field, chosen } = roles;
    const grounds = [page, card, field, chosen];
    const hardToRead = [
      ...(['text', 'quiet', 'mainText'] as const).flatMap((ink) => grounds.map((ground) => [ink, ground] as const)),
      ...(['hint', 'right', 'wrong', 'notice'] as const).flatMap((ink) => [page, card].map((on) => [ink, on] as const)),
      ['onMain', roles.main] as const,
      ['right', roles.rightGround] as const,
      ['wrong', roles.wrongGround] as const,
      ['notice', roles.noticeGround] as const,
    ].filter(([ink, ground]) => contrast(roles[ink], ground) < 4.5);
    expect(hardToRead).toEqual([]);
  }
});
