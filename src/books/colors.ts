import { pair } from '@/app/theme/pairs';
import { themedColors } from '@/app/theme/themedColors';

/** The colour of each book, for icons, bars and backgrounds. */
export const BOOK_TONES = {
  review: '#7C4DFF',
  mistake: '#FF553D',
  favorite: '#F59E0B',
  mastered: '#10B981',
  library: '#3578F6',
};

/** The books' colours for texts, darker or lighter to be readable. */
export const BOOK_INKS = {
  review: { light: '#5B2FE0', dark: '#B9A3FF' },
  mistake: { light: '#C42410', dark: '#FF9C8C' },
  favorite: { light: '#8A5300', dark: '#FBC55C' },
  mastered: { light: '#04684A', dark: '#5EE0B5' },
};

/** The backgrounds of the icons in `StatCards`, as gradients. */
export const STAT_TILES = {
  review: ['#69A8FF', '#3578F6'],
  mistake: ['#FF8D70', '#F04438'],
  favorite: ['#FFD166', '#F59E0B'],
} as const;

/** Badges that say how often a word was answered wrong. */
export const MISTAKE_BADGES = {
  high: { light: '#C50009', dark: '#FF6467', background: 'rgba(231, 0, 11, 0.10)' },
  medium: { light: '#B83C00', dark: '#FF8904', background: 'rgba(245, 73, 0, 0.10)' },
  low: { light: '#5F607A', dark: '#99A1AF', background: 'rgba(149, 150, 176, 0.16)' },
};

/** Marks practised and mastered words. */
export const DONE_BADGE = { light: '#04684A', dark: '#34D399', background: 'rgba(16, 185, 129, 0.14)' };

export const useReviewColors = themedColors({
  done: pair(DONE_BADGE.light, DONE_BADGE.dark),
  tip: pair(['#EFE9FF', '#E6F0FF'], ['#2A2145', '#1B2440']),
});
