/*
 * Turns one key press into a lesson action, an event for `stepLesson`, or null if the key has no
 * use at that moment. Shortcuts are tried first; a key that matches none is read by the question's
 * phase and the mode's way of typing. The lesson itself isn't changed here: a `typed` event
 * carries the word's whole new text, worked out from the current question.
 */
import { isCommand, isShortcutMatch, isTypingKey, type KeyPress } from '@/app/keys/keyPress';
import type { ShortcutAction, ShortcutKeys } from '@/app/settings/learnSettings';
import type { Lesson, LessonEvent, LessonSettings } from './lesson';
import { isCopied } from './mode';
import { findNextOpenWord, findPreviousOpenWord, isOpenWord } from './question';

// Translates key presses into actions and events of the lesson.

/** If two actions have the same shortcut, the first one wins. */
const LESSON_ACTIONS = Object.keys({
  sound: true,
  answer: true,
  sideAnswer: true,
  mastered: true,
  favorite: true,
  pause: true,
  previous: true,
  skip: true,
} satisfies Record<ShortcutAction, true>) as ShortcutAction[];

export type LessonKey = { action: ShortcutAction } | { event: LessonEvent };

const actionOf = (press: KeyPress, shortcuts: ShortcutKeys): ShortcutAction | undefined =>
  LESSON_ACTIONS.find((action) => isShortcutMatch(press, press.key, shortcuts[action]));

/** Returns null for keys that the focused answer field needs, even if they are shortcuts. */
export function readLessonKey(
  press: KeyPress,
  lesson: Lesson,
  settings: LessonSettings,
  isFieldFocused: boolean,
): LessonKey | null {
  if (isFieldFocused && isTypingKey(press)) return null;
  const action = actionOf(press, settings.shortcutKeys);
  // A shortcut that is held down acts once, except `previous` and `skip`. Its repeats end here, so
  // they aren't typed as text either.
  if (action) return press.isRepeat && action !== 'previous' && action !== 'skip' ? null : { action };
  if (isCommand(press)) return null;
  const event = eventOf(press, lesson, settings);
  return event && { event };
}

function eventOf(press: KeyPress, lesson: Lesson, settings: LessonSettings): LessonEvent | null {
  const { question, mode } = lesson;
  const isConfirming = press.key === 'Enter' || (press.key === ' ' && settings.useSpaceSubmit);
  if (question.phase === 'answer') return isConfirming ? { type: 'next' } : null;
  if (!mode.typing) return isConfirming && mode.isOnlyRead ? { type: 'left' } : null;
  if (press.key === 'Enter') return { type: 'submitted', revealAnswerOnIncorrect: isCopied(mode) };
  return typedWithoutField(press, lesson);
}

/** Without a focused field, keys type into the current word. */
function typedWithoutField({ key }: KeyPress, { question, mode }: Lesson): LessonEvent | null {
  const word = isOpenWord(question, question.activeWordIndex)
    ? question.activeWordIndex
    : findNextOpenWord(question, 0);
  if (word < 0) return null;
  const textOf = (place: number) => question.wordInputs[place] ?? '';
  if (key === 'Backspace' || key === 'Delete') {
    // Deleting in an empty word goes back to the open word before it: with "ab" and "", and the
    // second word active, word 0 becomes "a". If the target is empty too, it is only chosen.
    const before = textOf(word) ? -1 : findPreviousOpenWord(question, word);
    const target = before < 0 ? word : before;
    if (!textOf(target)) return { type: 'wordChosen', word: target };
    return { type: 'typed', word: target, text: textOf(target).slice(0, -1), isUnaimed: true };
  }
  // When copying, a space belongs to the text, so it goes on to be typed below.
  if (key === ' ' && !isCopied(mode)) return { type: 'wordChosen', word };
  // Named keys such as "Shift" are longer than one character and type nothing.
  return key.length === 1 ? { type: 'typed', word, text: textOf(word) + key, isUnaimed: true } : null;
}
