import { useFonts as useLoadedFonts } from 'expo-font';

/** Whether the packaged fonts have loaded. Also true when one has failed, so that the app starts without it. */
export function useFonts(fonts: Record<string, number>): boolean {
  const [loaded, error] = useLoadedFonts(fonts);
  return loaded || error !== null;
}
