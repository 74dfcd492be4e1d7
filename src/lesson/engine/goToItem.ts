import { toText } from '@/app/values/values';
import { currentItem, isTooSoon, record } from './answering';
import { type Item, sentenceKeyOf } from '@/study/content/items';
import type { Lesson, LessonTurn } from './lesson';
import { beginQuestion, isBegun, NOTHING_ASKED, NOTHING_JUDGED } from './question';

/** Asks this item, even if it's the current one. What was typed for it before is still there. */
const showItem = (lesson: Lesson, index: number, turn: LessonTurn): Lesson =>
  askItem(keepDraft(lesson, turn), index, turn);

/** A question that was half answered before begins with what was typed then, but is judged anew. */
export function askItem(lesson: Lesson, index: number, { now, settings, isMastered }: LessonTurn): Lesson {
  const number = lesson.question.number + 1;
  const item = lesson.items[index];
  const fresh = beginQuestion({ item, mode: lesson.mode, number, now, settings });
  const draft = lesson.drafts[fresh.itemKey];
  const question = draft
    ? {
        ...draft.question,
        ...NOTHING_JUDGED,
        ...NOTHING_ASKED,
        number,
        startedAt: now - draft.spentMs,
        isSpoken: false,
      }
    : fresh;
  const wasMastered = item !== undefined && isMastered(item);
  return { ...lesson, index, due: null, question: { ...question, wasMastered } };
}

const isHalfAnswered = ({ question, answers }: Lesson): boolean => isBegun(question) && !(question.itemKey in answers);

/** Whether this question is half answered, or one that the learner has left. */
export const hasHalfAnswered = (lesson: Lesson): boolean =>
  isHalfAnswered(lesson) ||
  Object.entries(lesson.drafts).some(([itemKey, draft]) => draft && itemKey !== lesson.question.itemKey);

/** Keeps the question that the learner leaves, if it's half answered. */
function keepDraft(lesson: Lesson, { now }: LessonTurn): Lesson {
  const { question, drafts } = lesson;
  const draft = isHalfAnswered(lesson) ? { question, spentMs: now - question.startedAt } : undefined;
  return { ...lesson, drafts: { ...drafts, [question.itemKey]: draft } };
}

const isOpen = (lesson: Lesson, item: Item, { isMastered }: LessonTurn): boolean =>
  !(item.key in lesson.answers) && (lesson.place.courseMode === 'sentenceMode' || !isMastered(item));

export function findOpenItem(lesson: Lesson, from: number, turn: LessonTurn): number {
  const { length } = lesson.items;
  for (let step = 0; step < length; step += 1) {
    const index = (from + step) % length;
    if (isOpen(lesson, lesson.items[index]!, turn)) return index;
  }
  return -1;
}

export function goToNext(lesson: Lesson, turn: LessonTurn): Lesson {
  if (isTooSoon(lesson, turn)) return lesson;
  const moved = { ...lesson, movedAt: turn.now };
  const next = findOpenItem(lesson, lesson.index + 1, turn);
  if (next >= 0) return showItem(moved, next, turn);
  turn.effects.push({ type: 'complete' });
  return { ...moved, stage: 'completing', due: null };
}

export function leaveItem(lesson: Lesson, turn: LessonTurn): Lesson {
  // Ignores a quick second tap, which would save a score for the next item before the learner has seen it.
  if (isTooSoon(lesson, turn)) return lesson;
  const item = currentItem(lesson);
  const { rateWhenLeft } = lesson.mode;
  if (!item || rateWhenLeft === null || item.key in lesson.answers) return goToNext(lesson, turn);
  return goToNext(record(lesson, item, lesson.firstRates[item.key] ?? rateWhenLeft, turn), turn);
}

const isPartOfSentence = (item: Item): boolean =>
  Boolean(item.parentSentence) && sentenceKeyOf(item) !== toText(item.english);

type Place = Pick<Lesson, 'items' | 'index'>;

/** Mastered items are skipped, except parts of sentences. */
export function findPreviousItem({ items, index }: Place, isMastered: LessonTurn['isMastered']): number {
  return items.findLastIndex((item, position) => position < index && (isPartOfSentence(item) || !isMastered(item)));
}

export function goToPrevious(lesson: Lesson, turn: LessonTurn): Lesson {
  const previous = findPreviousItem(lesson, turn.isMastered);
  return previous < 0 ? lesson : showItem(lesson, previous, turn);
}

export const jumpTo = (lesson: Lesson, index: number, turn: LessonTurn): Lesson =>
  lesson.items[index] ? showItem(lesson, index, turn) : lesson;

export const completeLesson = (lesson: Lesson): Lesson =>
  lesson.stage === 'completing' ? { ...lesson, stage: 'completed' } : lesson;

export function restart(lesson: Lesson, turn: LessonTurn): Lesson {
  if (!lesson.items.length || lesson.stage === 'completing') return lesson;
  turn.effects.push({ type: 'resetProgress' });
  const fresh: Lesson = {
    ...lesson,
    answers: {},
    firstRates: {},
    drafts: {},
    stage: 'working',
    isPaused: false,
    startedAt: turn.now,
  };
  return askItem(fresh, 0, turn);
}
