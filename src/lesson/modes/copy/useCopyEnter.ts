import { useState } from 'react';
import type { FieldKey } from '@/platform/ruledField';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { copyAccuracy } from './copyTyping';
import { overText } from './overText';
import { useLesson, useLessonMachine } from '../../machine/lessonContext';

/** Keys that move the caret do nothing: the text is only typed at its end. */
const CARET_KEYS = new Set(['ArrowLeft', 'ArrowRight', 'ArrowUp', 'ArrowDown', 'Home', 'End']);

/** Enter submits the copied text once it's complete, but asks first if it has mistakes. */
export function useCopyEnter() {
  const machine = useLessonMachine();
  const [isAsking, setIsAsking] = useState(false);
  const [handedInEarly, setHandedInEarly] = useState<readonly string[] | null>(null);
  const isEarly = useLesson(({ question }) => question.wordInputs === handedInEarly); // false again after the next letter
  const submitCopyAnswer = () => machine.send({ type: 'submitted', revealAnswerOnIncorrect: true });

  function handleCopyEnter(): void {
    const { question, due } = machine.getState();
    if (question.isDone) return; // it has submitted itself, and the next question is about to come
    if (overText.findGap(question) >= 0) {
      const [[text = ''], [target = '']] = [question.wordInputs, question.words];
      if (text.length < target.length) setHandedInEarly(question.wordInputs); // else a space took the place of a letter
      return;
    }
    const isAllowed = useLearnSettings.getState().bookSettings.allowCopyIncorrectEnterSubmit;
    const isAboutToBeJudged = due !== null; // complete, with all wrong letters corrected
    if (isAllowed || isAboutToBeJudged || copyAccuracy(question) === 1) submitCopyAnswer();
    else setIsAsking(true);
  }

  function press({ key }: FieldKey): boolean {
    if (key !== 'Enter') return CARET_KEYS.has(key);
    handleCopyEnter();
    return true;
  }
  return { press, isEarly, enter: submitCopyAnswer, dialog: { visible: isAsking, onClose: () => setIsAsking(false) } };
}
