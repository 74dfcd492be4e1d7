/*
 * Drives a practice's ports against the real learning store and checks that leave() clears the
 * flag that setStudying set.
 */
import { expect, test, vi } from 'vitest';
import { useLearningStore } from '@/data/time/useLearningStore';
import { createPorts } from './ports';
import { startPractice } from './practice';

test("the day's clock stops with the practice, by whatever way the learner leaves it", async () => {
  const practice = startPractice({ words: [], index: 0, answers: {}, now: 0 });
  const { ports, leave } = createPorts({
    place: () => ({ coursePackId: 'p', courseId: 'c', courseTitle: '', coursePackName: '', courseContent: '' }),
    practice: () => practice,
    speech: { play() {}, say() {}, prepare() {}, release() {} },
  });
  ports.setStudying({ isLearning: true, isVisiting: true });
  // Waiting for true first proves that the false below is a change made by leave(), not the state
  // from before.
  await vi.waitFor(() => expect(useLearningStore.getState().isLearning).toBe(true));
  await leave();
  expect(useLearningStore.getState().isLearning).toBe(false);
});
