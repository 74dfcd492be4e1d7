/*
 * Leads a learner through a list of exercises, one at a time. `goOn` serves one button with two
 * steps: the first press checks and submits the answer, the next one moves on or finishes. The
 * place and the current answer are the only state; the rest is worked out on each render.
 */
import { useState } from 'react';
import { useUnfinished } from '@/app/screen/useUnfinished';
import { toText } from '@/app/values/values';
import { ASK_FOR_ENGLISH_KEYBOARD, isChinese } from '@/platform/answerTyping';
import { getCorrectOptionIndex, isRightBlank, optionsOf } from './exerciseAnswers';
import type { KnowledgeExercise } from './knowledgeFiles';

/** How an exercise is answered: by picking an option, by typing, or in one's mind. */
type Mode = 'choice' | 'text' | 'self';

const TYPE_LABELS: Record<string, string> = {
  choice: '选择',
  translation: '翻译',
  fill_blank: '填空',
  short_answer: '简答',
};

/** `Object.hasOwn`, because an article's file can name any type, even "constructor", which every object has. */
export const getExerciseTypeLabel = (type: string): string =>
  Object.hasOwn(TYPE_LABELS, type) ? TYPE_LABELS[type]! : '练习';

export const getExerciseQuestion = ({ question }: KnowledgeExercise): string =>
  String(question ?? '').trim() || '完成这道练习题。';

export const typeOf = ({ type }: KnowledgeExercise): string => String(type || 'practice');

/**
 * A choice without options can't be picked from, so it's answered in one's mind, like an unknown
 * type.
 */
function modeOf(exercise: KnowledgeExercise): Mode {
  const type = typeOf(exercise);
  if (type === 'choice') return optionsOf(exercise).length ? 'choice' : 'self';
  return ['translation', 'short_answer', 'fill_blank'].includes(type) ? 'text' : 'self';
}

const unanswered = { picked: -1, typed: '', submitted: false, validation: '' };

/** Answers aren't stored: a learner who goes back to the previous exercise finds it unanswered. */
export function usePractice(exercises: KnowledgeExercise[], onFinish: () => void) {
  const [place, setPlace] = useState(0);
  const [answer, setAnswer] = useState(unanswered);
  // An empty list gives an empty exercise, which counts as the last one and needs no input.
  const exercise = exercises[place] ?? {};
  const mode = modeOf(exercise);
  const isLast = place >= exercises.length - 1;
  const isFillBlank = typeOf(exercise) === 'fill_blank';
  // On the third exercise this is 2, and 3 once it's submitted.
  const doneCount = place + (answer.submitted ? 1 : 0);
  useUnfinished(doneCount > 0 || answer.picked >= 0);
  const isReady = mode === 'choice' ? answer.picked >= 0 : mode === 'self' || Boolean(answer.typed.trim());

  function goTo(next: number): void {
    setPlace(next);
    setAnswer(unanswered);
  }

  function goOn(): void {
    if (answer.submitted) {
      // `goTo` clears the answer, so the next exercise starts unsubmitted.
      if (isLast) onFinish();
      else goTo(place + 1);
    } else if (isFillBlank && isChinese(answer.typed) && !isChinese(toText(exercise.answer))) {
      // Comes before the check for readiness, because Chinese text would pass as an answer and be
      // marked wrong. If the answer itself is Chinese, the text is let through.
      setAnswer({ ...answer, validation: ASK_FOR_ENGLISH_KEYBOARD });
    } else if (isReady) {
      setAnswer({ ...answer, validation: '', submitted: true });
    } else {
      setAnswer({ ...answer, validation: mode === 'choice' ? '请先选择一个答案' : '请填写答案' });
    }
  }

  const isRight = isRightBlank(answer.typed, exercise.answer);
  return {
    ...answer,
    exercise,
    place,
    mode,
    doneCount,
    correctIndex: getCorrectOptionIndex(exercise),
    /** Only for blanks: whether the typed text is right. */
    verdict: answer.submitted && isFillBlank ? (isRight ? ('right' as const) : ('wrong' as const)) : undefined,
    goOnLabel: !answer.submitted ? '提交并继续' : isLast ? '完成练习' : '下一题',
    goOn,
    // On the first exercise the place stays 0, but the answer is still cleared.
    goBack: () => goTo(Math.max(0, place - 1)),
    pick: (picked: number) => setAnswer({ ...answer, picked, validation: '' }),
    // Typing only blanks leaves the message standing.
    type: (typed: string) => setAnswer((now) => ({ ...now, typed, validation: typed.trim() ? '' : now.validation })),
  };
}

export type Practice = ReturnType<typeof usePractice>;
