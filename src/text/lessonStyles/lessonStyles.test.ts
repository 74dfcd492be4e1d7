import { expect, it } from 'vitest';
import { answerStyles } from './answer';
import { completionStyles } from './completion';
import { dialogStyles } from './dialogs';
import { keyboardStyles } from './keyboard';
import { screenStyles } from './screen';
import { styles } from '.';

it('has no name in two groups, where one style would hide the other', () => {
  const groups = [screenStyles, answerStyles, keyboardStyles, dialogStyles, completionStyles];
  expect(Object.keys(styles).toSorted()).toEqual(groups.flatMap((group) => Object.keys(group)).toSorted());
});
