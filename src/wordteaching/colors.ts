/*
 * Holds the colours of the word teaching screens. Those that follow the theme are pairs, and
 * usePalette returns one colour for each name; the constants above it are the same in both themes.
 * Components pick a colour by its role and never choose between the two values themselves.
 */
import { pair } from '@/app/theme/pairs';
import { answerColors } from '@/app/theme/roles';
import { themedColors } from '@/app/theme/themedColors';

/**
 * Stands outside the palette because a black veil at 48% darkens a light page and a dark one
 * alike.
 */
export const WORD_LIST_VEIL = 'rgba(0, 0, 0, 0.48)';
/** Colour of every second syllable in a divided word. */
export const SECOND_SYLLABLE = '#D97706';
/** Highlights the word of an example sentence that the recording is saying. */
export const SAID_WORD = { backgroundColor: '#FCD34D', color: '#3D2D00' };

/**
 * In each pair the first value belongs to the light look and the second to the dark one: `page`
 * goes from pale to deep violet, `text` the other way. onPrimary is written on stepActive and
 * stepLearned as well as on primary, so a change to one of these needs a check against the others.
 * The wrong-answer colours are taken from answerColors and follow any change made there.
 */
export const usePalette = themedColors({
  page: pair('#F7F1FF', '#312447'),
  card: pair('#FFFFFF', '#1A1D25'),
  border: pair('#E8DDF7', '#3A3350'),
  soft: pair('#EFE6FC', '#3A2E57'),
  primary: pair('#7650C6', '#A587DE'),
  onPrimary: pair('#FFFFFF', '#1D142E'),
  text: pair('#2B2140', '#F3EEFB'),
  muted: pair('#6F6486', '#B3A8C8'),
  headerIcon: pair('#4B3A6E', '#E4D8F8'),
  stepSurface: pair('#FFFFFF', '#3A2E57'),
  stepStroke: pair('#8D7BB0', '#A997CC'),
  stepLearned: pair('#8160B3', '#987BC5'),
  stepActive: pair('#7650C6', '#9B7AD8'),
  stepLine: pair('#9274C0', '#987BC5'),
  inactiveStepLine: pair('rgba(255,255,255,0.72)', 'rgba(234,221,255,0.28)'),
  option: pair('#F6F1FD', '#262A36'),
  optionSelected: pair('#E9DCFB', '#3B3058'),
  practiceSlot: pair('#FBF8FF', '#20232E'),
  practiceBorder: pair('#B9A5DC', '#6D5C94'),
  practicePart: pair('#EBE0FB', '#352C4E'),
  hintCard: pair('#F6F1FD', '#262A36'),
  focusCard: pair('#FAF6FF', '#20232E'),
  focusBorder: pair('#E3D5F7', '#3D3556'),
  phoneticPill: pair('#EFE6FC', '#352C4E'),
  phoneticText: pair('#5B4687', '#D9CBF3'),
  practicalCard: pair('#F6F1FD', '#232733'),
  compactAudio: pair('#E6D9F9', '#3A3056'),
  pagination: pair('#CDBDE8', '#5B4F78'),
  drawer: pair('#FFFFFF', '#1A1D25'),
  drawerItem: pair('#F1E8FD', '#2E2745'),
  drawerDivider: pair('#EEE6F8', '#2B2E3A'),
  drawerText: pair('#2B2140', '#F3EEFB'),
  drawerMuted: pair('#6F6486', '#B3A8C8'),
  settingsHandle: pair('#D5C7EA', '#564B70'),
  feedbackWrongSurface: answerColors.taughtWords.ground,
  feedbackWrongBorder: answerColors.taughtWords.border,
  feedbackWrongText: answerColors.taughtWords.ink,
});

/**
 * Derived from the hook, so a colour added above is known to helpers such as dotLook without a
 * second list.
 */
export type MobileWordLibraryPalette = ReturnType<typeof usePalette>;
