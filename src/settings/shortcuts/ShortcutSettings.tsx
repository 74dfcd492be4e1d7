/*
 * Lists the study shortcuts with their current keys and lets the learner change each one in a
 * dialog. The action being edited is the only local state: it opens the dialog, tells the save
 * handler which shortcut to write, and closes the dialog when it is null. Saved values go to the
 * settings store, and the rows read them from there through a subscription.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DialogButton } from '@/app/components/DialogButton';
import { Label } from '@/app/components/Label';
import { formatShortcutDisplay } from '@/app/keys/keyPress';
import { tellOfShortcutConflict } from '@/app/keys/shortcutConflict';
import type { ListedShortcut } from '@/app/settings/learnSettings';
import { useSettingsStore } from '@/app/settings/useSettingsStore';
import { useAppTheme } from '@/app/theme/themes';
import { SectionTitle, SettingCard } from '../SettingCard';
import { ShortcutEditModal } from './ShortcutEditModal';

/**
 * The order here is the order of the rows. Unlike a Record, an array isn't checked for
 * completeness, so a new ListedShortcut compiles without getting a row. The list is also handed to
 * the conflict check along with the keys.
 */
const SHORTCUT_KEY_LIST: readonly { key: ListedShortcut; label: string }[] = [
  { key: 'sound', label: '播放发音' },
  { key: 'answer', label: '显示/隐藏答案' },
  { key: 'mastered', label: '标记已掌握' },
  { key: 'pause', label: '暂停/继续' },
  { key: 'favorite', label: '加入收藏' },
  { key: 'previous', label: '上一题' },
  { key: 'skip', label: '下一题/跳过' },
];

/**
 * Each shortcut is drawn as one box per key by splitting its display text at "+": "Ctrl+K" gives
 * the boxes "Ctrl" and "K". This relies on "+" never being a key of its own. Splitting an empty
 * text still gives one part, so an empty box is drawn, and the aria-label says "无" instead.
 */
export function ShortcutSettings() {
  const { colors } = useAppTheme();
  const shortcutKeys = useSettingsStore((settings) => settings.shortcutKeys);
  const [editing, setEditing] = useState<ListedShortcut | null>(null);
  return (
    <>
      <SectionTitle>快捷键设置</SectionTitle>
      <SettingCard style={styles.card}>
        {SHORTCUT_KEY_LIST.map(({ key, label }, place) => (
          <View key={key} style={[styles.row, { borderColor: colors.outlineVariant }, place === 0 && styles.first]}>
            <Label style={[styles.label, { color: colors.onSurface }]}>{label}</Label>
            <View style={styles.right}>
              <View style={styles.keys} aria-label={shortcutKeys[key] || '无'}>
                {formatShortcutDisplay(shortcutKeys[key] ?? '')
                  .split('+')
                  .map((name) => (
                    <View
                      key={name}
                      style={[styles.key, { borderColor: colors.outline, backgroundColor: colors.surface }]}
                    >
                      <Label style={[styles.keyText, { color: colors.onSurface }]}>{name}</Label>
                    </View>
                  ))}
              </View>
              <DialogButton
                label="编辑"
                accessibleName={`编辑：${label}`}
                onPress={() => setEditing(key)}
                style={styles.button}
              />
            </View>
          </View>
        ))}
      </SettingCard>
      <ShortcutEditModal
        action={editing}
        onCancel={() => setEditing(null)}
        onSave={(text) => {
          // The check narrows the type, as the state can be null although the dialog saves only
          // while an action is set.
          if (editing) {
            // The write isn't awaited, and shortcutKeys is still the value of this render, so the
            // conflict check gets a copy with the new text put in. If pause changes from "P" to
            // "K", the copy already holds "K".
            void useSettingsStore.getState().updateShortcutKey(editing, text);
            tellOfShortcutConflict(SHORTCUT_KEY_LIST, { ...shortcutKeys, [editing]: text }, editing);
          }
          // Closes the dialog without waiting for the write to end.
          setEditing(null);
        }}
      />
    </>
  );
}

/**
 * Rows are divided by their top borders instead of a gap, and the first row drops its border so
 * that no line shows at the card's upper edge.
 */
const styles = StyleSheet.create({
  card: { gap: 0, paddingVertical: 4 },
  row: {
    minHeight: 60,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 8,
    borderTopWidth: 1,
  },
  first: { borderTopWidth: 0 },
  label: { flexGrow: 1, fontSize: 14, lineHeight: 20 },
  /** The shortcut's keys and its edit button, which wrap to the next line together in a narrow window. */
  right: { flexDirection: 'row', alignItems: 'center', gap: 8, marginLeft: 'auto' },
  keys: { flexDirection: 'row', gap: 4 },
  key: {
    minWidth: 28,
    alignItems: 'center',
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderWidth: 1,
    borderRadius: 6,
  },
  keyText: { fontSize: 13, lineHeight: 18, fontWeight: '600' },
  button: { minHeight: 36 },
});
