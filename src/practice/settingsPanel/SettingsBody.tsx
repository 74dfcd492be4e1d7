import type { ShortcutAction } from '@/app/settings/learnSettings';
import { AnswerTab } from './AnswerTab';
import { BlurTab, DisplayTab } from './DisplayTab';
import type { ShortcutItem } from './shortcutItems';
import { ShortcutTab } from './ShortcutTab';
import { SoundTab } from './SoundTab';
import type { SettingsTabKey } from './tabs';
import { WalkmanTab } from './WalkmanTab';

type SettingsBodyProps = {
  tab: SettingsTabKey;
  spellMode: string;
  displaySettingsMode: 'lesson' | 'wordLearn';
  shortcutItems: readonly ShortcutItem[];
  edited: ShortcutAction | null;
  onEdit: (action: ShortcutAction | null) => void;
  playSample: () => void;
  isCountListOpen: boolean;
  onToggleCountList: () => void;
};

/** What the open tab shows. It's loaded with the first opening: most lessons go by without it. */
export function SettingsBody({ tab, spellMode, displaySettingsMode, ...props }: SettingsBodyProps) {
  switch (tab) {
    case 'sound':
      return <SoundTab playSample={props.playSample} />;
    case 'advanced':
      return <AnswerTab spellMode={spellMode} />;
    case 'display':
      return displaySettingsMode === 'wordLearn' ? <BlurTab /> : <DisplayTab spellMode={spellMode} />;
    case 'shortcut':
      return <ShortcutTab items={props.shortcutItems} edited={props.edited} onEdit={props.onEdit} />;
    case 'walkman':
      return <WalkmanTab isCountListOpen={props.isCountListOpen} onToggleCountList={props.onToggleCountList} />;
  }
}
