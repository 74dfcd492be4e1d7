import { expect, test, vi } from 'vitest';
import { useNotices } from '@/app/components/notify';
import { useKeptPlace } from '@/data/collections/saving';
import { useLearner } from '@/data/learner/learner';
import { tellWhereKept } from './tellWhereKept';

const learner = { id: 'user-1', username: '', avatar: null };
const UNSAVED = '设备存储空间已满，本次学习尚未保存。请先不要关闭应用，连上网络或删掉一些文件，就会自动保存';

test.each([
  ['there is room again', learner, '本次学习已保存'],
  ['their session has ended', null, UNSAVED],
])('a learner whose lesson could not be kept reads, once %s', async (_when, learnerThen, expected) => {
  const notice = () => useNotices.getState().notice?.message;
  useLearner.setState({ learner } as object);
  useKeptPlace.setState({ place: 'nowhere' });
  const told = tellWhereKept(Promise.resolve());
  await vi.waitFor(() => expect(notice()).toBe(UNSAVED));
  useLearner.setState({ learner: learnerThen } as object);
  useKeptPlace.setState({ place: 'device' });
  await told;
  expect(notice()).toBe(expected);
});
