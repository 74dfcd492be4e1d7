/*
 * Tests the results page from the numbers up to the buttons. The first two tests call the helpers
 * with counts and sources, and the last one draws the view and checks which buttons a good or a
 * bad review offers.
 */
import { passPercentOf } from '@/data/courses/practiceTypes';
import { REVIEW_SENTENCES, TRY_AGAIN } from '@/study/resultTexts';
import { fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { draw } from '@/testing/render';
import { completedFigures, subtitleOf } from './figures';
import { LessonCompletedView } from './LessonCompletedView';

/**
 * Read from the practice settings, so the two cases at the limit follow when the pass mark
 * changes.
 */
const passed = passPercentOf('word');

// With 100 items one mistake is one percent. `100 - passed` mistakes land exactly on the pass mark
// and still pass, and one more fails. `toMatchObject` compares just the fields a case names.
it.each([
  [10, 3, { correct: 7, accuracy: 70, stars: 2 }],
  [10, 1, { correct: 9, accuracy: 90, stars: 3 }],
  [100, 100 - passed, { correct: passed, accuracy: passed, isPassed: true }],
  [100, 101 - passed, { correct: passed - 1, accuracy: passed - 1, isPassed: false }],
  [0, 2, { correct: 0, accuracy: 0, stars: 1, isPassed: false }],
  [3, 9, { correct: 0, accuracy: 0, stars: 1, isPassed: false }],
])('of %d items with %d mistakes come %o', (items, mistakes, figures) =>
  expect(completedFigures(items, mistakes)).toMatchObject(figures),
);

it('speaks to the learner by what was practised and how it went', () => {
  expect(subtitleOf('mistake-book', true)).toBe(REVIEW_SENTENCES.get('mistake-book')?.passed);
  expect(subtitleOf(undefined, false)).toBe(TRY_AGAIN);
});

it('offers to clear a mistake book only after a review that went well', () => {
  const on = { onRestart: vi.fn(), onComplete: vi.fn(), onNextLesson: vi.fn(), onRemoveMasteredMistakes: vi.fn() };
  // Without a mistake count all 4 items are correct, so the review is passed.
  const { rerender } = draw(<LessonCompletedView {...on} totalCount={4} source="mistake-book" isReviewMode />);
  fireEvent.click(screen.getByRole('button', { name: '已掌握，从错题本移除' }));
  fireEvent.click(screen.getByRole('button', { name: '返回' }));
  expect(on.onRemoveMasteredMistakes).toHaveBeenCalledOnce();
  expect(on.onComplete).toHaveBeenCalledOnce();
  // `queryByRole` gives null for a missing button, where `getByRole` would throw.
  expect(screen.queryByRole('button', { name: '下一课' })).toBeNull();
  // 4 mistakes in 4 items give 0 percent, so the same source no longer offers the removal.
  rerender(<LessonCompletedView {...on} totalCount={4} mistakeReviewCount={4} source="mistake-book" />);
  expect(screen.queryByRole('button', { name: '已掌握，从错题本移除' })).toBeNull();
});
