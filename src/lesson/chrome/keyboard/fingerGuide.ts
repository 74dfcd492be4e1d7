import type { Cap } from './caps';
import { LEFT_HAND_GESTURES, RIGHT_HAND_GESTURES } from './gestures';

// Which key comes next, and how the hands press it. A key is told by its token: what its cap writes, or its name, in
// capitals.

const PUNCTUATION = /[.,!?;:'"“”‘’、，。！？；：·—-]/g;

const stripPunctuation = (text: string): string => text.replace(PUNCTUATION, '');

/** The character that is to be typed now; "" behind the last one. Punctuation puts itself in. */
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
  ['SHIFT', ''], // nobody knows which one
]);

/** A pressed key, by the name that a browser or a device has for it. */
function normalizePressedKey(name: string): string {
  const token = normalizeKeyLabel(name);
  return KEY_NAMES.get(token) ?? token;
}

export const tokensOfCap = ({ bottom, top = '', side }: Cap): readonly string[] =>
  (side ? [`SHIFT_${side.toUpperCase()}`] : [normalizeKeyLabel(bottom), normalizeKeyLabel(top)]).filter(Boolean);

export type Gesture = {
  /** Tokens of the keys that light up. */
  highlightedKeys: readonly string[];
  /** Names of the two drawings. */
  left: string;
  right: string;
};

const RESTING: Gesture = { highlightedKeys: [], left: 'leftPathArray', right: 'pathArray' };

/** Signs that the lesson puts in by itself. */
const GESTURE_FREE_KEYS = new Set(`.,;:'"-—·、，。；：“”‘’`);

/** The Shift key of the other hand. */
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

/** For who copies: the next character, in its own case. */
export const gestureForCharacter = (character: string): Gesture =>
  resolveGesture(normalizeKeyLabel(character), /^[A-Z]$/.test(character));

/** For who types from memory: a letter's key alone, whatever it wrote. Shift is a key of its own. */
export const gestureForPressedKey = (name: string): Gesture => resolveGesture(normalizePressedKey(name));
