import type { Cap } from './caps';
import { LEFT_HAND_GESTURES, RIGHT_HAND_GESTURES } from './gestures';

// This file finds the next key to press and the finger that presses it.

const PUNCTUATION = /[.,!?;:'"“”‘’、，。！？；：·—-]/g;

const stripPunctuation = (text: string): string => text.replace(PUNCTUATION, '');

/** The next character to type; '' at the end. Punctuation is added automatically. */
export function getNextExpectedChar(reference: string, typed: string): string {
  const characters = stripPunctuation(reference);
  return characters[stripPunctuation(typed).length] ?? '';
}

function normalizeKeyLabel(label: string): string {
  if (label === ' ') return 'SPACE';
  const token = label.toUpperCase();
  return token === 'Ü' ? 'V' : token;
}

const KEY_NAMES = new Map([
  ['SPACEBAR', 'SPACE'],
  ['RETURN', 'ENTER'],
  ['SHIFTLEFT', 'SHIFT_LEFT'],
  ['SHIFTRIGHT', 'SHIFT_RIGHT'],
  ['SHIFT', ''], // left or right is unknown
]);

/** Browsers and devices name some keys differently. */
function normalizePressedKey(name: string): string {
  const token = normalizeKeyLabel(name);
  return KEY_NAMES.get(token) ?? token;
}

/** The names of a key: its characters, or a word in capitals such as "SPACE". */
export const tokensOfCap = ({ bottom, top = '', side }: Cap): readonly string[] =>
  (side ? [`SHIFT_${side.toUpperCase()}`] : [normalizeKeyLabel(bottom), normalizeKeyLabel(top)]).filter(Boolean);

export type Gesture = {
  highlightedKeys: readonly string[];
  /** Names of the drawings of the left and the right hand. */
  left: string;
  right: string;
};

const RESTING: Gesture = { highlightedKeys: [], left: 'leftPathArray', right: 'pathArray' };

/** Punctuation is added automatically, so no finger is shown for it. */
const GESTURE_FREE_KEYS = new Set(`.,;:'"-—·、，。；：“”‘’`);

/** The Shift key that the other hand presses; null if the character is typed without Shift. */
function shiftFor(key: string, isCapital: boolean): 'SHIFT_LEFT' | 'SHIFT_RIGHT' | null {
  if (!isCapital && key !== '!' && key !== '?') return null;
  return key in LEFT_HAND_GESTURES ? 'SHIFT_RIGHT' : 'SHIFT_LEFT';
}

function resolveGesture(key: string, isCapital = false): Gesture {
  if (!key || GESTURE_FREE_KEYS.has(key)) return RESTING;
  const shift = shiftFor(key, isCapital);
  const pressed = shift ? [key, shift] : [key];
  const drawingIn = (hand: typeof LEFT_HAND_GESTURES) => pressed.map((token) => hand[token]?.drawing).find(Boolean);
  return {
    highlightedKeys: pressed,
    left: drawingIn(LEFT_HAND_GESTURES) ?? RESTING.left,
    right: drawingIn(RIGHT_HAND_GESTURES) ?? RESTING.right,
  };
}

/** How to press the next character of a text to copy, with Shift if it's a capital letter. */
export const gestureForCharacter = (character: string): Gesture =>
  resolveGesture(normalizeKeyLabel(character), /^[A-Z]$/.test(character));

/** For dictation: which finger presses the key that was just typed. */
export const gestureForPressedKey = (name: string): Gesture => resolveGesture(normalizePressedKey(name));
