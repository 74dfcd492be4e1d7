/*
 * Slides a settings panel in from the right edge, over a transparent veil that closes it when
 * pressed. The caller owns `visible`; the panel asks to be closed through `onClose` and stays
 * drawn until its presence animation has ended. It holds the state that must outlast its content:
 * the chosen tab, the shortcut being edited and the open count list. The content is loaded on
 * demand and gets this state as props. Resetting to the defaults goes through a separate question,
 * which leaves the panel open behind it.
 */
import { useState } from 'react';
import { Animated, Easing, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { DialogWindow } from '@/app/components/DialogWindow';
import { QuestionCard, Veil } from '@/app/components/DialogCard';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { usePresence } from '@/app/components/usePresence';
import { whenPressed } from '@/app/components/whenPressed';
import { withAsyncContent } from '@/app/components/withAsyncContent';
import { useKeys } from '@/app/keys/keyLayers';
import { DoubleTapShield } from '@/app/screen/DoubleTapShield';
import { useBackLayer } from '@/app/screen/useBackLayer';
import { useWindow } from '@/app/screen/useWindow';
import { DEFAULT_BOOK_SETTINGS, type ShortcutAction } from '@/app/settings/learnSettings';
import { updateBookSettings } from '@/app/settings/useLearnSettings';
import { useKeyboardHeight } from '@/platform/keyboard';
import { PageLayer } from '@/platform/pageLayer';
import { RESET, usePanelColors, VEIL } from './colors';
import { usePronunciationSample } from './samples';
import { LESSON_SHORTCUT_ITEMS, type ShortcutItem } from './shortcutItems';
import { TabStrip } from './TabStrip';
import {
  activeTab,
  DEFAULT_LEARN_SETTINGS_TABS,
  panelWidth,
  type SettingGroup,
  type SettingsTab,
  settingsTabs,
  type SettingsTabKey,
} from './tabs';

/**
 * The dynamic import is what keeps the tabs out of the first load. A static import of
 * `./SettingsBody` for its value would bring them back in.
 */
const SettingsBody = withAsyncContent(async () => (await import('./SettingsBody')).SettingsBody);

/**
 * The panel slows down as it arrives and speeds up as it leaves, and leaving takes a little less
 * time.
 */
const SLIDE = {
  in: { duration: 280, easing: Easing.out(Easing.cubic) },
  out: { duration: 220, easing: Easing.in(Easing.cubic) },
};
/**
 * Added to the distance the panel slides, because its shadow falls to the left of it and would
 * otherwise still show at the window's edge.
 */
const SHADOW_WIDTH = 20;

type SettingsPanelModalProps = {
  visible: boolean;
  /**
   * The panel doesn't hide itself: the caller must answer this by setting `visible` to false,
   * which starts the slide out.
   */
  onClose: () => void;
  /** Groups of settings that only the current practice mode has. */
  groups: readonly SettingGroup[];
  tabs?: readonly SettingsTab[];
  shortcutItems?: readonly ShortcutItem[];
  /** Word cards have other display settings than lessons. */
  displaySettingsMode?: 'lesson' | 'wordLearn';
};

/** The settings panel beside a practice, in which each change takes effect at once. */
export function SettingsPanelModal({
  visible,
  onClose,
  groups,
  tabs: givenTabs = DEFAULT_LEARN_SETTINGS_TABS,
  shortcutItems = LESSON_SHORTCUT_ITEMS,
  displaySettingsMode = 'lesson',
}: SettingsPanelModalProps) {
  const colors = usePanelColors();
  const width = panelWidth(useWindow().width);
  // The right inset is added to the panel's width and also to its padding, so the content keeps
  // its room: a width of 360 with an inset of 44 gives a panel of 404 with 44 of padding.
  const { top, right, bottom } = useResolvedSafeAreaInsets({ minimumTopInset: 12, minimumBottomInset: 12 });
  // When the keyboard is open, its height replaces the bottom inset and isn't added to it: a
  // height of 300 with an inset of 34 pads by 300. At height 0 the inset applies.
  const keyboardHeight = useKeyboardHeight();
  const { isShown, progress } = usePresence(visible, SLIDE);
  // At progress 0 the panel is moved right by its full width, the inset and the shadow, for
  // example 360 + 0 + 20 = 380; at 1 it stands in its place.
  const translateX = progress.interpolate({ inputRange: [0, 1], outputRange: [width + right + SHADOW_WIDTH, 0] });
  const [settingsTab, setSettingsTab] = useState<SettingsTabKey | null>(null);
  const [wasVisible, setWasVisible] = useState(visible);
  // State is adjusted while rendering, not in an effect, so React renders again before anything
  // with the old tab is drawn. Storing the new `visible` first makes the condition false on that
  // second pass, which prevents an endless loop. Word cards forget the chosen tab on opening;
  // lessons come back to the last one.
  if (wasVisible !== visible) {
    setWasVisible(visible);
    if (visible && displaySettingsMode === 'wordLearn') setSettingsTab(null);
  }
  // Kept here and not in the shortcut tab, because closing the panel, changing the tab and
  // scrolling must all be able to end the editing.
  const [editingShortcutKey, setEditingShortcutKey] = useState<ShortcutAction | null>(null);
  const [isCountListOpen, setIsCountListOpen] = useState(false);
  const playPronunciationPreview = usePronunciationSample(); // here, so that it plays on when the panel closes
  const [isResetAsked, setIsResetAsked] = useState(false);

  // The veil, the close button and the back layer all come through here. The panel's state
  // survives closing, so without the reset it would reopen still waiting for a shortcut.
  function handlePanelClose(): void {
    setEditingShortcutKey(null);
    onClose();
  }
  useBackLayer(visible, handlePanelClose);
  useKeys(visible, () => false);
  // This return must stay below the hooks, since React needs them called in the same order on each
  // render. It tests `isShown`, not `visible`, so that the slide out can still be seen.
  if (!isShown) return null;

  const tabs = settingsTabs(givenTabs, groups);
  // `settingsTab` is null until a tab is pressed, so the tab to show is worked out from the
  // present list on each render and not stored.
  const tab = activeTab(tabs, settingsTab);

  return (
    <PageLayer title="学习设置">
      <Veil color="transparent" onPress={handlePanelClose} />
      <Animated.View
        style={[
          styles.panel,
          { width: width + right, paddingTop: top, paddingRight: right, paddingBottom: keyboardHeight || bottom },
          { backgroundColor: colors.panel, borderColor: colors.edge, transform: [{ translateX }] },
        ]}
      >
        <View style={styles.header}>
          <Label role="heading" style={[styles.title, { color: colors.ink }]}>
            学习设置
          </Label>
          <Pressable
            role="button"
            aria-label="关闭"
            hitSlop={8}
            onPress={handlePanelClose}
            style={whenPressed(styles.close)}
          >
            <Icon name="close" size={20} color={colors.quiet} />
          </Pressable>
        </View>
        <TabStrip
          tabs={tabs}
          active={tab}
          onSelect={(next) => {
            // Ends a pending shortcut edit before its tab goes away; otherwise coming back to that
            // tab would start the capture again.
            setEditingShortcutKey(null);
            setSettingsTab(next);
          }}
        />
        <ScrollView
          key={tab}
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          onScrollBeginDrag={() => setEditingShortcutKey(null)}
          style={styles.body}
          contentContainerStyle={styles.content}
        >
          <SettingsBody
            tab={tab}
            groups={groups}
            displaySettingsMode={displaySettingsMode}
            shortcutItems={shortcutItems}
            editingShortcutKey={editingShortcutKey}
            onEditShortcut={setEditingShortcutKey}
            playPronunciationPreview={playPronunciationPreview}
            isCountListOpen={isCountListOpen}
            onToggleCountList={() => setIsCountListOpen(!isCountListOpen)}
          />
        </ScrollView>
        <View style={[styles.footer, { borderColor: colors.edge }]}>
          <Pressable role="button" onPress={() => setIsResetAsked(true)} style={whenPressed(styles.reset)}>
            <Icon name="restore" size={16} color={colors.quiet} />
            <Label style={[styles.resetText, { color: colors.quiet }]}>恢复默认设置</Label>
          </Pressable>
        </View>
      </Animated.View>
      <ResetQuestion isOpen={isResetAsked} onClose={() => setIsResetAsked(false)} />
      <DoubleTapShield />
    </PageLayer>
  );
}

/**
 * Turned into equal side margins: in a window 400 wide they are (400 - 300) / 2 = 50, which leaves
 * 300 for the card.
 */
const QUESTION_WIDTH = 300;

/** Keeps the reading goal and the sidebar's state, which are stored with the lesson settings. */
function resetSettings(): void {
  // Taking the two keys out leaves every other default in `settings`, so the update carries no
  // value for those two. A setting added to the defaults is reset as well, unless it is taken out
  // here too.
  const { homeReadingTargetMinutes: _goal, isSidebarCollapsed: _sidebar, ...settings } = DEFAULT_BOOK_SETTINGS;
  updateBookSettings(settings);
}

function ResetQuestion({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  const { width } = useWindow();
  return (
    <DialogWindow visible={isOpen} title="恢复默认设置？" onClose={onClose}>
      <QuestionCard
        veil={VEIL}
        sideMargin={(width - QUESTION_WIDTH) / 2}
        title="恢复默认设置？"
        message="您的所有个性化设置都将被重置为初始状态。"
        answers={[
          { label: '取消', onPress: onClose },
          {
            label: '确认恢复',
            color: RESET,
            // Closes just the question; the settings panel stays open.
            onPress: () => {
              resetSettings();
              onClose();
            },
          },
        ]}
      />
    </DialogWindow>
  );
}

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    borderLeftWidth: 1,
    boxShadow: '-8px 0 24px rgba(15, 23, 42, 0.18)',
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 48,
    paddingHorizontal: 16,
  },
  title: { fontSize: 16, lineHeight: 22, fontWeight: 'bold' },
  close: { alignItems: 'center', justifyContent: 'center', width: 32, height: 32, borderRadius: 16 },
  body: { flex: 1 },
  content: { padding: 16 },
  footer: { minHeight: 56, justifyContent: 'center', borderTopWidth: 1 },
  reset: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6, height: 44 },
  resetText: { fontSize: 13, fontWeight: '500' },
});
