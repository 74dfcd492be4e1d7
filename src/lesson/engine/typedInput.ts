import { giveUp, submit } from './answering';
import { isCopyComplete, typeCopy } from './copyTyping';
import type { Lesson, LessonEvent, LessonTurn } from './lesson';
import { practiceModes } from './practiceModes';
import { NOTHING_COPIED } from './question';
import { isOneField, leaveTypedWord, type TypingStep, typeWord } from './wordTyping';

/** A copied text is judged this long after it is complete. */
const COPY_SUBMIT_DELAY_MS = 200;

type Typed = Extract<LessonEvent, { type: 'typed' }>;

export function typeInto(lesson: Lesson, { word, text }: Typed, turn: LessonTurn): Lesson {
  const { question } = lesson;
  if (question.isDone || question.phase === 'answer') return lesson;
  switch (practiceModes[lesson.mode].typing) {
    case 'words':
      return finishTyping(
        lesson,
        typeWord(question, { word, text, now: turn.now, useSpaceSubmit: turn.settings.useSpaceSubmit }),
        turn,
      );
    case 'copy':
      return typeOver(lesson, text, turn);
    case null:
      return lesson;
  }
}

type WordLeft = Extract<LessonEvent, { type: 'wordLeft' }>;

export function leaveWord(lesson: Lesson, { word, key }: WordLeft, turn: LessonTurn): Lesson {
  const { question } = lesson;
  if (question.isDone || question.phase === 'answer' || practiceModes[lesson.mode].typing !== 'words') return lesson;
  if (key === 'Enter' && isOneField(question) && !question.texts[0]?.trim()) return giveUp(lesson, turn);
  const { useSpaceSubmit } = turn.settings;
  return finishTyping(lesson, leaveTypedWord(question, { word, key, now: turn.now, useSpaceSubmit }), turn);
}

function finishTyping(lesson: Lesson, { question, submits }: TypingStep, turn: LessonTurn): Lesson {
  const typed = question === lesson.question ? lesson : { ...lesson, question };
  return submits ? submit(typed, false, turn) : typed;
}

function typeOver(lesson: Lesson, text: string, turn: LessonTurn): Lesson {
  const { matchMode, useSpaceSubmit } = turn.settings;
  const question = typeCopy(lesson.question, { text, matchMode });
  if (question === lesson.question) return lesson;
  const typed = judgeSoon({ ...lesson, question }, turn);
  return typed.due && useSpaceSubmit && question.texts[0]?.endsWith(' ') ? submit(typed, false, turn) : typed;
}

function judgeSoon(lesson: Lesson, { now, settings }: LessonTurn): Lesson {
  const { texts, words } = lesson.question;
  const isComplete = isCopyComplete(texts[0] ?? '', words[0] ?? '', settings.matchMode);
  return { ...lesson, due: isComplete ? { at: now + COPY_SUBMIT_DELAY_MS, event: { type: 'submitted' } } : null };
}

/** What was wrong so far no longer counts. By another rule for capitals the text may be complete now. */
export function forgiveMistypes(lesson: Lesson, turn: LessonTurn): Lesson {
  const { question } = lesson;
  if (lesson.mode !== 'copy' || question.isDone) return lesson;
  return judgeSoon({ ...lesson, question: { ...question, copied: NOTHING_COPIED } }, turn);
}
