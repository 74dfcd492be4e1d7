/*
 * Derives the phone flag and the sidebar width from the current window width, storing nothing.
 */
import { isMobileWidth, sidebarWidthIn } from '@/app/screen/screen';
import { useWindow } from '@/app/screen/useWindow';

export function useLayoutSize() {
  const { width, height } = useWindow();
  const isMobile = isMobileWidth(width);
  return { width, height, isMobile, sidebarWidth: sidebarWidthIn(width) };
}
