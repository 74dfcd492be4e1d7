/*
 * Shows the settings dialog: a header, a menu of sections, the chosen section and a footer with
 * reset and close. The chosen id picks an entry of `MENU_ITEMS`, whose component is rendered in
 * the scroll view. The sync state is held by the screen and handed to the section, while the other
 * settings go through the settings store. The menu moves above the content when the window is
 * narrow.
 */
import { type ComponentType, useEffect, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { DialogButton } from '@/app/components/DialogButton';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { touchRoom } from '@/app/components/touchRoom';
import { whenPressed } from '@/app/components/whenPressed';
import { useWindow } from '@/app/screen/useWindow';
import { useSettingsStore } from '@/app/settings/useSettingsStore';
import { useAppTheme } from '@/app/theme/themes';
import type { LayerProps } from '@/app/components/withAsyncContent';
import { showAlert } from '@/platform/alert';
import { DisplaySettings } from './DisplaySettings';
import { ShortcutSettings } from './shortcuts/ShortcutSettings';
import { SyncSettings } from './sync/SyncSettings';
import { type ManualSync, useSyncSettings } from './sync/useSyncSettings';

/** In narrower windows, such as a phone's browser at 200 % zoom, the menu is above the settings. */
const MENU_BESIDE_MIN_WIDTH = 300;

/**
 * All sections are rendered by the same line, so each is given `sync`, even one that takes no
 * props, such as `DisplaySettings`.
 */
type Section = ComponentType<{ sync: ManualSync }>;

/**
 * The order here is the order in the menu. The first entry is also the fallback when no id
 * matches, so the list must not be empty. A new section needs only a new entry with its own `id`,
 * which serves as React key too.
 */
const MENU_ITEMS: readonly { id: string; label: string; icon: IconName; Section: Section }[] = [
  { id: 'display', label: '界面', icon: 'monitor', Section: DisplaySettings },
  { id: 'shortcut', label: '快捷键', icon: 'keyboard', Section: ShortcutSettings },
  { id: 'sync', label: '数据同步', icon: 'cloud-upload', Section: SyncSettings },
];

/** The app's settings, as a dialog over any page. */
export const SettingsOverlay = ({ visible, onClose }: LayerProps) => (
  <DialogWindow visible={visible} title="设置" isPage hearsKeys onClose={onClose}>
    <SettingsScreen onClose={onClose} />
  </DialogWindow>
);

async function askToReset(): Promise<void> {
  const answer = await showAlert({
    title: '恢复默认',
    message: '确定要恢复所有默认设置吗？',
    buttons: [{ label: '取消', cancel: true }, { label: '确定' }],
  });
  // The answer is compared with the button's index: 0 is '取消', 1 is '确定'. Any other answer leaves
  // the settings as they are, and reordering the buttons would need a change here.
  if (answer === 1) await useSettingsStore.getState().resetToDefaults();
}

function SettingsScreen({ onClose }: { onClose: () => void }) {
  const { colors } = useAppTheme();
  const { top, bottom, left, right } = useResolvedSafeAreaInsets({ minimumBottomInset: 12 });
  // A window 300 wide still has the menu beside the settings, where its 108 leave at most 192 for
  // them; at 299 the menu goes on top and the settings get the full width.
  const isNarrow = useWindow().width < MENU_BESIDE_MIN_WIDTH;
  // Must be an `id` from `MENU_ITEMS`; it is a plain string, so the compiler won't catch a
  // misspelt one.
  const [active, setActive] = useState('display');
  // Called here and not in the sync section, because choosing another menu entry unmounts the
  // section; held by the screen, the state outlasts that.
  const sync = useSyncSettings();
  // Loads the settings once when the screen mounts. `void` makes the effect return `undefined`;
  // React would otherwise take a returned promise for a cleanup function.
  useEffect(() => void useSettingsStore.getState().loadSettings(), []);
  const { Section } = MENU_ITEMS.find(({ id }) => id === active) ?? MENU_ITEMS[0]!;
  // Only the colour is shared. Which edge gets a line, and how wide, is set by the header, menu
  // and footer styles.
  const line = { borderColor: colors.outlineVariant };
  return (
    <View style={[styles.page, { backgroundColor: colors.surface, paddingLeft: left, paddingRight: right }]}>
      <View style={[styles.header, line, { paddingTop: top + 12 }]}>
        <Icon name="cog" size={24} color={colors.primary} />
        <Label role="heading" style={[styles.title, { color: colors.onSurface }]}>
          设置
        </Label>
        <Pressable role="button" aria-label="关闭设置" onPress={onClose} style={whenPressed(touchRoom(12))}>
          <Icon name="close" size={24} color={colors.onSurfaceVariant} />
        </Pressable>
      </View>
      <View style={[styles.body, isNarrow && styles.stacked]}>
        <View
          role="tablist"
          style={[styles.menu, isNarrow && styles.menuAbove, line, { backgroundColor: colors.surfaceVariant }]}
        >
          {MENU_ITEMS.map(({ id, label, icon }) => {
            const isActive = id === active;
            // Icon and label share this colour, chosen to match the background: the active entry
            // is drawn on `primaryContainer`, the others on the menu's own colour.
            const ink = isActive ? colors.onPrimaryContainer : colors.onSurfaceVariant;
            return (
              <Pressable
                key={id}
                role="tab"
                aria-label={label}
                aria-selected={isActive}
                onPress={() => setActive(id)}
                style={whenPressed([
                  styles.entry,
                  isNarrow && styles.entryAbove,
                  isActive && { backgroundColor: colors.primaryContainer },
                ])}
              >
                <Icon name={icon} size={20} color={ink} />
                <Label numberOfLines={1} style={[styles.entryText, { color: ink }, isActive && styles.active]}>
                  {label}
                </Label>
              </Pressable>
            );
          })}
        </View>
        <ScrollView style={styles.page} contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
          <Section sync={sync} />
        </ScrollView>
      </View>
      <View style={[styles.footer, line, { paddingBottom: bottom }]}>
        <DialogButton label="恢复默认" onPress={() => void askToReset()} />
        <DialogButton label="关闭" color={colors.primary} textColor={colors.onPrimary} onPress={onClose} />
      </View>
    </View>
  );
}

/**
 * `stacked`, `menuAbove` and `entryAbove` are laid over `body`, `menu` and `entry` in narrow
 * windows, so they state only what differs. `menuAbove` has to undo the fixed width and swap the
 * right border for a bottom one, and `entryAbove` shares the row equally among the entries. `page`
 * serves both the whole screen and the scroll view, since each fills the room it is given.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 16, borderBottomWidth: 1 },
  title: { flex: 1, fontSize: 20, lineHeight: 28, fontWeight: '700' },
  body: { flex: 1, flexDirection: 'row' },
  menu: { width: 108, paddingVertical: 8, paddingHorizontal: 6, gap: 4, borderRightWidth: 1 },
  stacked: { flexDirection: 'column' },
  menuAbove: { flexDirection: 'row', width: '100%', borderRightWidth: 0, borderBottomWidth: 1 },
  entry: { minHeight: 60, alignItems: 'center', justifyContent: 'center', gap: 4, borderRadius: 12 },
  entryAbove: { flex: 1 },
  entryText: { fontSize: 13, lineHeight: 18, fontWeight: '500' },
  active: { fontWeight: '700' },
  content: { width: '100%', maxWidth: 760, padding: 16, paddingBottom: 32, gap: 16 },
  footer: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    gap: 12,
    paddingTop: 12,
    paddingHorizontal: 16,
    borderTopWidth: 1,
  },
});
