import { expect, it } from 'vitest';
import { answerStyles } from './answer';
import { completionStyles } from './completion';
import { dialogStyles } from './dialogs';
import { inputStyles } from './inputs';
import { keyboardStyles } from './keyboard';
import { screenStyles } from './screen';
import { styles } from '.';

it('has no name in two groups, where one style would hide the other', () => {
  const groups = [screenStyles, answerStyles, inputStyles, keyboardStyles, dialogStyles, completionStyles];
  expect(Object.keys(styles).toSorted()).toEqual(groups.flatMap((group) => Object.keys(group)).toSorted());
});

it("takes the lesson's colours before the theme's", () => {
  expect(styles.correctText.color).toBe('#8B5CF6');
  expect(styles.secondaryButtonTextActive.color).toBe('#4C1D95');
});

it('draws an answer hint above the layer that it lies in', () =>
  expect(styles.answerHintFloatingTop.zIndex).toBeGreaterThan(styles.answerHintPortalLayer.zIndex));
