/*
 * Turns typing events into the next state of a lesson, by way of the typing rules of its mode.
 * Those rules answer with a changed question and a delay, from which takeStep submits at once,
 * schedules a submission or keeps the lesson. A finished question, or a mode without the rule in
 * question, gives back the same lesson object.
 */
import { handInNothing, submit } from './answering';
import type { Lesson, LessonEvent, LessonTurn } from './lesson';
import type { TypingStep } from './mode';
import { isOneField } from './question';

type Typed = Extract<LessonEvent, { type: 'typed' }>;

export function typeInto(lesson: Lesson, { word, text }: Typed, turn: LessonTurn): Lesson {
  const { question, mode } = lesson;
  if (!mode.typing || question.isDone || question.phase === 'answer') return lesson;
  return takeStep(lesson, mode.typing.type(question, { word, text, ...turn }), turn);
}

type WordLeft = Extract<LessonEvent, { type: 'wordLeft' }>;

export function leaveWord(lesson: Lesson, { word, key }: WordLeft, turn: LessonTurn): Lesson {
  const { question, mode } = lesson;
  if (!mode.typing?.leave || question.isDone || question.phase === 'answer') return lesson;
  if (key === 'Enter' && isOneField(question) && !question.wordInputs[0]?.trim()) return handInNothing(lesson, turn);
  return takeStep(lesson, mode.typing.leave(question, { word, key, ...turn }), turn);
}

export function followMatchMode(lesson: Lesson, turn: LessonTurn): Lesson {
  const { question, mode } = lesson;
  if (!mode.typing?.followMatchMode || question.isDone) return lesson;
  return takeStep(lesson, mode.typing.followMatchMode(question, turn.settings.matchMode), turn);
}

/**
 * With now at 5000 and submitsIn at 300, the submission falls due at 5300. For a changed question,
 * null cancels one that was pending.
 */
function takeStep(lesson: Lesson, { question, submitsIn }: TypingStep, turn: LessonTurn): Lesson {
  if (submitsIn === 0) return submit({ ...lesson, question }, false, turn);
  if (question === lesson.question) return lesson; // same text again: keeps a pending submission
  const due = submitsIn === null ? null : ({ at: turn.now + submitsIn, event: { type: 'submitted' } } as const);
  return { ...lesson, question, due };
}
