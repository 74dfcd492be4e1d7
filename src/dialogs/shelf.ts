import { isMobileWidth } from '@/app/screen/screen';

// The shelf tabs of the layout and the learner-book pages below them line up: both take their measures from here.

export function getShelfContentHorizontalPadding(width = 1024): number {
  if (width < 420) return 12;
  return isMobileWidth(width) ? 16 : 48;
}
