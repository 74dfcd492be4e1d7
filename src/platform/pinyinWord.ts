// What a keyboard that is set to Chinese makes of English letters, and what was typed.

/** Such a keyboard sets them between syllables: "wea'ther", on Apple's devices "wea ther" or a narrow blank. */
const SYLLABLE_SIGNS = /['’\s]/g;

export const withoutSyllableSigns = (text: string): string => text.replace(SYLLABLE_SIGNS, '');

/** A word that an input method is putting together. */
export type PinyinWord = {
  /** Letters, and apostrophes of the learner's own, by the places of their keys. A phone's keyboard doesn't tell these. */
  keys: string;
  /** What the field shows of it: the letters, or a blank, or nothing while a window of its own has them. */
  shown: string;
  /** The field's text was changed under the word: the input method may go on with the letters that it had before. */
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

/** What was typed. It's read from the field, and from the keys only where the field shows none. */
export function lettersOf({ keys, shown, isCut }: PinyinWord): string {
  const letters = withoutSyllableSigns(shown);
  const count = withoutSyllableSigns(keys).length;
  if (!letters || !count) return letters || keys;
  const typed = isCut ? letters.slice(-count) : letters;
  if (typed.length !== count) return typed;
  let place = 0;
  return Array.from(keys, (key) => (key === "'" ? key : typed[place++])).join('');
}

/** Such keys pick a Chinese word from the list, or turn its pages: no field gets them. */
export const isSignKey = ({ code }: KeyboardEvent): boolean =>
  /^(Digit|Numpad\d|Minus|Equal|Comma|Period|Slash|Semicolon|Bracket)/.test(code);
