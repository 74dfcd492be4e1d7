/*
 * Checks that the chosen settings survive a change to the same learner's details, here the
 * nickname, but return to level A once the learner's id differs.
 */
import { expect, test } from 'vitest';
import { type User, useLearner } from '@/data/learner/learner';
import { chosenSettings, settingsOfLevel } from './levels';

test('the coach speaks to the next learner of the same tab as to anybody new', () => {
  const enter = (id: string, nickname = '') => useLearner.setState({ learner: { id, nickname } as User });
  enter('ann');
  chosenSettings.setState(settingsOfLevel('D'));
  enter('ann', 'Ann');
  expect(chosenSettings.getState().level).toBe('D');
  enter('ben');
  expect(chosenSettings.getState()).toEqual(settingsOfLevel('A'));
});
