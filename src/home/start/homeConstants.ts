/*
 * Fixed texts, pictures and the reference size of a book's card for the start page.
 */
import { WEEKDAYS } from '@/app/values/days';
import badgeFlame from '../../../assets/images/badge-flame.webp';
import badgePencil from '../../../assets/images/badge-pencil.webp';
import badgeRocket from '../../../assets/images/badge-rocket.webp';
import badgeSprout from '../../../assets/images/badge-sprout.webp';
import noBook from '../../../assets/images/no-book.webp';

/**
 * Only the proportion to the height matters for `homeFrame`'s width: a card 180 high becomes 180 ×
 * 200 / 274, rounded to 131 wide.
 */
export const BOOK_CARD_BASE_WIDTH = 200;
export const BOOK_CARD_BASE_HEIGHT = 274;

export const FOOTPRINT_TREND_DAYS = WEEKDAYS.map((day) => `周${day}`);

export const FOOTPRINT_BADGES = [badgeFlame, badgePencil, badgeSprout, badgeRocket] as const;
export const FOOTPRINT_BADGE_TITLES = ['坚持学习', '努力中', '努力中', '继续加油'] as const;

export const NO_BOOK_IMAGE = noBook;
