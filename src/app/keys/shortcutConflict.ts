import { showToast } from '@/app/components/notify';
import type { ShortcutAction, ShortcutKeys } from '@/app/settings/learnSettings';
import { formatShortcutDisplay, isSameShortcut, isTypingShortcut } from './keyPress';
import { SHORTCUT_NAMES } from './shortcutNames';

type Named = readonly { key: ShortcutAction; label: string }[];

/** Also has the actions that the open settings page doesn't list. */
const ALL_ACTIONS: Named = (Object.keys(SHORTCUT_NAMES) as ShortcutAction[]).map((key) => ({
  key,
  label: SHORTCUT_NAMES[key],
}));

/** Warns learners whose new shortcut won't work, because another action has the same one or answers need its key. */
export function tellOfShortcutConflict(listed: Named, shortcuts: Partial<ShortcutKeys>, changed: ShortcutAction): void {
  const text = shortcuts[changed] ?? '';
  const shown = `“${formatShortcutDisplay(text)}”`;
  const other = [...listed, ...ALL_ACTIONS].find(
    ({ key }) => key !== changed && isSameShortcut(shortcuts[key] ?? '', text),
  );
  if (other) showToast(`${shown}也用于“${other.label}”，两个功能只有一个会响应，请换一个键`, 'info', NOTICE_MS);
  else if (isTypingShortcut(text))
    showToast(`打字答题时，${shown}用来作答，快捷键不会响应，建议换成 Ctrl+K 这样的组合键`, 'info', NOTICE_MS);
}

/** Longer than usual, since the warnings are long sentences. */
const NOTICE_MS = 5000;
