/*
 * Describes the learner's books in one table, so that a page can loop over them instead of
 * repeating texts, colours and counts for each. An entry combines fixed looks with a function that
 * reads the book's number from the current `Counts`; other code, such as `RecentRow`, finds an
 * entry by its route.
 */
import { BOOK_INKS, BOOK_TONES } from '../colors';
import { type BookRoute, type Counts, pendingReviews } from './hubRules';
import type { BookIconType } from './ShelfBookIcon';

type ShelfBook = {
  /**
   * Serves as the lookup key, so it must be unique within `SHELF`.
   */
  route: BookRoute;
  title: string;
  subtitle: string;
  iconType: BookIconType;
  /** For icons and bars; `ink` is for texts. */
  color: string;
  /**
   * One ink for each theme; `RecentRow` picks between them.
   */
  ink: { light: string; dark: string };
  /**
   * A function instead of the name of a count, because the review book's number is derived: 10 due
   * with 4 completed shows 6.
   */
  countOf(counts: Counts): number;
};

/** The learner's four books, in the order in which `BooksScreen` shows them. */
export const SHELF: readonly ShelfBook[] = [
  {
    route: 'Review',
    title: '复习本',
    subtitle: '今日待复习内容',
    iconType: 'review',
    color: BOOK_TONES.review,
    ink: BOOK_INKS.review,
    countOf: pendingReviews,
  },
  {
    route: 'MistakeBook',
    title: '错题本',
    subtitle: '最近错题整理',
    iconType: 'mistake',
    color: BOOK_TONES.mistake,
    ink: BOOK_INKS.mistake,
    countOf: ({ mistakeCount }) => mistakeCount,
  },
  {
    route: 'FavoriteBook',
    title: '收藏本',
    subtitle: '我的收藏内容',
    iconType: 'favorite',
    color: BOOK_TONES.favorite,
    ink: BOOK_INKS.favorite,
    countOf: ({ favoriteCount }) => favoriteCount,
  },
  {
    route: 'Mastered',
    title: '掌握列表',
    subtitle: '已掌握的单词',
    iconType: 'mastered',
    color: BOOK_TONES.mastered,
    ink: BOOK_INKS.mastered,
    countOf: ({ masteredCount }) => masteredCount,
  },
];
