import { isMobileWidth } from '@/app/screen/screen';

// The padding shared by the bookshelf's tabs in the layout and the pages below them, so that both line up.

export function getShelfContentHorizontalPadding(width = 1024): number {
  if (width < 420) return 12;
  return isMobileWidth(width) ? 16 : 48;
}
