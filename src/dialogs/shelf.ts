import { isMobileWidth } from '@/app/screen/screen';

// Lines up the bookshelf's tabs with the pages below them.

export function getShelfContentHorizontalPadding(width = 1024): number {
  if (width < 420) return 12;
  return isMobileWidth(width) ? 16 : 48;
}
