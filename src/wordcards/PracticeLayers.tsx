/*
 * Places the dialogs of a practice side by side and shows the one whose name the panel store holds
 * in `open`. As that is a single value, no two of them are visible together. They close through
 * closePanel, and a newly chosen mode is sent to the practice as an event.
 */
import { StyleSheet, View } from 'react-native';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Veil } from '@/app/components/DialogCard';
import { useAppTheme } from '@/app/theme/themes';
import { FavoriteBookSelector } from '@/data/views/favoriteSelector/FavoriteBookSelector';
import { SettingsPanelModal } from '@/practice/settingsPanel/SettingsPanelModal';
import { WORD_LEARN_SHORTCUT_ITEMS } from '@/practice/settingsPanel/shortcutItems';
import { WORD_LEARN_SETTINGS_TABS } from '@/practice/settingsPanel/tabs';
import { ExitConfirmModal } from '@/practice/ExitConfirmModal';
import WordDetailCard from '@/dictionary/card/WordDetailCard';
import { MODES_VEIL } from './colors';
import { ModeCard } from './intro/ModeCard';
import { closePanel, usePracticePanels } from './panels';
import { cardModeOf } from './practice';
import { usePractice, usePracticeHost, useSendPractice } from './practiceContext';
import { useToldPractice } from './useToldPractice';
import { favoriteItem } from './useWordActions';

/** All panels and dialogs that open over a practice. */
export function PracticeLayers() {
  const open = usePracticePanels((panels) => panels.open);
  // Comes from the panel store, not from the practice's index. Without a word the favourites get a
  // null item; without a wid the detail card isn't mounted at all.
  const word = usePracticePanels((panels) => panels.word);
  const { navigateBackFromPractice, place } = usePracticeHost();
  // Narrows the settings panel to the 'listening' group while the walkman is on.
  const isWalkman = usePractice((practice) => practice.isWalkmanMode);
  const { dark } = useAppTheme();
  useToldPractice();
  return (
    <>
      <ModeSwitch isOpen={open === 'modes'} />
      <ExitConfirmModal
        visible={open === 'exit'}
        isDarkMode={dark}
        onCancel={closePanel}
        onConfirm={() => {
          // The panel store is cleared before leaving, so the exit dialog doesn't stay open while
          // the navigation, which isn't awaited, runs.
          closePanel();
          void navigateBackFromPractice();
        }}
      />
      <FavoriteBookSelector
        visible={open === 'favorite'}
        item={word ? favoriteItem(word, place()) : null}
        onClose={closePanel}
      />
      {word?.wid ? (
        <WordDetailCard visible={open === 'card'} word={word.display} wid={word.wid} onClose={closePanel} />
      ) : null}
      <SettingsPanelModal
        visible={open === 'settings'}
        groups={isWalkman ? ['listening'] : []}
        tabs={WORD_LEARN_SETTINGS_TABS}
        shortcutItems={WORD_LEARN_SHORTCUT_ITEMS}
        displaySettingsMode="wordLearn"
        onClose={closePanel}
      />
    </>
  );
}

/**
 * The veil stands before the card, so the card lies on top of it and a press on the veil closes
 * the dialog.
 */
function ModeSwitch({ isOpen }: { isOpen: boolean }) {
  const send = useSendPractice();
  // The same choice as in the bar's switches, so the marked mode agrees with the one named there.
  const chosen = usePractice((practice) => (practice.isWalkmanMode ? 'walkman' : cardModeOf(practice)));
  return (
    <DialogWindow visible={isOpen} title="选择练习模式" onClose={closePanel}>
      <View style={styles.sheet}>
        <Veil color={MODES_VEIL} onPress={closePanel} />
        <ModeCard
          chosen={chosen}
          titleDelay={0.2}
          rowDelay={0.3}
          onChoose={(mode) => {
            // The card only reports the choice; the practice changes its mode on this event, and
            // `chosen` follows from there.
            send({ type: 'modeChosen', mode });
            closePanel();
          }}
        />
      </View>
    </DialogWindow>
  );
}

const styles = StyleSheet.create({
  sheet: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
