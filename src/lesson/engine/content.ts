import { clamp } from '@/app/values/values';
import type { CompletedQuestions } from '@/data/courses/progressRecords';
import { recordsOf } from '@/study/records';
import { type Item, sentenceKeyOf } from '@/study/content/items';
import type { Lesson, LessonTurn } from './lesson';
import { askItem, findOpenItem } from './goToItem';

/** Finds the current item in the new list; if it's gone, the start of its sentence, or else the same index. */
function findSameItem({ items: before, index }: Lesson, items: readonly Item[]): number {
  const item = before[index];
  const sentence = sentenceKeyOf(item);
  const partsIn = (list: readonly Item[]) => list.filter((one) => sentenceKeyOf(one) === sentence).length;
  // When a setting splits the current sentence, the learner starts again at its first part.
  const isNowInSteps = sentence !== '' && partsIn(before) === 1 && partsIn(items) > 1;
  const same = isNowInSteps ? -1 : items.findIndex(({ key }) => key === item?.key);
  if (same >= 0) return same;
  const first = sentence ? items.findIndex((one) => sentenceKeyOf(one) === sentence) : -1;
  return first >= 0 ? first : clamp(index, 0, items.length - 1);
}

/** Shows the next item that isn't done, or the current one if all are done. */
function showOpenItem(lesson: Lesson, from: number, turn: LessonTurn): Lesson {
  const open = findOpenItem(lesson, from, turn);
  return askItem(lesson, open < 0 ? lesson.index : open, turn);
}

/** Puts new items into the lesson: at its start, and after a change of settings. */
export function takeItems(lesson: Lesson, items: readonly Item[], turn: LessonTurn): Lesson {
  if (lesson.stage === 'completing' || lesson.stage === 'completed') return lesson;
  if (!items.length) {
    // Nothing could be loaded, for example offline: the lesson keeps the items that it has.
    return lesson.items.length ? lesson : { ...lesson, stage: 'empty' };
  }
  const before = lesson.items[lesson.index];
  const index = findSameItem(lesson, items);
  const stage = lesson.stage === 'loading' || lesson.stage === 'empty' ? 'restoring' : lesson.stage;
  // A sentence that is now asked in parts, or as a whole again, begins with empty fields.
  const isSameForm = items.length === lesson.items.length;
  const taken: Lesson = { ...lesson, items, index, stage, drafts: isSameForm ? lesson.drafts : {} };
  // If another item is now at this index, it may be done already, so the lesson looks for one that isn't.
  return items[index]!.key === before?.key ? taken : showOpenItem(taken, index, turn);
}

/** Adds the saved answers, then shows the next item that isn't done. */
export function takeAnswers(lesson: Lesson, stored: CompletedQuestions, turn: LessonTurn): Lesson {
  if (lesson.stage !== 'restoring') return lesson;
  const answers = { ...recordsOf(stored), ...lesson.answers };
  return showOpenItem({ ...lesson, answers, stage: 'working' }, lesson.index, turn);
}
