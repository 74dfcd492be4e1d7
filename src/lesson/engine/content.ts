import { clamp } from '@/app/values/values';
import type { CompletedQuestions } from '@/data/courses/progressRecords';
import { recordsOf } from '@/study/records';
import { type Item, sentenceKeyOf } from '@/study/content/items';
import type { Lesson, LessonTurn } from './lesson';
import { findOpenItem, showItem } from './goToItem';

/** The item that was shown, else the first one of its sentence, else whatever stands in its place. */
function findSameItem({ items: before, index }: Lesson, items: readonly Item[]): number {
  const item = before[index];
  const sentence = sentenceKeyOf(item);
  const partsIn = (list: readonly Item[]) => list.filter((one) => sentenceKeyOf(one) === sentence).length;
  // Asked in steps from now on: the last one is the whole sentence, with the same key, but the learner begins at the
  // first.
  const isNowInSteps = sentence !== '' && partsIn(before) === 1 && partsIn(items) > 1;
  const same = isNowInSteps ? -1 : items.findIndex(({ key }) => key === item?.key);
  if (same >= 0) return same;
  const first = sentence ? items.findIndex((one) => sentenceKeyOf(one) === sentence) : -1;
  return first >= 0 ? first : clamp(index, 0, items.length - 1);
}

/** The first item from there on that isn't done; when all are, the lesson stays where it is. */
function showOpenItem(lesson: Lesson, from: number, turn: LessonTurn): Lesson {
  const open = findOpenItem(lesson, from, turn);
  return showItem(lesson, open < 0 ? lesson.index : open, turn);
}

/** New content, or the same in another form: whole sentences, other words left out. */
export function takeItems(lesson: Lesson, items: readonly Item[], turn: LessonTurn): Lesson {
  if (lesson.stage === 'completing' || lesson.stage === 'completed') return lesson;
  if (!items.length) {
    // Offline, a second look for the content brings nothing: the lesson goes on with what it has.
    return lesson.items.length ? lesson : { ...lesson, stage: 'empty' };
  }
  const before = lesson.items[lesson.index];
  const index = findSameItem(lesson, items);
  const stage = lesson.stage === 'loading' || lesson.stage === 'empty' ? 'restoring' : lesson.stage;
  const taken: Lesson = { ...lesson, items, index, stage };
  // The answers may have come before the new form of the items, and know that this one is done.
  return items[index]!.key === before?.key ? taken : showOpenItem(taken, index, turn);
}

/** What was answered on earlier visits or on another device; the lesson goes on with an item that isn't done. */
export function takeAnswers(lesson: Lesson, stored: CompletedQuestions, turn: LessonTurn): Lesson {
  if (lesson.stage !== 'restoring') return lesson;
  const answers = { ...recordsOf(stored), ...lesson.answers };
  return showOpenItem({ ...lesson, answers, stage: 'working' }, lesson.index, turn);
}
