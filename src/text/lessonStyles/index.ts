import { answerStyles } from './answer';
import { completionStyles } from './completion';
import { dialogStyles } from './dialogs';
import { keyboardStyles } from './keyboard';
import { screenStyles } from './screen';

/** Views add font sizes and dark colours to these styles. */
export const styles = {
  ...screenStyles,
  ...answerStyles,
  ...keyboardStyles,
  ...dialogStyles,
  ...completionStyles,
} as const;
