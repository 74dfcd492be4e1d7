import { pair } from '@/app/theme/pairs';
import { learnLegacy } from '@/app/theme/screenColors';
import { themedColors } from '@/app/theme/themedColors';

const { onSurface, sidePanelSectionSurface } = learnLegacy.screen;

export const useAnswerColors = themedColors({
  /** The Chinese meaning above an answer. */
  title: pair('#4F378B', onSurface.dark),
  titleGround: pair('#FAFAFA', sidePanelSectionSurface.dark),
  word: pair('#334155', '#E2E8F0'),
});

/** Colour of the line above each grammatical part of a sentence, in the light theme. */
export const BLOCK_EDGE = '#1B1B1B';

/** The bubble that explains a sentence, dark in both themes. */
export const ANALYSIS = {
  ground: '#111827',
  border: '#374151',
  title: '#F3F4F6',
  text: '#D1D5DC',
  close: '#E5E7EB',
};
