/*
 * Checks how an item's texts are found under varying field names, and when an item counts as
 * incomplete.
 */
import { expect, test } from 'vitest';
import { isIncompleteLearningItem, normalizeLearningContent } from './learningContent';

// Blank texts are passed over, so ' ' gives way to ' apple ', trimmed. In the third row `content`
// replaces the whole item, hence no Chinese.
test.each([
  [{ english: ' ', word: ' apple ', chinese: '', meaning: null, translation: '苹果' }, 'apple', '苹果'],
  [{ english: 42, chinese: '四十二' }, '42', '四十二'],
  [{ english: 'apple', chinese: '苹果', content: { english: 'pear' } }, 'pear', ''],
  [{ english: 'apple', chinese: '苹果', content: null }, 'apple', '苹果'],
  [undefined, '', ''],
])('%j reads as "%s" and "%s"', (item, english, chinese) => {
  expect(normalizeLearningContent(item)).toEqual({ english, chinese });
});

test('an item is incomplete without its English or its Chinese', () => {
  const items = [{ english: 'apple', chinese: '苹果' }, { english: 'pear' }, { chinese: '桃' }, null];
  expect(items.map(isIncompleteLearningItem)).toEqual([false, true, true, true]);
});
