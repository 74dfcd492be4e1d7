// The keys of the pictured keyboard: their labels, and their sizes before the picture is scaled.

export type CapSize = keyof typeof CAP_WIDTHS;

export type Cap = {
  /** The main label of the key. */
  bottom: string;
  /** The character that is typed with Shift, shown above the main label. */
  top?: string;
  size?: CapSize;
  side?: 'left' | 'right';
};

const KEY_SIZE = 36;
const KEY_GAP = 3;
const ROW_GAP = 5;

const CAP_WIDTHS = { big: 62, shift: 50, small: 76, func: 92, space: 236, alt: 66 };

/** Makes a key from a label such as "1!", whose second character is typed with Shift. */
const caps = (...labels: string[]): Cap[] =>
  labels.map(([bottom = '', top]) => (top === undefined ? { bottom } : { bottom, top }));

export const KEYBOARD_ROWS: readonly (readonly Cap[])[] = [
  [
    ...caps('`~', '1!', '2@', '3#', '4$', '5%', '6^', '7&', '8*', '9(', '0)', '-_', '=+'),
    { bottom: 'Backspace', size: 'big' },
  ],
  [{ bottom: 'Tab', size: 'shift' }, ...caps(...'QWERTYUIOP', '[{', ']}'), { bottom: '\\', top: '|', size: 'shift' }],
  [{ bottom: 'CapsLock', size: 'small' }, ...caps(...'ASDFGHJKL', ';:', `'"`), { bottom: 'Enter', size: 'small' }],
  [
    { bottom: 'Shift', size: 'func', side: 'left' },
    ...caps(...'ZXCVBNM', ',<', '.>', '/?'),
    { bottom: 'Shift', size: 'func', side: 'right' },
  ],
  [
    { bottom: 'Ctrl', size: 'alt' },
    { bottom: 'Alt', size: 'alt' },
    { bottom: 'Space', size: 'space' },
    { bottom: 'Alt', size: 'alt' },
    { bottom: '', size: 'shift' },
    { bottom: 'Ctrl', size: 'alt' },
  ],
];

export const KEYBOARD_HEIGHT = 262;

/** Size of the drawing of both hands, which covers all rows of keys. */
export const HANDS = { width: 604, height: 228 };
const ROWS_TOP = 8;

export type Place = readonly [x: number, y: number];

const widthOf = ({ size }: Cap): number => (size ? CAP_WIDTHS[size] : KEY_SIZE);

const widthOfAll = (row: readonly Cap[]): number => row.reduce((sum, cap) => sum + widthOf(cap) + KEY_GAP, 0);

/** The centre of the wanted key, in the coordinates of the hands' drawing. */
export function placeOfCap(isWanted: (cap: Cap) => boolean): Place {
  const number = KEYBOARD_ROWS.findIndex((row) => row.some(isWanted));
  const row = KEYBOARD_ROWS[number] ?? [];
  const position = row.findIndex(isWanted);
  const rowLeft = (HANDS.width - widthOfAll(row) + KEY_GAP) / 2;
  const left = rowLeft + widthOfAll(row.slice(0, position));
  return [left + widthOf(row[position] ?? { bottom: '' }) / 2, ROWS_TOP + KEY_SIZE / 2 + number * (KEY_SIZE + ROW_GAP)];
}
