/*
 * Derives the kind of screen and the sidebar's width from the window's size, as a plain function
 * and as a hook.
 */
import { useMemo } from 'react';
import { isDesktopWidth, isMobileWidth, sidebarWidthIn } from '@/app/screen/screen';
import { useWindow } from '@/app/screen/useWindow';

export const COURSE_PACKS_CARD_GAP = 12;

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
  // Returns the same object until the width or height changes, so it can serve as a dependency of
  // other hooks.
  return useMemo(() => responsiveWindow(width, height), [width, height]);
}
