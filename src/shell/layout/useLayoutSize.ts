import { isMobileWidth } from '@/app/screen/screen';
import { useWindow } from '@/app/screen/useWindow';
import { sidebarWidthFor } from './layoutRules';

/** The window as the layout divides it. */
export function useLayoutSize() {
  const { width, height } = useWindow();
  const isMobile = isMobileWidth(width);
  return { width, height, isMobile, sidebarWidth: sidebarWidthFor(width, isMobile) };
}
