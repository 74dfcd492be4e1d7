// Recovers the English letters that a Chinese keyboard has taken for pinyin.

/** Chinese keyboards separate syllables by apostrophes or spaces, for example "wea'ther". */
const SYLLABLE_SIGNS = /['’\s]/g;

export const withoutSyllableSigns = (text: string): string => text.replace(SYLLABLE_SIGNS, '');

export type PinyinWord = {
  /** The typed letters and apostrophes. Empty on phones, whose key events don't name the key. */
  keys: string;
  inField: string;
  /**
   * The app changed the field's text while the word was being typed. The keyboard may then insert the word's letters
   * twice.
   */
  isInterrupted: boolean;
  isEndedBySpace: boolean;
};

export const NO_WORD: PinyinWord = { keys: '', inField: '', isInterrupted: false, isEndedBySpace: false };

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

export function lettersOf({ keys, inField, isInterrupted }: PinyinWord): string {
  const letters = withoutSyllableSigns(inField);
  const count = withoutSyllableSigns(keys).length;
  if (!letters || !count) return letters || keys;
  const typed = isInterrupted ? letters.slice(-count) : letters;
  if (typed.length !== count) return typed;
  let place = 0;
  return Array.from(keys, (key) => (key === "'" ? key : typed[place++])).join('');
}

/** With these keys learners pick a word from a Chinese keyboard's list. */
export const isPickingKey = ({ code }: KeyboardEvent): boolean =>
  /^(Digit|Numpad\d|Minus|Equal|Comma|Period|Slash|Semicolon|Bracket)/.test(code);
