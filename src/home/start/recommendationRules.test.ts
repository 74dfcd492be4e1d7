/*
 * Checks how an account leads to a kind of learner, and that to the books and texts shown.
 */
import { expect, test } from 'vitest';
import { IDENTITY_META } from '../shared/recommendations';
import { IDENTITY_RECOMMENDED_BOOK_IDS } from '../shared/recommendedBooks';
import { identityOf, recommendationsFor, recommendationSubtitle } from './recommendationRules';

// Case and outer spaces don't matter, `stage` and the profile stand in for a missing identity, and
// an unknown one falls back to `k12`.
test.each([
  [{ identity: ' Kaoyan ' }, 'college'],
  [{ identity: null, stage: 'work' }, 'career'],
  [{ profile: { identity: 'abroad' } }, 'abroad'],
  [{ identity: 'teacher' }, 'k12'],
  [null, 'k12'],
])('%j is shown books for %s', (user, identity) => {
  expect(identityOf(user)).toBe(identity);
});

test('recommended books stand in the order of the recommendation, each once, with where they belong', () => {
  // Taken from the real list, so the test survives a change of ids. The tree names `second` before
  // `first` and once more later: the result follows the list, and the first find supplies title
  // and place.
  const [first, second] = IDENTITY_RECOMMENDED_BOOK_IDS.k12;
  const tree = {
    小学: { 人教版: [{ packId: second, bookName: '二' }, { bookId: 'other' }] },
    初中: [
      { bookId: first, bookName: '一', reason: '老师推荐' },
      { bookId: second, bookName: '又是二' },
    ],
  };
  expect(recommendationsFor(tree, 'k12', 'books')).toEqual([
    {
      bookId: first,
      title: '一',
      place: '初中',
      reason: '老师推荐',
      cover: null,
      courseType: 'sentence',
    },
    {
      bookId: second,
      title: '二',
      place: '小学 · 人教版',
      reason: IDENTITY_META.k12.reason,
      cover: null,
      courseType: 'sentence',
    },
  ]);
  expect(recommendationsFor(null, 'k12', 'words')).toEqual([]);
});

test('the line below the title names the stage', () => {
  expect(recommendationSubtitle('留学生', 'words', 6)).toBe('根据当前阶段（留学生）整理 6 本适合学习的单词库');
  // Null means still loading, so the number is left out.
  expect(recommendationSubtitle('留学生', 'words', null)).toBe('根据当前阶段（留学生）整理适合学习的单词库');
});
