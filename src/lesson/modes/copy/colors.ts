import { pair, variantsOf } from '@/app/theme/pairs';
import { answerColors } from '@/app/theme/roles';

/** The letters of a sentence that is copied, and the figures beside it. */
export const letterColors = variantsOf({
  ...answerColors.copiedLetters,
  caret: pair('#F59E0B', '#F59E0B'),
});
