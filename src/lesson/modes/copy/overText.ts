/*
 * Tells the lesson's engine how copying works: what to type, what a change of the text does and
 * when the copy is submitted. Typing goes through `applyCommittedTextChange` first and is then
 * judged, and the result carries the delay in `submitsIn`, or null if nothing is to be submitted.
 */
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
    const step = judgeSoon(question, matchMode);
    // Must come before the check for an unchanged question: a space after "Hi there." changes
    // nothing in the stored text, yet it has to submit.
    if (step.submitsIn !== null && useSpaceSubmit && text.endsWith(' ')) return { question, submitsIn: 0 };
    return question === before ? { question, submitsIn: null } : step;
  },
  // Judged again because a copy with only wrong capitals may have become complete without any
  // typing.
  followMatchMode: (question, matchMode) => judgeSoon(forgiveCapitals(question), matchMode),
  // 0 is the index of the only field, and -1 means that it has no gap.
  findGap: ({ wordInputs, words }) => (isLongEnough(wordInputs[0] ?? '', words[0] ?? '') ? -1 : 0),
  read: readOneField,
  rate: copyAccuracy,
  dueKey: (question, matchMode) =>
    findSlip(question, matchMode)
      ? 'Backspace'
      : getNextExpectedChar(question.words[0] ?? '', question.wordInputs[0] ?? ''),
  typedLength,
};
