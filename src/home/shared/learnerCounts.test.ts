/*
 * Runs the learner counts against a cloud with planned faults and against storage under a faked
 * clock. The first test covers the fetch and its single retry, the second the queued writes and
 * the age limit of a read.
 */
import { expect, test, vi } from 'vitest';
import { packLearnersApi } from './packLearnersApi';
import { planFaults, signIn } from '@/testing/learner';
import {
  fetchLearnerCounts,
  keepLearnerCount,
  keepLearnerCounts,
  learnerCountOf,
  readLearnerCounts,
} from './learnerCounts';

test('asks the cloud once more when it fails, and no third time', async () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'error').mockReturnValue();
  await signIn();
  await packLearnersApi.setPackBaseCounts([
    { libraryType: 'coursepacks', packId: '42', learnerCount: 100 },
    { libraryType: 'wordlibrary', packId: '42', learnerCount: 7 },
  ]);
  const failing = (times: number) => planFaults({ route: 'getPackLearnerCounts', times, outcome: 503 });

  // Uses up the fetch's first attempt, so the counts below come from its second.
  await failing(1);
  const counts = (await fetchLearnerCounts('coursepacks')) ?? {};
  // The word book with the same id 42 and 7 learners doesn't mix in, since the library is part of
  // the key.
  expect(['42', 42, 'new'].map((id) => learnerCountOf(counts, 'coursepacks', id))).toEqual([100, 100, undefined]);

  await failing(3);
  expect(await fetchLearnerCounts('coursepacks')).toBeNull();
  expect(warn).toHaveBeenCalledWith('获取课程包人数失败:', expect.any(String));
  expect(await fetchLearnerCounts('coursepacks')).not.toBeNull(); // the third failure, and a retry that succeeds
});

test('keeps counts of several packs written at once, and knows their age', async () => {
  // Only `Date` is faked; real timers go on running for the awaited calls.
  vi.useFakeTimers({ toFake: ['Date'], now: 1_000_000 });
  await keepLearnerCounts('wordlibrary', { 'wordlibrary:a': 1 });
  // Both writes start from a map that has only `a`. Without the queue, the later one could
  // overwrite the other's count.
  await Promise.all([keepLearnerCount('wordlibrary', 'b', 2), keepLearnerCount('wordlibrary', 'c', 3)]);
  const all = { 'wordlibrary:a': 1, 'wordlibrary:b': 2, 'wordlibrary:c': 3 };

  vi.setSystemTime(1_300_000);
  expect(await readLearnerCounts('wordlibrary', 300_000)).toEqual(all);
  // One millisecond past the limit: 1,300,001 - 1,000,000 = 300,001.
  vi.setSystemTime(1_300_001);
  expect(await readLearnerCounts('wordlibrary', 300_000)).toBeNull();
  expect(await readLearnerCounts('wordlibrary')).toEqual(all);
  expect(await readLearnerCounts('coursepacks')).toBeNull();
  vi.useRealTimers();
});
