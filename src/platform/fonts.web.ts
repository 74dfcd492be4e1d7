/*
 * Loads the fonts over the network in browsers and holds back drawing until they have arrived or
 * one has failed.
 */
import { useFonts as useLoadedFonts } from 'expo-font';
import type { useFonts as contract } from './fonts';

/**
 * The keys are the family names that styles use: after renaming one here alone, its text would
 * appear in a fallback font.
 */
const FONTS = {
  'Roboto-Regular': require('../../assets/fonts/Roboto-Regular.ttf'),
  'Rajdhani-Regular': require('../../assets/fonts/Rajdhani-Regular.ttf'),
  'Fredoka-Regular': require('../../assets/fonts/Fredoka-Regular.ttf'),
  'CormorantInfant-Regular': require('../../assets/fonts/CormorantInfant-Regular.ttf'),
  'EduTASBeginner-Regular': require('../../assets/fonts/EduTASBeginner-Regular.ttf'),
  'KottaOne-Regular': require('../../assets/fonts/KottaOne-Regular.ttf'),
  Icons: require('../../assets/fonts/Icons.ttf'),
};

/** Also true when a font has failed, so that the app starts without it. */
export const useFonts = (() => {
  const [loaded, error] = useLoadedFonts(FONTS);
  return loaded || error !== null;
}) satisfies typeof contract;
