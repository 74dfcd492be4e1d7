import { useFonts as useLoadedFonts } from 'expo-font';

/** True as soon as the packaged font files are ready, or one has failed. */
export function useFonts(fonts: Record<string, number>): boolean {
  const [loaded, error] = useLoadedFonts(fonts);
  return loaded || error !== null;
}
