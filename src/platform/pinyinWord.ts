// A keyboard set to Chinese takes English letters for pinyin. This finds out which letters were typed.

/** Signs that Chinese keyboards put between syllables: "wea'ther", on Apple's devices "wea ther" or a narrow space. */
const SYLLABLE_SIGNS = /['’\s]/g;

export const withoutSyllableSigns = (text: string): string => text.replace(SYLLABLE_SIGNS, '');

/** A word that an input method is composing. */
export type PinyinWord = {
  /**
   * The letters and apostrophes that the learner typed, read from key events. Empty on phones, where key events don't
   * name the key.
   */
  keys: string;
  /** The word's letters in the field. Blank if the keyboard shows the letters only in a window of its own. */
  shown: string;
  /**
   * Whether the app has changed the field's text while the keyboard was composing this word. The keyboard still
   * remembers the word's earlier letters, and may insert them again.
   */
  isCut: boolean;
  isEndedBySpace: boolean;
};

export const NO_WORD: PinyinWord = { keys: '', shown: '', isCut: false, isEndedBySpace: false };

function keysWith({ code, shiftKey }: KeyboardEvent, keys: string): string {
  const [, letter] = /^Key([A-Z])$/.exec(code) ?? [];
  if (letter) return keys + (shiftKey ? letter : letter.toLowerCase());
  if (code === 'Quote') return keys && `${keys}'`;
  if (code === 'Backspace') return keys.slice(0, -1);
  return code === 'Escape' ? '' : keys;
}

export function pressKey(word: PinyinWord, event: KeyboardEvent): PinyinWord {
  const keys = keysWith(event, word.keys);
  return { ...word, keys, isEndedBySpace: event.code === 'Space' && keys !== '' };
}

/** The letters that were typed: from the field, or from the keys where the field shows none. */
export function lettersOf({ keys, shown, isCut }: PinyinWord): string {
  const letters = withoutSyllableSigns(shown);
  const count = withoutSyllableSigns(keys).length;
  if (!letters || !count) return letters || keys;
  const typed = isCut ? letters.slice(-count) : letters;
  if (typed.length !== count) return typed;
  let place = 0;
  return Array.from(keys, (key) => (key === "'" ? key : typed[place++])).join('');
}

/** Whether the key is a digit or a punctuation mark, with which learners pick a word from a Chinese keyboard's list. */
export const isSignKey = ({ code }: KeyboardEvent): boolean =>
  /^(Digit|Numpad\d|Minus|Equal|Comma|Period|Slash|Semicolon|Bracket)/.test(code);
