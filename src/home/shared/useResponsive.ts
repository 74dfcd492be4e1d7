import { useMemo } from 'react';
import { isDesktopWidth, isMobileWidth, sidebarWidthIn } from '@/app/screen/screen';
import { useWindow } from '@/app/screen/useWindow';

/** The gap between book cards, in points. */
export const COURSE_PACKS_CARD_GAP = 12;

/** Width and kind of the window, by which the pages of libraries and packs choose their layout. */
export function responsiveWindow(width: number, height: number) {
  const isMobile = isMobileWidth(width);
  const isDesktop = isDesktopWidth(width);
  return {
    width,
    height,
    isMobile,
    isTablet: !isMobile && !isDesktop,
    isDesktop,
    sidebarWidth: sidebarWidthIn(width),
  };
}

export type ResponsiveWindow = ReturnType<typeof responsiveWindow>;

export function useResponsive(): ResponsiveWindow {
  const { width, height } = useWindow();
  return useMemo(() => responsiveWindow(width, height), [width, height]);
}
