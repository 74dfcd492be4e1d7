import { useWindow } from '@/app/screen/useWindow';

/** How much room the pages before signing in have; it follows the window. */
export function useWidthClass() {
  const { width } = useWindow();
  return { width, isMobile: width < 768, isTablet: width >= 768 && width < 1024, isDesktop: width >= 1024 };
}
