import { isDesktopWidth, isMobileWidth } from '@/app/screen/screen';
import { useWindow } from '@/app/screen/useWindow';

/** Whether the window is as wide as a phone's or a desktop's. If neither, it is a tablet's. */
export function useWidthClass() {
  const { width } = useWindow();
  return { isMobile: isMobileWidth(width), isDesktop: isDesktopWidth(width) };
}
