/*
 * Chooses the sizes of the handbook's cards: fixed ones off mobile, and on mobile ones that follow
 * the window's width within bounds.
 */
import { clamp } from '@/app/values/values';

export function cardSizes(windowWidth: number, isMobile: boolean) {
  if (!isMobile) {
    return {
      phonics: { width: 98, minHeight: 86, letters: 26, phonetic: 17, gap: 12 },
      sound: { width: 96, minHeight: 76, symbol: 22, gap: 11 },
    };
  }
  const part = (share: number, least: number, most: number) => clamp(Math.round(windowWidth * share), least, most);
  // At a window width of 360, this is 64.8 rounded to 65, which then gives letters of 18.
  const width = part(0.18, 54, 72);
  const soundWidth = part(0.23, 54, 90);
  const minHeight = part(0.18, 54, 68);
  return {
    phonics: {
      width,
      minHeight,
      letters: clamp(Math.round(width * 0.27), 17, 19),
      phonetic: clamp(Math.round(width * 0.18), 12, 13),
      gap: 8,
    },
    sound: { width: soundWidth, minHeight, symbol: clamp(Math.round(soundWidth * 0.25), 19, 22), gap: 8 },
  };
}
