import { isMobileWidth } from '@/app/screen/screen';
import { useWindow } from '@/app/screen/useWindow';

/** How much room the pages before signing in have; it follows the window. Between the two it is a tablet's. */
export function useWidthClass() {
  const { width } = useWindow();
  return { isMobile: isMobileWidth(width), isDesktop: width >= 1024 };
}
