import { pair, variantsOf } from '@/app/theme/pairs';
import { answerColors } from '@/app/theme/roles';

/** Colours of the letters while a sentence is copied, and of the speed and accuracy beside it. */
export const letterColors = variantsOf({
  ...answerColors.copiedLetters,
  caret: pair('#F59E0B', '#F59E0B'),
});
