import { clamp } from '@/app/values/values';

export type SettingsTabKey = 'sound' | 'advanced' | 'display' | 'shortcut' | 'walkman';
/** Groups of settings that only some practice modes have. */
export type SettingGroup = 'shownContent' | 'skippedWords' | 'copying' | 'listening';
export type SettingsTab = { key: SettingsTabKey; label: string };

/** Also shown in the dialog that offers to switch this setting on. */
export const ERRORS_ALLOWED = '输入错误后允许提交答案';

const DISPLAY: SettingsTab = { key: 'display', label: '外观与显示' };
const SHORTCUT: SettingsTab = { key: 'shortcut', label: '快捷键' };
const WALKMAN: SettingsTab = { key: 'walkman', label: '随身听设置' };

export const DEFAULT_LEARN_SETTINGS_TABS: readonly SettingsTab[] = [
  { key: 'sound', label: '音频与发音' },
  { key: 'advanced', label: '答题设置' },
  DISPLAY,
  SHORTCUT,
];

/** The tabs for word cards, which have no settings for sounds and answers. */
export const WORD_LEARN_SETTINGS_TABS: readonly SettingsTab[] = [DISPLAY, SHORTCUT];

/** Adds the walkman's own tab if the current practice mode is the walkman. */
export function settingsTabs(tabs: readonly SettingsTab[], groups: readonly SettingGroup[]): readonly SettingsTab[] {
  const shown = tabs.length ? tabs : DEFAULT_LEARN_SETTINGS_TABS;
  return !groups.includes('listening') || shown.some(({ key }) => key === 'walkman') ? shown : [...shown, WALKMAN];
}

/** The tab that was open last, or the first one if the current practice doesn't have that tab. */
export const activeTab = (tabs: readonly SettingsTab[], last: SettingsTabKey | null): SettingsTabKey =>
  (tabs.find(({ key }) => key === last) ?? tabs[0])?.key ?? 'sound';

export const panelWidth = (windowWidth: number): number => clamp(0.35 * windowWidth, 320, 400);
