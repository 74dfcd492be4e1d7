/*
 * Checks two promises of `createPorts`: which saved answers a lesson gets back, and that leaving
 * ends the studying signal. Both tests use a silent voice and a bare lesson object, and watch only
 * what the ports return or report.
 */
import { expect, test, vi } from 'vitest';
import { progressPlace } from '@/data/courses/progressRecords';
import { useCourseStore } from '@/data/courses/useCourseStore';
import type { Lesson, LessonPlace } from './lesson';
import { createPorts } from './ports';

const place: LessonPlace = {
  courseId: 'mistake-book-all',
  coursePackId: 'mistake-book',
  courseMode: 'wordMode',
  courseTitle: '错题本',
  coursePackName: '错题本',
  courseContent: '',
  isReview: true,
};

test('what was answered in an earlier practice counts when it goes on, not for items chosen anew', async () => {
  const completedQuestions = { 'word:apple:苹果': { accuracyRate: 1 } };
  const found = progressPlace(place.coursePackId, place.courseId, 'dictation');
  // The stub stays in the shared store for the next test too, as nothing here puts the old loader
  // back.
  useCourseStore.setState({ loadProgressFromLocal: async () => [{ ...found, completedQuestions }] as never });
  const lesson = { mode: 'dictation', answers: {} } as Lesson;
  const voice = { say() {}, prepare() {}, async playEffect() {} };
  // Each call builds new ports around the same lesson, so only the place differs between the two
  // results.
  const answersAt = (at: LessonPlace) =>
    createPorts({ place: at, voice, lesson: () => lesson, onStudying() {} }).ports.loadAnswers(lesson);

  expect(await answersAt(place)).toEqual(completedQuestions);
  expect(await answersAt({ ...place, isSelection: true })).toEqual({});
});

test("the day's clock stops with the lesson, by whatever way the learner leaves it", async () => {
  const onStudying = vi.fn();
  const lesson = { stage: 'working', mode: 'dictation', answers: {}, items: [], index: 0 } as unknown as Lesson;
  const voice = { say() {}, prepare() {}, async playEffect() {} };
  const { ports, leave } = createPorts({ place, voice, lesson: () => lesson, onStudying });
  ports.setStudying(true);
  await leave();
  // Only the last call counts, so earlier reports of `true` are allowed.
  expect(onStudying).toHaveBeenLastCalledWith(false);
});
