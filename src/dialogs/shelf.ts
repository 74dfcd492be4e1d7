import { isMobileWidth, PAGE_MAX_CONTENT_WIDTH } from '@/app/screen/screen';

// Lines up the bookshelf's tabs with the pages below them.

export const SHELF_PAGE_MAX_CONTENT_WIDTH = PAGE_MAX_CONTENT_WIDTH;

export function getShelfContentHorizontalPadding(width = 1024): number {
  if (width < 420) return 12;
  return isMobileWidth(width) ? 16 : 48;
}
