import { isMobileWidth, sidebarWidthIn } from '@/app/screen/screen';
import { useWindow } from '@/app/screen/useWindow';

/** The sizes of the window and of the sidebar, in points. */
export function useLayoutSize() {
  const { width, height } = useWindow();
  const isMobile = isMobileWidth(width);
  return { width, height, isMobile, sidebarWidth: sidebarWidthIn(width) };
}
