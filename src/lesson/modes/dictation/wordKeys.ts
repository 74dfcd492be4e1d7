/*
 * Translates a key pressed in a word's field into an event for the lesson. Space and Enter always
 * leave the word, while Backspace and the arrows do so only where they have nothing left to do in
 * the field.
 */
import type { FieldKey } from '@/platform/ruledField';
import type { LessonEvent } from '../../engine/lesson';
import { findNextOpenWord, findPreviousOpenWord, type Question } from '../../engine/question';

/**
 * A negative index means that there is no open word in that direction.
 */
const choose = (word: number): LessonEvent | null => (word < 0 ? null : { type: 'wordChosen', word });

/** Null for keys that only type or move the caret. */
export function readWordKey(
  question: Question,
  word: number,
  { key, isAtStart, isAtEnd }: FieldKey,
): LessonEvent | null {
  const isEmpty = !question.wordInputs[word];
  switch (key) {
    case ' ':
      return { type: 'wordLeft', word, key: 'Space' };
    case 'Enter':
      return { type: 'wordLeft', word, key: 'Enter' };
    case 'Backspace':
      return isEmpty ? { type: 'wordLeft', word, key: 'Backspace' } : null;
    case 'ArrowLeft':
      return isAtStart || isEmpty ? choose(findPreviousOpenWord(question, word)) : null;
    case 'ArrowRight':
      // The search starts after the current word, which would otherwise find itself.
      return isAtEnd || isEmpty ? choose(findNextOpenWord(question, word + 1)) : null;
    default:
      return null;
  }
}
