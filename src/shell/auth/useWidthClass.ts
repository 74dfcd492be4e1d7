import { isDesktopWidth, isMobileWidth } from '@/app/screen/screen';
import { useWindow } from '@/app/screen/useWindow';

/** The window's width class, for the pages before signing in. With neither set, it is a tablet's. */
export function useWidthClass() {
  const { width } = useWindow();
  return { isMobile: isMobileWidth(width), isDesktop: isDesktopWidth(width) };
}
