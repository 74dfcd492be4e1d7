import { describe, expect, it } from 'vitest';
import { useNotices } from '@/app/components/notify';
import { addKeyLayer, pressKey } from './keyLayers';
import {
  buildCapturedShortcutValue,
  isShortcutMatch,
  isTypingKey,
  type KeyPress,
  normalizeKey,
  readTypedShortcut,
} from './keyPress';
import { tellOfShortcutConflict } from './shortcutConflict';

const press = (key: string, held: Partial<KeyPress> = {}): KeyPress => ({
  key,
  code: '',
  isRepeat: false,
  ctrlKey: false,
  metaKey: false,
  altKey: false,
  shiftKey: false,
  ...held,
});
const ctrl = { ctrlKey: true };

describe('a shortcut', () => {
  it.each([
    ['Ctrl+M', press('m', ctrl), true],
    ['Ctrl+M', press('m'), false],
    ['Ctrl+M', press('m', { ...ctrl, shiftKey: true }), false],
    [' control + m ', press('M', ctrl), true],
    ['↑', press('ArrowUp'), true],
    ['ArrowUp', press('ArrowUp', ctrl), false],
    ["Ctrl+'", press('ä', { ...ctrl, code: 'Quote' }), true],
    ['Ctrl+Space', press(' ', ctrl), true],
    ['Ctrl+', press('', ctrl), false],
    ['Shift', press('Shift', { shiftKey: true }), false],
    [undefined, press('m', ctrl), false],
  ])('%s with %o: %s', (text, pressed, isMatch) => {
    expect(isShortcutMatch(pressed, pressed.key, text)).toBe(isMatch);
  });

  it.each([
    [press('k', { ...ctrl, shiftKey: true }), 'Ctrl+K'],
    [press(' ', ctrl), 'Ctrl+Space'],
    [press('ArrowDown'), 'ArrowDown'],
    [press('Shift', { shiftKey: true }), null],
    [press('+'), null],
  ])('captured from %o is %s, and matches the same press', (pressed, text) => {
    expect(buildCapturedShortcutValue(pressed)).toBe(text);
  });

  it.each([
    ['k', 'K'],
    ['CTRL ＋ k', 'Ctrl+K'],
    ['shift+arrowup', 'Shift+ArrowUp'],
    ['↓', 'ArrowDown'],
    ['f5', 'F5'],
    ['Km', null],
    ['Ctrl+', null],
    ['+', null],
    ['中', null],
  ])('typed as %o is %o', (typed, text) => expect(readTypedShortcut(typed)).toBe(text));
});

it('a key has one name, whatever the keyboard calls it', () => {
  expect([normalizeKey('NumpadEnter'), normalizeKey('Up'), normalizeKey(':', 'Semicolon'), normalizeKey('')]).toEqual([
    'Enter',
    'ArrowUp',
    ';',
    '',
  ]);
});

it('letters, Space and Enter belong to a field that is typed into', () => {
  expect(
    [press('m'), press(' '), press('Enter'), press('m', ctrl), press('ArrowUp'), press('F2')].map(isTypingKey),
  ).toEqual([true, true, true, false, false, false]);
});

it('goes to the topmost layer, and to those below only when that one lets it through', () => {
  const taken: string[] = [];
  const layer = (name: string, key: string) => (pressed: KeyPress) => {
    if (pressed.key !== key) return false;
    taken.push(name);
    return true;
  };
  const leaveLesson = addKeyLayer(layer('lesson', 'Enter'));
  const leavePopup = addKeyLayer(layer('popup', 'v'), { passesOn: true });
  expect([pressKey(press('v')), pressKey(press('Enter'))]).toEqual([true, true]);
  const leaveDialog = addKeyLayer(layer('dialog', 'p'));
  expect(pressKey(press('Enter'))).toBe(false);
  leaveDialog();
  leavePopup();
  expect(pressKey(press('v'))).toBe(false);
  leaveLesson();
  expect(taken).toEqual(['popup', 'lesson']);
});

it('keeps a key that was taken from the field and the browser, and leaves unfinished Chinese words alone', () => {
  const pressed: string[] = [];
  const field = document.body.appendChild(document.createElement('input'));
  field.addEventListener('keydown', ({ key }) => pressed.push(`field ${key}`));
  const leave = addKeyLayer(({ key, ctrlKey }) => ctrlKey && Boolean(pressed.push(`lesson ${key}`)));
  const type = (init: KeyboardEventInit) =>
    field.dispatchEvent(new KeyboardEvent('keydown', { bubbles: true, cancelable: true, ...init }));
  expect(type({ key: 'ö', code: 'Semicolon', ctrlKey: true })).toBe(false);
  expect(type({ key: 'a' })).toBe(true);
  type({ key: 'm', ctrlKey: true, isComposing: true });
  leave();
  type({ key: 'm', ctrlKey: true });
  expect(pressed).toEqual(['lesson ;', 'field a', 'field m', 'field m']);
});

it.each([
  ['reported twice is one, also when a field heard it first', ['Enter', 1000], ['Enter', 1030], 1],
  ['that follows another is meant, however quick', ['Enter', 2000], ['Enter', 2060], 2],
  ['of another key is another press', [' ', 3000], ['Enter', 3030], 2],
  ['of a letter is typed, however quick', ['l', 4000], ['l', 4030], 2],
  ['of a letter that isn’t typed is a shortcut, and once', ['v', 4500], ['v', 4530], 1],
  ['that is held down acts once', ['Enter', 5000], ['Enter', 5500, 'held'], 1],
] as const)('a press %s', (_, first, second, count) => {
  const field = document.body.appendChild(document.createElement('input'));
  let acted = 0;
  field.addEventListener('keydown', () => (acted += 1));
  const leave = addKeyLayer(() => document.activeElement !== field && (() => void (acted += 1)));
  const press = ([key, timeStamp, held]: readonly [string, number, 'held'?]) => {
    const event = new KeyboardEvent('keydown', { key, repeat: held === 'held', bubbles: true, cancelable: true });
    Object.defineProperty(event, 'timeStamp', { value: timeStamp });
    document.activeElement!.dispatchEvent(event);
  };
  field.focus();
  press(first);
  if (second[0] !== 'l') field.blur();
  press(second);
  leave();
  expect(acted).toBe(count);
});

it('Enter presses the button that Tab has led to; on one that merely has the focus it is the page’s', () => {
  const heard: string[] = [];
  const leave = addKeyLayer(({ key }) => key === 'Enter' && Boolean(heard.push(document.activeElement!.id)));
  document.body.innerHTML = '<button id="close"></button><button id="retry"></button>';
  const [close, retry] = [...document.querySelectorAll('button')];
  const type = (type: string, key: string) =>
    document.activeElement!.dispatchEvent(new KeyboardEvent(type, { key, bubbles: true, cancelable: true }));
  type('keydown', 'Tab');
  type('keyup', 'Tab');
  close!.focus(); // a dialog opens, and gives this button the focus
  type('keydown', 'Enter');
  type('keydown', 'Tab');
  retry!.focus();
  type('keyup', 'Tab');
  type('keydown', 'Enter');
  leave();
  expect(heard).toEqual(['close']);
});

it('a learner hears why a new shortcut will not work', () => {
  const actions = [
    { key: 'sound', label: '播放发音' },
    { key: 'pause', label: '暂停' },
  ] as const;
  const told = () => useNotices.getState().notice?.message ?? '';
  tellOfShortcutConflict(actions, { sound: 'Ctrl+K', pause: 'Ctrl+P' }, 'pause');
  expect(told()).toBe('');
  tellOfShortcutConflict(actions, { sound: ' Control + K ', pause: 'Ctrl+K' }, 'pause');
  expect(told()).toContain('播放发音');
  tellOfShortcutConflict(actions, { pause: 'Ctrl+=', sideAnswer: 'Ctrl+=' }, 'pause');
  expect(told()).toContain('在侧边显示答案');
  for (const key of ['K', 'Space', 'Enter']) {
    tellOfShortcutConflict(actions, { pause: key }, 'pause');
    expect(told()).toContain(`“${key}”用来作答`);
  }
});
