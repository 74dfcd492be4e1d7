import { answerStyles } from './answer';
import { completionStyles } from './completion';
import { dialogStyles } from './dialogs';
import { keyboardStyles } from './keyboard';
import { screenStyles } from './screen';

/**
 * The lesson's styles by name, for every view around a lesson. Views combine several, lay the sizes of the learner's
 * level and their dark colours over them, and may read single values. A name that isn't here doesn't compile.
 */
export const styles = {
  ...screenStyles,
  ...answerStyles,
  ...keyboardStyles,
  ...dialogStyles,
  ...completionStyles,
} as const;
