/*
 * Checks the parts around a lesson's page one by one: its layout, titles and reports, the loading
 * of its items and the opening of its result. The plain functions are called with small objects.
 * The hooks run against a bare store in place of the lesson's machine, so that a test can set the
 * question number, mode or stage itself and see what the hook does at that moment.
 */
import { act, renderHook } from '@testing-library/react';
import { describe, expect, it, vi } from 'vitest';
import { createStore } from 'zustand';
import { DEFAULT_BOOK_SETTINGS } from '@/app/settings/learnSettings';
import { updateBookSettings, updatePracticeSettings } from '@/app/settings/useLearnSettings';
import { courseApi, type CoursePack } from '@/data/content/courseApi';
import type { LessonMachine } from '@/lesson/machine/createLesson';
import { type Item, preparedItems } from '@/study/content/items';
import type { Lesson } from '@/lesson/engine/lesson';
import type { LessonHost } from '@/lesson/machine/lessonHost';
import { modes } from '../modes';
import { lessonLayout } from './layout';
import { lessonPlace } from './place';
import { reportedItem } from './reportedItem';
import { useCourseData, useSkips } from './useCourseData';
import { planFaults } from '@/testing/learner';
import { segmentPlace } from './useLessonProgress';
import { useResult } from './useResult';

describe("a lesson's page", () => {
  const phone = { width: 392, height: 800 };
  const tablet = { width: 800, height: 1280 };

  const laptop = { width: 1366, height: 657 };
  const screenOnly = { withKeyboard: true, isOnHardware: false };
  const hardware = { withKeyboard: true, isOnHardware: true };

  it.each([
    ['never on a phone', phone, 'copy', hardware, false],
    ['for copying on a large window', tablet, 'copy', { ...screenOnly, withKeyboard: false }, true],
    ['for dictation when it is wanted', tablet, 'dictation', screenOnly, true],
    ['not for dictation otherwise', tablet, 'dictation', { ...screenOnly, withKeyboard: false }, false],
    ['not where nothing is typed', tablet, 'walkman', screenOnly, false],
    ['for copying on a laptop', laptop, 'copy', hardware, true],
    ['not beside its answer there', laptop, 'copy', screenOnly, false],
    ['not for dictation there', laptop, 'dictation', hardware, false],
    ['not on a wide, low window', { width: 1280, height: 585 }, 'copy', hardware, false],
  ] as const)('has its pictured keyboard %s', (_, window, mode, typing, showsKeyboard) =>
    expect(lessonLayout(window, modes[mode], typing)).toMatchObject({ showsKeyboard }),
  );

  it('scrolls where the window is low, and keeps the keyboard at a readable size', () => {
    expect(lessonLayout(phone, modes.copy, hardware)).toMatchObject({ keyboardScale: 0.68 });
    // The tablet has room for (800 - 48) / 620 = 1.21, which is held down to 1.12.
    expect(lessonLayout(tablet, modes.copy, hardware)).toMatchObject({ keyboardScale: 1.12 });
  });

  it('tells which part of its sentence is practised', () => {
    const parts = ['I', 'I love', 'I love reading.'].map((english) => ({
      id: english,
      english,
      parentSentence: { english: 'I love reading.' },
    }));
    // "Hello" belongs to no sentence and stands in front, so that the place in the list differs
    // from the place in the sentence.
    const items = preparedItems([{ id: 'Hello', english: 'Hello' }, ...parts], 'Text1');
    expect(segmentPlace(items, 2)).toEqual({ segmentNumerator: 2, segmentDenominator: 3 });
    expect(segmentPlace(items, 0)).toEqual({});
  });
});

// The pack at hand has the id "pack" in each row. Only the id from the route changes, and with
// "other" the pack is ignored, so that both titles stay empty. A title given by the route wins
// over the one in the pack.
it.each([
  ['the pack at hand', 'pack', {}, { courseTitle: '第一课', coursePackName: '机场英语' }],
  ['who opened it, and the pack', 'pack', { courseTitle: 'One' }, { courseTitle: 'One', coursePackName: '机场英语' }],
  ['nobody while another pack is at hand', 'other', {}, { courseTitle: '', coursePackName: '' }],
])('a lesson gets its titles from %s', (_, coursePackId, given, titles) => {
  const courses = [{ id: 'one', courseId: 'one', title: '第一课' }];
  const pack = { id: 'pack', title: '机场英语', courses, sentenceCourses: [] } as unknown as CoursePack;
  expect(lessonPlace({ courseId: 'one', coursePackId, ...given }, pack)).toMatchObject(titles);
});

// Only a text made of digits becomes a number; anything else is reported as an empty text.
it.each([
  [7, 7],
  ['7', 7],
  ['airport', ''],
  [undefined, ''],
])('a report tells of which word it is: %o is %o', (wid, reported) => {
  const lesson = { items: [{ english: 'airport', chinese: '机场', wid }], index: 0 } as unknown as Lesson;
  const host = { titles: { courseUnitTitle: '在机场' }, place: { coursePackId: 'pack' } } as LessonHost;
  expect(reportedItem(lesson, host)).toMatchObject({ wid: reported, word: 'airport', unitTitle: '在机场' });
});

it('words to skip are chosen for the next question: the one that is asked may be half typed', () => {
  const lesson = createStore(() => ({ question: { number: 1 } }));
  // The hook returns JSON text, which is parsed here so that a single option can be compared.
  const { result } = renderHook(() => JSON.parse(useSkips(lesson as unknown as LessonMachine)));
  const { skipBritishName } = DEFAULT_BOOK_SETTINGS;
  act(() => updateBookSettings({ skipBritishName: !skipBritishName }));
  // The store tells its subscribers of this change too, but the number is the same, so the old
  // choice has to stay.
  act(() => lesson.setState({ question: { number: 1 } }));
  expect(result.current).toMatchObject({ skipBritishName });
  // Only a new number lets the changed option through.
  act(() => lesson.setState({ question: { number: 2 } }));
  expect(result.current).toMatchObject({ skipBritishName: !skipBritishName });
});

it('a way to split sentences that has no network leaves the lesson its sentences, and comes with a later question', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const lesson = createStore(() => ({ mode: modes.dictation, question: { number: 1 } }));
  // The items sent to the lesson are caught here and not stored, so the last call shows what the
  // lesson would have now.
  const send = vi.fn();
  const machine = { ...lesson, send } as unknown as LessonMachine;
  const params = { courseId: 'Text_airport', coursePackId: '1' };
  const { result } = renderHook(() => useCourseData(machine, lessonPlace(params, null), params));
  const texts = () => send.mock.lastCall?.[0].items.map(({ english }: Item) => english);
  act(() => updatePracticeSettings({ sentenceSplitMethod: 'chunking' }));
  await vi.waitFor(() => expect(texts()).toContain('Excuse me'));

  // From here on the file for the next way to split can't be loaded.
  await planFaults({ route: 'Gugan_airport', outcome: 500 });
  act(() => updatePracticeSettings({ sentenceSplitMethod: 'skeleton' }));
  await vi.waitFor(() => expect(result.current.isFailed).toBe(true));
  // Another mode builds the items again from the entries that were kept, without loading. If the
  // failure had emptied them, there would be no first sentence here.
  act(() => lesson.setState({ mode: modes.copy }));
  expect(texts()[0]).toBe('Excuse me, where is the check-in desk?');

  await planFaults();
  // The spy is set after the failed loads, so its first result is the trial load that question 2
  // starts.
  const fetched = vi.spyOn(courseApi, 'getCourse');
  // Question 2 only finds out that the course can be loaded again. Its items may not change yet,
  // even when the load has ended.
  act(() => lesson.setState({ mode: modes.dictation, question: { number: 2 } }));
  await act(() => fetched.mock.results[0]!.value);
  expect(texts(), 'the learner may be typing').toContain('Excuse me');
  // Question 3 is the first at which the new entries are taken.
  act(() => lesson.setState({ question: { number: 3 } }));
  await vi.waitFor(() => expect(texts()).toContain('where is the desk'));
});

it('the result opens, also when the pack arrives in the moment in which the lesson ends', async () => {
  vi.spyOn(console, 'warn').mockReturnValue(); // nothing sounds in a test
  const replace = vi.fn();
  const lesson = createStore(() => ({ stage: 'completing', mode: modes.dictation, answers: {} }));
  const machine = lesson as unknown as LessonMachine;
  // Each call makes a new host with the same `replace`, as happens when the pack arrives and the
  // next course becomes known.
  const hostWith = (nextCourse: LessonHost['nextCourse']) =>
    ({
      params: { courseId: 'one' },
      place: {},
      navigation: { replace },
      seconds: () => 0,
      nextCourse,
    }) as unknown as LessonHost;
  const { rerender } = renderHook(({ host }) => useResult(machine, host), { initialProps: { host: hostWith(null) } });
  // The lesson ends while the host still has no next course, and the new host follows directly.
  // The result must open with the course from the newer one.
  lesson.setState({ stage: 'completed' });
  rerender({ host: hostWith({ id: 'two', title: '', type: 'word' }) });
  await expect.poll(() => replace.mock.calls).toHaveLength(1);
  expect(replace).toHaveBeenCalledWith('Result', expect.objectContaining({ nextCourseId: 'two' }));
});
