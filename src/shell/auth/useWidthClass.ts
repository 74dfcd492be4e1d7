import { isDesktopWidth, isMobileWidth } from '@/app/screen/screen';
import { useWindow } from '@/app/screen/useWindow';

/** On a tablet, `isMobile` and `isDesktop` are both false. */
export function useWidthClass() {
  const { width } = useWindow();
  return { isMobile: isMobileWidth(width), isDesktop: isDesktopWidth(width) };
}
