import { clamp } from '@/app/values/values';
import type { CompletedQuestions } from '@/data/courses/progressRecords';
import { recordsOf } from '@/study/records';
import { type Item, sentenceKeyOf } from '@/study/content/items';
import type { Lesson, LessonTurn } from './lesson';
import { findOpenItem, showItem } from './goToItem';

/**
 * Where the learner goes on after the items changed: at the same item, else at the first one of its sentence, else at
 * the same index.
 */
function findSameItem({ items: before, index }: Lesson, items: readonly Item[]): number {
  const item = before[index];
  const sentence = sentenceKeyOf(item);
  const partsIn = (list: readonly Item[]) => list.filter((one) => sentenceKeyOf(one) === sentence).length;
  // If a setting has just split the sentence into parts, the learner goes on with the first part, not with the whole
  // sentence.
  const isNowInSteps = sentence !== '' && partsIn(before) === 1 && partsIn(items) > 1;
  const same = isNowInSteps ? -1 : items.findIndex(({ key }) => key === item?.key);
  if (same >= 0) return same;
  const first = sentence ? items.findIndex((one) => sentenceKeyOf(one) === sentence) : -1;
  return first >= 0 ? first : clamp(index, 0, items.length - 1);
}

/** Shows the first item from `from` on that isn't done. If all are done, the current one stays. */
function showOpenItem(lesson: Lesson, from: number, turn: LessonTurn): Lesson {
  const open = findOpenItem(lesson, from, turn);
  return showItem(lesson, open < 0 ? lesson.index : open, turn);
}

/**
 * Takes newly loaded items, or the same ones after a setting changed how sentences are split or which words are
 * skipped.
 */
export function takeItems(lesson: Lesson, items: readonly Item[], turn: LessonTurn): Lesson {
  if (lesson.stage === 'completing' || lesson.stage === 'completed') return lesson;
  if (!items.length) {
    // Nothing could be loaded, for example offline: a lesson that has items already keeps them.
    return lesson.items.length ? lesson : { ...lesson, stage: 'empty' };
  }
  const before = lesson.items[lesson.index];
  const index = findSameItem(lesson, items);
  const stage = lesson.stage === 'loading' || lesson.stage === 'empty' ? 'restoring' : lesson.stage;
  const taken: Lesson = { ...lesson, items, index, stage };
  // The saved answers may be loaded already and contain the item at `index`: then show the next item that isn't done.
  return items[index]!.key === before?.key ? taken : showOpenItem(taken, index, turn);
}

/** Adds the saved answers of earlier visits and other devices, then shows the next item that isn't done. */
export function takeAnswers(lesson: Lesson, stored: CompletedQuestions, turn: LessonTurn): Lesson {
  if (lesson.stage !== 'restoring') return lesson;
  const answers = { ...recordsOf(stored), ...lesson.answers };
  return showOpenItem({ ...lesson, answers, stage: 'working' }, lesson.index, turn);
}
