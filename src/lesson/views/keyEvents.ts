// Raw key events of a web page's fields, and what their texts have in common.

export type RawKeyEvent = {
  key?: string;
  code?: string;
  keyCode?: number;
  which?: number;
  isComposing?: boolean;
  ctrlKey?: boolean;
  metaKey?: boolean;
  altKey?: boolean;
};

/** Of a key that belongs to an input method. */
const INPUT_METHOD_KEY = 229;

export const isSpaceKeyboardEvent = ({ key, code }: RawKeyEvent): boolean =>
  key === ' ' || key === 'Spacebar' || code === 'Space';

export const isEnterKeyboardEvent = ({ key = '', code = '' }: RawKeyEvent): boolean =>
  [key, code].some((name) => name === 'Enter' || name === 'NumpadEnter');

/** Keyboards on the screen send letters without a place on a keyboard. */
export function isLikelyPhysicalKeyboardEvent(event?: RawKeyEvent | null): boolean {
  if (!event || event.isComposing || (event.keyCode || event.which) === INPUT_METHOD_KEY) return false;
  const { key = '', code = '' } = event;
  return !['Process', 'Unidentified', 'Dead'].includes(key) && (code !== '' || key.length !== 1);
}

/** The letter that a key writes; an empty text for any other key. */
export function getPrintableKeyboardChar(event?: RawKeyEvent | null, { requirePhysicalKeyboard = false } = {}): string {
  if (!event || event.ctrlKey || event.metaKey || event.altKey || event.isComposing) return '';
  if (requirePhysicalKeyboard && !isLikelyPhysicalKeyboardEvent(event)) return '';
  if (isSpaceKeyboardEvent(event)) return ' ';
  return event.key?.length === 1 ? event.key : '';
}

export function getSharedPrefixLength(one = '', other = ''): number {
  const difference = Array.from(one).findIndex((letter, place) => letter !== Array.from(other)[place]);
  return difference < 0 ? Array.from(one).length : difference;
}

/** Blanks only stay where the expected text has one. */
export function filterUnexpectedWordWhitespace(typed = '', expected = ''): string {
  const places = Array.from(expected);
  return Array.from(typed)
    .filter((letter, place) => !/\s/.test(letter) || /\s/.test(places[place] ?? ''))
    .join('');
}
