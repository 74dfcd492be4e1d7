import { PAGE_MAX_CONTENT_WIDTH } from '@/app/screen/screen';
import { clamp } from '@/app/values/values';
import type { ResponsiveWindow } from '../shared/useResponsive';

const LEAST_LIST_WIDTH = 440;

export function packLayout(window: ResponsiveWindow, isMobile: boolean, measuredWidth = 0) {
  const width = measuredWidth || window.width - window.sidebarWidth;
  const contentPadding = isMobile ? 16 : window.isTablet ? 32 : 48;
  const gap = width < 980 ? 16 : 24;
  const studyWidth = clamp(Math.round(width * 0.34), 320, 360);
  const listWidth = width - 2 * contentPadding - studyWidth - gap;
  return {
    contentPadding,
    contentMaxWidth: window.isDesktop ? PAGE_MAX_CONTENT_WIDTH : undefined,
    isCompactLayout: isMobile || window.width < 900,
    gap,
    studyWidth,
    /** The study panel is beside the lessons, otherwise below them. */
    hasSidebar: !isMobile && width >= 850 && listWidth >= LEAST_LIST_WIDTH,
    /** The study panel's cards are stacked, otherwise side by side. */
    isStacked: isMobile && width < 620,
  };
}
