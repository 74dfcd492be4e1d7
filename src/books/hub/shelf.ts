import type { BookRoute, Counts } from './hubRules';
import type { BookIconType } from './ShelfBookIcon';

type ShelfBook = {
  route: BookRoute;
  title: string;
  subtitle: string;
  iconType: BookIconType;
  /** For icons and bars, and as a text on the page's ground. */
  color: string;
  ink: { light: string; dark: string };
  countOf(counts: Counts): number;
};

/** The four books, in the order in which they stand everywhere. */
export const SHELF: readonly ShelfBook[] = [
  {
    route: 'Review',
    title: '复习本',
    subtitle: '今日待复习内容',
    iconType: 'review',
    color: '#7C4DFF',
    ink: { light: '#5B2FE0', dark: '#B9A3FF' },
    countOf: ({ reviewCount }) => reviewCount,
  },
  {
    route: 'MistakeBook',
    title: '错题本',
    subtitle: '最近错题整理',
    iconType: 'mistake',
    color: '#FF553D',
    ink: { light: '#C42410', dark: '#FF9C8C' },
    countOf: ({ mistakeCount }) => mistakeCount,
  },
  {
    route: 'FavoriteBook',
    title: '收藏本',
    subtitle: '我的收藏内容',
    iconType: 'favorite',
    color: '#F59E0B',
    ink: { light: '#8A5300', dark: '#FBC55C' },
    countOf: ({ favoriteCount }) => favoriteCount,
  },
  {
    route: 'Mastered',
    title: '掌握列表',
    subtitle: '已掌握的单词',
    iconType: 'mastered',
    color: '#10B981',
    ink: { light: '#04684A', dark: '#5EE0B5' },
    countOf: ({ masteredCount }) => masteredCount,
  },
];
