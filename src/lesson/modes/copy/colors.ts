import { pair, variantsOf } from '@/app/theme/pairs';

/** The letters of a sentence that is copied, and the figures beside it. */
export const letterColors = variantsOf({
  right: pair('#0E7490', '#22D3EE'),
  corrected: pair('#B45309', '#F59E0B'),
  caret: pair('#F59E0B', '#F59E0B'),
});
