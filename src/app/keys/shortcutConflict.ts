import { notify } from '@/app/components/notify';
import { isSameShortcut, showShortcut } from './keyPress';

type Named<Action> = readonly { key: Action; label: string }[];

/** Warns learners who give two actions the same shortcut: only one of the actions would work. */
export function tellOfShortcutConflict<Action extends string>(
  actions: Named<Action>,
  shortcuts: Record<Action, string>,
  changed: Action,
): void {
  const text = shortcuts[changed];
  const other = actions.find(({ key }) => key !== changed && isSameShortcut(shortcuts[key], text));
  if (!other) return;
  notify(`“${showShortcut(text)}”也用于“${other.label}”，两个功能只有一个会响应，请换一个键`, 'info', NOTICE_MS);
}

/** Longer than usual, since the warning is a long sentence. */
const NOTICE_MS = 5000;
