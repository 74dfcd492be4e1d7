import { answerStyles } from './answer';
import { completionStyles } from './completion';
import { dialogStyles } from './dialogs';
import { keyboardStyles } from './keyboard';
import { screenStyles } from './screen';

/** The lesson's styles by name. Views combine several of them, and add font sizes and dark colours. */
export const styles = {
  ...screenStyles,
  ...answerStyles,
  ...keyboardStyles,
  ...dialogStyles,
  ...completionStyles,
} as const;
