import { useFonts as useLoadedFonts } from 'expo-font';

/** Also true when a font has failed, so that the app starts without it. */
export function useFonts(fonts: Record<string, number>): boolean {
  const [loaded, error] = useLoadedFonts(fonts);
  return loaded || error !== null;
}
