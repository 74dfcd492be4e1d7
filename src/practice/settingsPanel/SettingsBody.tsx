/*
 * Picks the content of the settings panel for the chosen tab and hands it just the props it uses.
 * It holds no state: which shortcut is being edited and whether the count list is open belong to
 * the caller, so they outlast a switch to another tab.
 */
import type { ShortcutAction } from '@/app/settings/learnSettings';
import { AnswerTab } from './AnswerTab';
import { BlurTab, DisplayTab } from './DisplayTab';
import type { ShortcutItem } from './shortcutItems';
import { ShortcutTab } from './ShortcutTab';
import { SoundTab } from './SoundTab';
import type { SettingGroup, SettingsTabKey } from './tabs';
import { WalkmanTab } from './WalkmanTab';

type SettingsBodyProps = {
  tab: SettingsTabKey;
  groups: readonly SettingGroup[];
  displaySettingsMode: 'lesson' | 'wordLearn';
  shortcutItems: readonly ShortcutItem[];
  editingShortcutKey: ShortcutAction | null;
  onEditShortcut: (action: ShortcutAction | null) => void;
  playPronunciationPreview: () => void;
  isCountListOpen: boolean;
  onToggleCountList: () => void;
};

/** Loaded when the settings panel first opens, since most lessons don't need it. */
export function SettingsBody({ tab, groups, displaySettingsMode, ...props }: SettingsBodyProps) {
  // There is no default case: the cases are meant to cover `SettingsTabKey`, so a new key needs a
  // case here as well as its entry in the tabs.
  switch (tab) {
    case 'sound':
      return <SoundTab playPronunciationPreview={props.playPronunciationPreview} />;
    case 'advanced':
      return <AnswerTab groups={groups} />;
    case 'display':
      // Word cards get the blur settings, which take no `groups`; lessons get the display settings
      // with the groups of their practice mode.
      return displaySettingsMode === 'wordLearn' ? <BlurTab /> : <DisplayTab groups={groups} />;
    case 'shortcut':
      return (
        <ShortcutTab
          items={props.shortcutItems}
          editingShortcutKey={props.editingShortcutKey}
          onEditShortcut={props.onEditShortcut}
        />
      );
    case 'walkman':
      return <WalkmanTab isCountListOpen={props.isCountListOpen} onToggleCountList={props.onToggleCountList} />;
  }
}
