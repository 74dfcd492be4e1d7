/*
 * Runs `tellWhereKept` with an upload that succeeds while nothing can be stored, then lets storing
 * work again with or without a signed-in learner.
 */
import { expect, test, vi } from 'vitest';
import { useNotices } from '@/app/components/notify';
import { useKeptPlace } from '@/data/collections/saving';
import { useLearner } from '@/data/learner/learner';
import { tellWhereKept } from './tellWhereKept';

const learner = { id: 'user-1', username: '', avatar: null };

test.each([
  ['there is room again', learner, 'success'],
  ['their session has ended', null, 'error'],
])('a learner whose lesson could not be kept hears of it, and once %s', async (_when, learnerThen, expected) => {
  const notice = () => useNotices.getState().notice?.type;
  useLearner.setState({ learner } as object);
  useKeptPlace.setState({ place: 'nowhere' });
  const told = tellWhereKept(Promise.resolve());
  // The place may change only after this warning, or there would be nothing to wait for.
  await vi.waitFor(() => expect(notice()).toBe('error'));
  // Set before the place, whose change wakes `tellWhereKept` to look at the learner.
  useLearner.setState({ learner: learnerThen } as object);
  useKeptPlace.setState({ place: 'device' });
  await told;
  expect(notice()).toBe(expected);
});
