import { isLongEnough } from '../../engine/compareAnswers';
import type { Typing, TypingStep } from '../../engine/mode';
import { type Question, readOneField } from '../../engine/question';
import { getNextExpectedChar } from '../../chrome/keyboard/fingerGuide';
import {
  applyCommittedTextChange,
  copyAccuracy,
  copyTarget,
  findSlip,
  forgiveCapitals,
  isCopyComplete,
  typedLength,
} from './copyTyping';

/** Delay between the last letter of a copied text and its submission. */
export const SUBMIT_DELAY_MS = 200;

function judgeSoon(question: Question, matchMode: string): TypingStep {
  const isComplete = isCopyComplete(question.wordInputs[0] ?? '', question.words[0] ?? '', matchMode);
  return { question, submitsIn: isComplete ? SUBMIT_DELAY_MS : null };
}

/** Copying: the whole text is typed in one field, which lies over the text to copy. */
export const overText: Typing = {
  isFromMemory: false,
  begin: (item) => ({ words: [copyTarget(item?.english)], skipWordMask: [false] }),
  type(before, { text, settings: { matchMode, useSpaceSubmit } }) {
    const question = applyCommittedTextChange(before, { text, matchMode });
    if (question === before) return { question, submitsIn: null };
    const step = judgeSoon(question, matchMode);
    const isHandedIn = step.submitsIn !== null && useSpaceSubmit && question.wordInputs[0]?.endsWith(' ');
    return isHandedIn ? { question, submitsIn: 0 } : step;
  },
  followMatchMode: (question, matchMode) => judgeSoon(forgiveCapitals(question), matchMode),
  findGap: ({ wordInputs, words }) => (isLongEnough(wordInputs[0] ?? '', words[0] ?? '') ? -1 : 0),
  read: readOneField,
  rate: copyAccuracy,
  dueKey: (question, matchMode) =>
    findSlip(question, matchMode)
      ? 'Backspace'
      : getNextExpectedChar(question.words[0] ?? '', question.wordInputs[0] ?? ''),
  typedLength,
};
