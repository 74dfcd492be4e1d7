import { toText } from '@/app/values/values';

// Key names and shortcuts are stored as texts, such as "ArrowUp" and "Ctrl+M".

export type Modifiers = { ctrlKey: boolean; metaKey: boolean; altKey: boolean; shiftKey: boolean };

export type KeyPress = Modifiers & {
  /** The key's name, as `normalizeKey` returns it. */
  key: string;
  /** The physical key, whatever character the keyboard layout assigns to it. */
  code: string;
  /** True for the repeated events of a key that is held down. */
  isRepeat: boolean;
};

/** These keys are also recognised by their position, since their characters depend on the layout. */
const SIGN_PLACES: Readonly<Record<string, string>> = { Quote: "'", Semicolon: ';', Equal: '=' };

const KEY_NAMES = new Map([
  ['NumpadEnter', 'Enter'],
  ['Up', 'ArrowUp'],
  ['Down', 'ArrowDown'],
  ['Left', 'ArrowLeft'],
  ['Right', 'ArrowRight'],
  ['Spacebar', ' '],
  ['Space', ' '],
]);

const ARROWS = new Map([
  ['↑', 'ArrowUp'],
  ['↓', 'ArrowDown'],
  ['←', 'ArrowLeft'],
  ['→', 'ArrowRight'],
]);

export function normalizeKey(key: string, code = ''): string {
  if (!key) return '';
  const sign = Object.hasOwn(SIGN_PLACES, code) ? SIGN_PLACES[code] : undefined;
  return sign ?? KEY_NAMES.get(key) ?? key;
}

type ModifierName = 'ctrl' | 'cmd' | 'alt' | 'shift';

const MODIFIERS: Record<ModifierName, { field: keyof Modifiers; label: string; words: readonly string[] }> = {
  ctrl: { field: 'ctrlKey', label: 'Ctrl', words: ['ctrl', 'control'] },
  cmd: { field: 'metaKey', label: 'Cmd', words: ['cmd', 'meta', 'command'] },
  alt: { field: 'altKey', label: 'Alt', words: ['alt', 'option'] },
  shift: { field: 'shiftKey', label: 'Shift', words: ['shift'] },
};

const modifierNames = Object.keys(MODIFIERS) as ModifierName[];

type Shortcut = Record<ModifierName, boolean> & { key: string };

/** Returns null if the text names no key. */
function normalizeShortcutValue(text: unknown): Shortcut | null {
  if (typeof text !== 'string') return null;
  const plain = text.replace(/[↑↓←→]/g, (arrow) => ARROWS.get(arrow)!);
  const shortcut: Shortcut = { ctrl: false, cmd: false, alt: false, shift: false, key: '' };
  for (const token of plain.split('+').map(toText).filter(Boolean)) {
    const modifier = modifierNames.find((name) => MODIFIERS[name].words.includes(token.toLowerCase()));
    if (modifier) shortcut[modifier] = true;
    else shortcut.key = normalizeKey(token);
  }
  return shortcut.key ? shortcut : null;
}

export function isShortcutMatch(press: Modifiers & { code?: string }, key: string, text: unknown): boolean {
  const shortcut = normalizeShortcutValue(text);
  if (!shortcut || modifierNames.some((name) => shortcut[name] !== press[MODIFIERS[name].field])) return false;
  if (shortcut.key.toLowerCase() === key.toLowerCase()) return true;
  return Boolean(press.code && Object.hasOwn(SIGN_PLACES, press.code) && SIGN_PLACES[press.code] === shortcut.key);
}

/** Stored texts can be spelled differently, for example " Ctrl + K " and "control+k". */
export function isSameShortcut(one: string, other: string): boolean {
  const [first, second] = [one, other].map((text) => JSON.stringify(normalizeShortcutValue(text)).toLowerCase());
  return first !== 'null' && first === second;
}

/** With one of these keys held, a key press types no character. */
export const isCommand = ({ ctrlKey, metaKey, altKey }: Modifiers): boolean => ctrlKey || metaKey || altKey;

const MODIFIER_KEYS = ['Control', 'Meta', 'Alt', 'Shift', 'AltGraph', 'CapsLock', 'NumLock'];

/** Browsers give these names to all keys that an input method handles. */
const UNNAMED_KEYS = ['Process', 'Unidentified', 'Dead'];

/** Returns null for modifiers alone, and for "+", which separates the parts of a shortcut. */
export function buildCapturedShortcutValue(press: KeyPress): string | null {
  const { key } = press;
  if (!key || key === '+' || MODIFIER_KEYS.includes(key) || UNNAMED_KEYS.includes(key)) return null;
  const name = key === ' ' ? 'Space' : key.length === 1 ? key.toUpperCase() : key;
  const modifier = modifierNames.find((one) => press[MODIFIERS[one].field]);
  return modifier ? `${MODIFIERS[modifier].label}+${name}` : name;
}

const NAMED_KEYS = [
  ...ARROWS.values(),
  ...'Space Tab Home End PageUp PageDown Insert Delete Backspace F1 F2 F3 F4 F5 F6 F7 F8 F9 F10 F11 F12'.split(' '),
];

/** Reads a shortcut that was typed as text. Returns null if no key press could match. */
export function readTypedShortcut(typed: string): string | null {
  const shortcut = normalizeShortcutValue(typed.replaceAll('＋', '+')); // the plus sign of Chinese keyboards
  if (!shortcut) return null;
  const key = shortcut.key === ' ' ? 'Space' : shortcut.key;
  const name = /^[!-~]$/.test(key) ? key : NAMED_KEYS.find((known) => known.toLowerCase() === key.toLowerCase());
  if (!name) return null;
  const held = modifierNames.filter((modifier) => shortcut[modifier]).map((modifier) => MODIFIERS[modifier].label);
  return [...held, name.length === 1 ? name.toUpperCase() : name].join('+');
}

/** Shows arrow keys as signs: "ArrowUp" becomes "↑". */
export const formatShortcutDisplay = (text: string): string =>
  [...ARROWS].reduce((shown, [arrow, name]) => shown.replace(name, arrow), text.trim().replace(/\s*\+\s*/g, '+'));

const FIELD_KEYS = new Set(['Enter', 'Backspace', 'Delete', 'Tab']);

/** A focused text field needs these keys, so no shortcut can use them. */
export const isTypingKey = (press: Modifiers & Pick<KeyPress, 'key'>): boolean =>
  !isCommand(press) && (press.key.length === 1 || FIELD_KEYS.has(press.key));

export function isTypingShortcut(text: string): boolean {
  const shortcut = normalizeShortcutValue(text);
  if (!shortcut) return false;
  const { key, ctrl: ctrlKey, cmd: metaKey, alt: altKey, shift: shiftKey } = shortcut;
  return isTypingKey({ key, ctrlKey, metaKey, altKey, shiftKey });
}
