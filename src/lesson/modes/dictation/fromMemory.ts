/*
 * Defines how a dictation is begun, read and scored. `begin` splits the answer into words and
 * marks those to skip; `read` and `rate` later look only at the words left open, and both rely on
 * `findWrongWords`, so the score agrees with the words reported as wrong.
 */
import { isSameAnswer } from '../../engine/compareAnswers';
import type { Typing } from '../../engine/mode';
import { findFirstEmptyOpenWord, isOneField, isOpenWord, readOneField } from '../../engine/question';
import { answerWords, skipMaskOf } from '../../engine/skipRules';
import { isNumberAsHeard } from './heardNumbers';
import { findWrongWords, leaveTypedWord, typedWord, typeWord } from './wordTyping';

/** Dictation: one field for each word, and the text isn't visible. */
export const fromMemory: Typing = {
  isFromMemory: true,
  // Without an item or settings, no word is skipped.
  begin(item, settings) {
    const words = answerWords(item?.english);
    return { words, skipWordMask: item && settings ? skipMaskOf(item, words, settings) : words.map(() => false) };
  },
  type: typeWord,
  leave: leaveTypedWord,
  findGap: findFirstEmptyOpenWord,
  read(question, matchMode) {
    // A number typed as it is heard goes on to the comparison by words below, even if the question
    // has a single field.
    if (isOneField(question) && !isNumberAsHeard(question, 0, question.wordInputs[0] ?? ''))
      return readOneField(question);
    const { words } = question;
    const open = [...words.keys()].filter((word) => isOpenWord(question, word));
    const typed = new Map(open.map((word) => [word, typedWord(question, word, matchMode)]));
    const wrong = findWrongWords(question, matchMode).map((word) => ({ word, text: typed.get(word)! }));
    return {
      given: [...typed.values()].join(' ').trim(),
      expected: open.map((word) => words[word]).join(' '),
      wrong,
      wordInputs: question.wordInputs.map((text, word) => {
        // A wrong word is emptied, while right ones keep their text.
        if (wrong.some((one) => one.word === word)) return '';
        const isAlone = isSameAnswer(words[word], text, matchMode);
        return isAlone ? text : (typed.get(word) ?? text); // the "at" of "at six thirty", if 6:30 is filled in
      }),
    };
  },
  /** A sentence is scored by its share of right words, anything else as 0 or 1. */
  rate(question, isRight, matchMode) {
    if (isRight) return 1;
    const open = question.words.filter((_, word) => isOpenWord(question, word)).length;
    if (isOneField(question) || !open) return 0;
    // Rounded to three decimals: 2 wrong words of 7 give 1 - 2/7, which is 0.714.
    return Math.round((1 - findWrongWords(question, matchMode).length / open) * 1000) / 1000;
  },
  typedLength: ({ length }) => length,
};
