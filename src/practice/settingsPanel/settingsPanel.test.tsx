/*
 * Operates the settings panel as a learner would, finding controls by role and name, and then
 * checks the settings store or the callbacks. A typical test opens the panel, presses a tab,
 * presses a control and compares what was stored. The store is shared between the tests, so it is
 * reset before each of them. The choice of tabs and the panel's width are checked as plain
 * functions, without drawing anything.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import {
  DEFAULT_BOOK_SETTINGS,
  DEFAULT_BOOK_SHORTCUT_KEYS,
  DEFAULT_WALKMAN_SETTINGS,
} from '@/app/settings/learnSettings';
import {
  updateBookSettings,
  forgetLearnSettings,
  updateWalkmanSettings,
  useLearnSettings,
} from '@/app/settings/useLearnSettings';
import { draw, resizeWindow } from '@/testing/render';
import { SettingsPanelModal } from './SettingsPanelModal';
import { SoundSettingsPanel } from './SoundSettingsPanel';
import {
  activeTab,
  DEFAULT_LEARN_SETTINGS_TABS,
  panelWidth,
  type SettingGroup,
  settingsTabs,
  WORD_LEARN_SETTINGS_TABS,
} from './tabs';

/**
 * A function instead of a constant, so that each check reads the store's state at that moment and
 * not a snapshot from before the last press.
 */
const settings = () => useLearnSettings.getState().bookSettings;
const walkman = () => useLearnSettings.getState().practiceSettings.walkmanSettings;
/**
 * getByRole throws unless exactly one element matches, so each press also checks that the control
 * is there once. A string must match the whole name, a pattern only a part of it. With "hidden",
 * elements outside the accessibility tree are found too.
 */
const press = (role: string, name: string | RegExp) => fireEvent.click(screen.getByRole(role, { name, hidden: true }));

/**
 * Waits for a heading of the panel's content before it returns, so that the tests press nothing
 * too early. The returned mock lets a test check that the panel was not closed.
 */
async function open(...groups: SettingGroup[]) {
  const onClose = vi.fn();
  draw(<SettingsPanelModal visible groups={groups} onClose={onClose} />);
  await screen.findByRole('heading', { name: '发音设置' });
  return onClose;
}

beforeEach(() => {
  forgetLearnSettings();
  resizeWindow(390);
});

// In order: an empty list falls back to the default tabs; a last tab that isn't offered gives way
// to the first; the walkman's tab is appended for "listening"; and a list that already has that
// tab doesn't get it twice.
it.each([
  { tabs: [], groups: [], last: null, keys: 'sound advanced display shortcut', active: 'sound' },
  { tabs: WORD_LEARN_SETTINGS_TABS, groups: [], last: 'sound', keys: 'display shortcut', active: 'display' },
  {
    tabs: WORD_LEARN_SETTINGS_TABS,
    groups: ['listening'],
    last: 'walkman',
    keys: 'display shortcut walkman',
    active: 'walkman',
  },
  {
    tabs: settingsTabs(DEFAULT_LEARN_SETTINGS_TABS, ['listening']),
    groups: ['listening'],
    last: 'shortcut',
    keys: 'sound advanced display shortcut walkman',
    active: 'shortcut',
  },
] as const)('shows the tabs $keys, and $active after $last', ({ tabs, groups, last, keys, active }) => {
  const shown = settingsTabs(tabs, groups);
  expect(shown.map(({ key }) => key).join(' ')).toBe(keys);
  expect(activeTab(shown, last)).toBe(active);
});

it.each([
  ['lesson', '快捷键'],
  ['wordLearn', '外观与显示'],
] as const)('opened again in a %s, shows %s', (displaySettingsMode, tab) => {
  // Both states use the same component in the same place, so a rerender keeps its state. Drawing
  // it anew would test a first opening instead of a second one.
  const panel = (visible: boolean) => (
    <SettingsPanelModal
      visible={visible}
      groups={[]}
      tabs={WORD_LEARN_SETTINGS_TABS}
      displaySettingsMode={displaySettingsMode}
      onClose={vi.fn()}
    />
  );
  const { rerender } = draw(panel(true));
  press('tab', '快捷键');
  rerender(panel(false));
  rerender(panel(true));
  expect(screen.getByRole('tab', { selected: true }).textContent).toBe(tab);
});

it('leaves room for the lesson beside it', () => {
  // 35% of 360 is 126, which is raised to 320; 35% of 1000 is 350 and stays; 35% of 1280 is 448,
  // which is cut to 400.
  expect([360, 1000, 1280].map(panelWidth)).toEqual([320, 350, 400]);
});

it('skips all kinds of words or none with one switch, and each by itself', async () => {
  await open('skippedWords');
  // Starts from "on", so the first press below switches off. The store is changed outside of an
  // event here, so act() is needed for the panel to be up to date before the next press.
  act(() => updateBookSettings({ skipInput: true }));
  press('tab', '答题设置');
  press('switch', '自动显示可跳过内容');
  expect(settings()).toMatchObject({ skipInput: false, skipChineseName: false, skipArabicNumeral: false });
  expect(screen.queryByRole('switch', { name: '英文人名' })).toBeNull();
  // The second press switches everything on again and brings the single switches back. Turning off
  // one of them must then leave the main switch and the other kinds on.
  press('switch', '自动显示可跳过内容');
  press('switch', '英文人名');
  expect(settings()).toMatchObject({ skipInput: true, skipBritishName: false, skipBritishPlaceName: true });
});

// Each row also expects the other group's heading to be missing, so a group that is drawn
// regardless of the mode fails in one of the two rows.
it.each([
  ['skippedWords', '听写设置', '抄写模式设置'],
  ['copying', '抄写模式设置', '听写设置'],
] as const)('has the group "%s" only for ways to practise that need it', async (group, own, other) => {
  await open(group);
  press('tab', '答题设置');
  expect(screen.queryByRole('heading', { name: own })).not.toBeNull();
  expect(screen.queryByRole('heading', { name: other })).toBeNull();
});

// The expected values show how keys are normalized: letters become capitals, Shift is dropped
// beside Ctrl, the older name "Up" becomes "ArrowUp", and the space gets a readable name.
it.each([
  [{ key: 'm' }, 'M'],
  [{ key: 'K', ctrlKey: true, shiftKey: true }, 'Ctrl+K'],
  [{ key: 'Up' }, 'ArrowUp'],
  [{ key: ' ' }, 'Space'],
  [{ key: 'Enter' }, 'Enter'],
])('takes the key %o as a shortcut', async (key, stored) => {
  await open();
  press('tab', '快捷键');
  press('button', /^标记为已掌握/);
  // Neither a modifier alone nor "+", the separator, can be a shortcut.
  for (const name of ['Shift', '+']) fireEvent.keyDown(document.body, { key: name });
  // The button has this name only while it waits for a key, so finding it shows that neither key
  // above was taken. Pressing it again must not end the waiting, as the next key still has to be
  // stored.
  press('button', '标记为已掌握 按下快捷键...');
  fireEvent.keyDown(document.body, key);
  // The defaults are part of the comparison, so a key stored under the wrong shortcut is noticed.
  expect(settings().shortcutKeys).toMatchObject({ ...DEFAULT_BOOK_SHORTCUT_KEYS, mastered: stored });
  expect(screen.queryByRole('button', { name: /按下快捷键/ })).toBeNull();
});

it('takes a letter of the keyboard on the screen, and none after Escape', async () => {
  const onClose = await open();
  press('tab', '快捷键');
  press('button', /^播放发音/);
  const field = screen.getByRole('textbox', { name: '按下快捷键' });
  for (const key of ['Unidentified', 'Process']) fireEvent.keyDown(field, { key }); // from Android and Chinese keyboards
  // The Chinese character must be passed over with the field still waiting, and the small "b" is
  // then stored as "B".
  for (const value of ['不', 'b']) fireEvent.change(field, { target: { value } });
  expect(settings().shortcutKeys.sound).toBe('B');
  press('button', /^播放发音/);
  // Escape has to end only the waiting for a key. The "x" after it changes nothing, and the panel
  // stays open.
  fireEvent.keyDown(document.body, { key: 'Escape' });
  fireEvent.keyDown(document.body, { key: 'x' });
  expect(settings().shortcutKeys.sound).toBe('B');
  expect(onClose).not.toHaveBeenCalled();
});

it('sets how the walkman plays', async () => {
  await open('listening');
  press('tab', '随身听设置');
  press('button', '每句播放次数');
  press('radio', '5次');
  press('radio', '下一课');
  // One arrow key moves the slider by one step of 100 ms. This slider stores its value only on
  // completion, so the key press has to count as a completed move too.
  fireEvent.keyDown(screen.getByRole('slider', { name: '句内重复间隔' }), { key: 'ArrowRight' });
  expect(walkman()).toEqual({
    ...DEFAULT_WALKMAN_SETTINGS,
    playCount: 5,
    completionBehavior: 'nextLesson',
    repeatIntervalMs: DEFAULT_WALKMAN_SETTINGS.repeatIntervalMs + 100,
  });
  // Choosing a count also closes the list, so its options are gone.
  expect(screen.queryByRole('radio', { name: '5次' })).toBeNull();
});

it('brings the first settings of lessons back, and nothing else', async () => {
  // These two are stored with the book settings but don't belong to lessons, so a reset has to
  // leave them as they are.
  const others = { homeReadingTargetMinutes: 40, isSidebarCollapsed: true };
  updateBookSettings({ withPhonetic: false, wordFontSizeLevel: 3, ...others });
  updateWalkmanSettings({ playCount: 7 });
  await open();
  press('button', '恢复默认设置');
  // Cancelling must leave the changed font size in place; only the confirmation further down
  // resets it.
  press('button', '取消');
  expect(settings().wordFontSizeLevel).toBe(3);
  press('button', '恢复默认设置');
  press('button', '确认恢复');
  expect(settings()).toEqual({ ...DEFAULT_BOOK_SETTINGS, ...others });
  expect(walkman().playCount).toBe(7);
});

it('turns either sound on from a toolbar, and closes beside the panel only', () => {
  const on = { setKeyboardSound: vi.fn(), setEffectSound: vi.fn(), onClose: vi.fn() };
  draw(<SoundSettingsPanel visible keyboardSound={false} effectSound {...on} />);
  press('switch', '按键音');
  press('switch', '效果音');
  // A press inside the panel must not reach whatever closes it from the outside.
  press('heading', '音效设置');
  expect(on.setKeyboardSound).toHaveBeenCalledWith(true);
  expect(on.setEffectSound).toHaveBeenCalledWith(false);
  expect(on.onClose).not.toHaveBeenCalled();
});
